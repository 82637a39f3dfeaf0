#include "platform/Notifications.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Loop.h"
#include "engine/draw/Screen.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/type/Json.h"
#include "platform/Permissions.h"

FIELDS(Notification, id, title, text, smallIcon, largeIcon, channel, time)
FIELDS(NotificationChannel, id, name, description, importance)

namespace {

std::string noticesFile() { return Folders::home() + "/phone/notifications.json"; }
std::string channelsFile() { return Folders::home() + "/phone/channels.json"; }

template <class Record>
List<Record> keptIn(const std::string& file) {
  List<Record> all;
  auto text = Files::read(file);
  bool whole = !text || guarded("The phone's messages", [&] { fromJson(all, *text, Form::Local); });
  if (!whole || all == nullptr) all = {};
  return all;
}
template <class Record>
void keep(const std::string& file, const List<Record>& all) {
  Files::write(file, toJson(all, Form::Local, true));
}

// What a command of the desktop says until it ends. None when it fails, or isn't there.
std::optional<std::string> saidBy(std::vector<std::string> words) {
  int ends[2];
  if (pipe2(ends, O_CLOEXEC)) return std::nullopt;
  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
  std::vector<char*> all;
  for (auto& word : words) all.push_back(word.data());
  all.push_back(nullptr);
  pid_t process;
  bool runs = posix_spawnp(&process, all[0], &actions, nullptr, all.data(), environ) == 0;
  posix_spawn_file_actions_destroy(&actions);
  close(ends[1]);
  std::string said;
  char piece[64];
  for (ssize_t size; (size = read(ends[0], piece, sizeof piece)) > 0;)
    said.append(piece, static_cast<std::size_t>(size));
  close(ends[0]);
  int status = 1;
  if (runs) waitpid(process, &status, 0);
  return status == 0 ? std::optional(said) : std::nullopt;
}

// Desktops have one command for it. Where there is none, the log tells. A tap brings the game to the front.
void showOnDesktop(const Notification& notice) {
  logInfo("[phone] " + notice.title + ": " + notice.text);
  if (!Screen::isVisible()) return;
  auto show = [notice] {
    auto chosen =
        saidBy({"notify-send", "--app-name=Selvane", "--action=default=Selvane", "--", notice.title, notice.text});
    if (!chosen)
      saidBy({"notify-send", "--app-name=Selvane", "--", notice.title, notice.text});  // Older ones know no taps.
    if (chosen && chosen->starts_with("default")) showWindow();
  };
  std::thread(show).detach();  // It waits as long as the message stands there.
}

std::function<void(const Notification&)> noticeShower = showOnDesktop;

}  // namespace

void Notifications::registerChannel(const NotificationChannel& channel) {
  deleteChannel(channel.id);
  auto all = channels();
  all.add(channel);
  keep(channelsFile(), all);
}

void Notifications::deleteChannel(const std::string& id) {
  auto all = channels();
  if (all.removeIf([&](auto& one) { return one.id == id; })) keep(channelsFile(), all);
}

List<NotificationChannel> Notifications::channels() { return keptIn<NotificationChannel>(channelsFile()); }

List<Notification> Notifications::scheduled() {
  auto all = keptIn<Notification>(noticesFile());
  all.removeIf([now = theClock().unixSeconds()](auto& one) { return one.time <= now; });
  return all;
}

int Notifications::schedule(Notification notification) {
  if (behaviour != Behaviour::Works) return -1;
  auto all = keptIn<Notification>(noticesFile());
  // Saves remember ids for long, so one that has gone by must never name another message.
  static int last = 0;
  last = std::max(last + 1, static_cast<int>(theClock().unixSeconds()));
  auto taken = [&](auto& one) { return one.id == last; };
  while (all.find(taken)) ++last;
  notification.id = last;
  all.add(notification);
  keep(noticesFile(), all);
  return notification.id;
}

void Notifications::cancel(int id) {
  auto all = keptIn<Notification>(noticesFile());
  if (all.removeIf([&](auto& one) { return one.id == id; })) keep(noticesFile(), all);
}

void Notifications::cancelAll() { keep<Notification>(noticesFile(), {}); }

void Notifications::showDue() {
  static std::int64_t looked;
  if (std::exchange(looked, theClock().unixSeconds()) == theClock().unixSeconds()) return;
  auto all = keptIn<Notification>(noticesFile()), later = scheduled();
  if (all.size() == later.size()) return;
  keep(noticesFile(), later);
  if (!Permissions::granted("android.permission.POST_NOTIFICATIONS")) return;
  for (auto& one : all)
    if (!later.find([&](auto& other) { return other.id == one.id; })) noticeShower(one);
}

void Notifications::setShower(std::function<void(const Notification&)> shower) { noticeShower = std::move(shower); }
