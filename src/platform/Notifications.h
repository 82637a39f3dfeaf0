// Messages that the phone shows later, also while the game is closed. The local phone has a desktop: there they show at
// their time while the game runs, also behind other windows. What was due while it was closed shows as soon as it runs
// again.
#pragma once

#include "engine/type/Record.h"
#include "platform/Behaviour.h"

struct Notification {
  DESCRIBED(Notification)
  int id = 0;  // given by `schedule`, and to no other
  std::string title, text, smallIcon, largeIcon, channel;
  std::int64_t time = 0;  // when it shows, in Unix seconds
};

// What the player finds in the phone's settings, to be switched off there. The local phone shows them all.
struct NotificationChannel {
  DESCRIBED(NotificationChannel)
  std::string id, name, description;
  int importance = 0;  // 0 none, 2 low, 3 usual, 4 high

  bool enabled() const { return importance != 0; }
};

namespace Notifications {

inline Behaviour behaviour = Behaviour::Works;

// In place of the one with its id.
void registerChannel(const NotificationChannel& channel);
void deleteChannel(const std::string& id);
List<NotificationChannel> channels();

// Gives the id that cancels it, or -1 when the phone does not take it.
int schedule(Notification notification);
void cancel(int id);
void cancelAll();

// Those still to come.
List<Notification> scheduled();

// Shows what is due by now, once. It looks once a second, however often it is called.
void showDue();
// Tests see what the player would; nothing puts the desktop back.
void setShower(std::function<void(const Notification&)> shower);

}  // namespace Notifications
