#include "services/NotificationManager.h"

#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/Loop.h"
#include "engine/object/World.h"
#include "platform/Device.h"

namespace {

// The phone's own part that shows them. Here it lives as long as the game.
class PhoneNotices final : public Component {
 public:
  DESCRIBED(PhoneNotices, Component)

  void onFrame() override { Notifications::showDue(); }
};
FIELDS(PhoneNotices)

AT_START = Features::service([] {
  theWorld().lasting().addChild("~ phone: notifications").add<PhoneNotices>();
  whileAway = Notifications::showDue;
});
AT_START = Features::reset([] { NotificationManager::notifChannel = {}; });

bool onAndroid() { return device().platform == Platform::Android; }

int scheduleOn(const NotificationChannel& channel, Notification notice, float delay) {
  notice.title = channel.name;
  notice.channel = channel.id;
  notice.time = theClock().unixSeconds() + static_cast<std::int64_t>(delay);
  return Notifications::schedule(notice);
}

}  // namespace

void NotificationManager::Initialize(const std::string& id, const std::string& title, const std::string& description,
                                     int importance) {
  if (notifChannel.enabled()) Notifications::deleteChannel(notifChannel.id);
  notifChannel.id = id;
  notifChannel.name = title;
  notifChannel.description = description;
  notifChannel.importance = importance;
  if (!onAndroid()) return;
  Notifications::registerChannel(notifChannel);
  DiveZiz::Log("[Notification] initialisation done successfully");
}

int NotificationManager::SendNotification(const std::string& message, float delay_secs) {
  if (!onAndroid()) return -1;
  DiveZiz::Log("[Notification] notification to send... (message: {0}; delay: {1})", message, delay_secs);
  return scheduleOn(notifChannel, {.text = message, .smallIcon = "icon_0", .largeIcon = "icon_1"}, delay_secs);
}

int NotificationManager::UpdateNotification(int notifID, const std::string& message, float delay_secs) {
  if (!onAndroid()) return -1;
  CancelNotification(notifID);
  DiveZiz::Log("Notif programmer dans {0}Message :{1}", delay_secs, message);
  return scheduleOn(notifChannel, {.text = message}, delay_secs);
}

int NotificationManager::CancelNotification(int notifID) {
  if (onAndroid() && notifID > 0) Notifications::cancel(notifID);
  return -1;
}

void NotificationManager::ClearAllNotifications() {
  if (onAndroid()) Notifications::cancelAll();
  auto& game = *GameManager::data;
  game.idNotifMission = game.idNotifRegenFull = game.idNotifEclairFull = game.idNotifXDayWithoutPlay = -1;
}

void NotificationManager::AlertXDayWithoutPlay() {
  auto& game = *GameManager::data;
  // The one before would come too early now.
  CancelNotification(game.idNotifXDayWithoutPlay);
  game.idNotifXDayWithoutPlay =
      SendNotification(vocab("Notif_Out_Game_2"), static_cast<float>(GameManager::notif_nbreJourSansJouer * 86400));
}

void NotificationManager::AlertFullBolts() {
  auto& game = *GameManager::data;
  game.idNotifEclairFull = CancelNotification(game.idNotifEclairFull);
  auto& bolts = *game.data_Energie;
  int missing = bolts.vodavazMaxTotal() - bolts.vodavazTotale();
  if (missing < 1) return;
  game.idNotifEclairFull =
      SendNotification(vocab("Notif_Out_Game_bolts"), bolts.chronoIdle.GetRemainingTimeToReachValue(missing));
}
