// Three messages of the phone, each with a channel that the player can switch off by itself: the bolts are back, an
// explorer comes home, an offer. A new one takes the place of the one before of its kind.
#pragma once

#include "engine/type/Enum.h"

namespace QPush_Notification_Manager {

ENUM(idNotification, id_Eclaire, id_Exploration)

inline int id_NotifEclaire = -1, id_NotifExplore = -1, id_NotifspecialOffert = -1;

// After so many seconds. Explorers and offers are told on the whole minute before.
void NotificationEclaire(float duree);
void NotificationExplore(int duree, const std::string& Nomhero);
void NotificationSpecialOffert(int duree, const std::string& Description, const std::string& corpnotification);

// 1 for the bolts, 2 for the explorer, 3 for the offer.
void SupprimeNotification(int id);

}  // namespace QPush_Notification_Manager
