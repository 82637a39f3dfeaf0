#include "platform/Notifications.h"

#include "engine/Clock.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/type/Json.h"

FIELDS(Notification, id, title, text, smallIcon, largeIcon, time)

namespace {

std::string notificationsFile() { return Folders::home() + "/phone/notifications.json"; }

void save(const List<Notification>& all) { Files::write(notificationsFile(), toJson(all, Form::Local, true)); }

}  // namespace

List<Notification> Notifications::scheduled() {
  List<Notification> all;
  if (auto text = Files::read(notificationsFile())) fromJson(all, *text, Form::Local);
  all.removeIf([now = theClock().unixSeconds()](auto& one) { return one.time <= now; });
  return all;
}

int Notifications::schedule(Notification notification) {
  if (behaviour != Behaviour::Works) return -1;
  auto all = scheduled();
  notification.id = all.empty() ? 1 : all.back().id + 1;
  all.add(notification);
  save(all);
  return notification.id;
}

void Notifications::cancel(int id) {
  auto all = scheduled();
  if (all.removeIf([&](auto& one) { return one.id == id; })) save(all);
}

void Notifications::cancelAll() { save({}); }
