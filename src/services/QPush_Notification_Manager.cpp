#include "services/QPush_Notification_Manager.h"

#include "core/Features.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "platform/Notifications.h"

namespace QPush_Notification_Manager {

namespace {

AT_START = Features::reset([] { id_NotifEclaire = id_NotifExplore = id_NotifspecialOffert = -1; });

constexpr int usualImportance = 3;

int announce(idNotification channel, const std::string& name, const std::string& description, const std::string& text,
             const char* icon, std::int64_t seconds) {
  NotificationChannel told;
  told.id = nameOf(channel);
  told.name = name;
  told.description = description;
  told.importance = usualImportance;
  Notifications::registerChannel(told);
  return Notifications::schedule({.title = "SelvaneZVX",
                                  .text = text,
                                  .smallIcon = "icon_0",
                                  .largeIcon = icon,
                                  .channel = told.id,
                                  .time = theClock().unixSeconds() + seconds});
}

std::int64_t wholeMinutes(int seconds) { return seconds / 60 * 60; }

}  // namespace

void NotificationEclaire(float duree) {
  SupprimeNotification(1);
  std::string text = vocab("UI_WinEnergie_3");
  id_NotifEclaire =
      announce(idNotification::id_Eclaire, "Eclair", text, text, "logo", static_cast<std::int64_t>(duree));
}

void NotificationExplore(int duree, const std::string& Nomhero) {
  SupprimeNotification(2);
  id_NotifExplore = announce(idNotification::id_Exploration, "Exploration",
                             replaced(vocab("UI_WinNotifExplorationFin_0"), "#X", Nomhero),
                             replaced(vocab("NotificationManager_0"), "#X", Nomhero), "logoExplo", wholeMinutes(duree));
}

void NotificationSpecialOffert(int duree, const std::string& Description, const std::string& corpnotification) {
  SupprimeNotification(3);
  id_NotifspecialOffert = announce(idNotification::id_Exploration, "SpecialOffert", Description, corpnotification,
                                   "logoExplo", wholeMinutes(duree));
}

void SupprimeNotification(int id) {
  int* const held[] = {&id_NotifEclaire, &id_NotifExplore, &id_NotifspecialOffert};
  if (id < 1 || id > 3 || *held[id - 1] < 0) return;
  Notifications::cancel(std::exchange(*held[id - 1], -1));
}

}  // namespace QPush_Notification_Manager
