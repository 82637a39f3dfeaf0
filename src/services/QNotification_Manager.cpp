#include "services/QNotification_Manager.h"

#include "engine/Clock.h"
#include "platform/Device.h"

void QNotification_Manager::Initialize() {
  if (device().platform != Platform::Android) return;
  notifChannel.id = "main";
  notifChannel.name = "main_channel";
  notifChannel.description = "the main channel";
  notifChannel.importance = 3;
  Notifications::registerChannel(notifChannel);
}

int QNotification_Manager::SendNotification(const std::string& message, float delay_secs) {
  if (device().platform != Platform::Android) return -1;
  return Notifications::schedule({.title = notifChannel.name,
                                  .text = message,
                                  .channel = notifChannel.id,
                                  .time = theClock().unixSeconds() + static_cast<std::int64_t>(delay_secs)});
}

void QNotification_Manager::CancelNotification(int notifID) {
  if (device().platform == Platform::Android) Notifications::cancel(notifID);
}
