// The studio's announcements and missions on this device: two feeds of one make. T is QData_Annonce or QData_Mission.
// Their server is asleep, so nothing comes in normal play.
#pragma once

#include "core/records/QData_Annonce.h"
#include "engine/Event.h"
#include "engine/task/Task.h"

namespace Zorarivoroz_AnnonceManager {

// Seconds between two reminders.
constexpr int INTERPUSH_DELAY = 20;
// A fetch has brought something.
inline Event<> DataUpdatedEvent;

// The save's own lists: those nobody has looked at, the others, and those that are over, of which the studio still
// hears.
template <class T>
struct Lists {
  List<Ptr<T>>&fresh, &other, &deleted;
  static Lists now();
};

// How many there are: all of them for None, those nobody has looked at for Received, else those the player brought
// that far.
template <class T>
int GetCount(QData_Annonce::Status status);
// The same ones, what is new first.
template <class T>
List<Ptr<T>> GetAll(QData_Annonce::Status status);
template <class T>
Ptr<T> Get(int id);
// The place in that list of the first new one that asks to be shown before the others; -1 without one.
template <class T>
int GetForced();

template <class T>
void UpdateStatus(int id, QData_Annonce::Status status);
template <class T>
bool Delete(int id, bool hard);
// Puts aside what is over; gives how many.
template <class T>
int CleanUp();

// Tells the studio how things stand and takes what is new. Nothing without the older account's number.
template <class T>
Task<> FetchUpdates();
// Both, and the reminders anew: when the player comes to the map, or back to the game.
void fetchAll();

template <class T>
void TryRegisterNotifications();
template <class T>
void TryUnregistarNotification(T& item);

}  // namespace Zorarivoroz_AnnonceManager
