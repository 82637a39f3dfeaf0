#include "platform/Analytics.h"

#include <fstream>
#include <set>

#include "engine/Clock.h"
#include "engine/Text.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"

namespace {

constexpr std::size_t mostHeard = 5000;

std::deque<Analytics::Heard> table;
std::set<Listener> startedListeners;

// One line for each event, for those who look on while they play.
void show(Listener listener, const std::string& text, bool first) {
  std::string path = Folders::home() + "/phone/analytics.txt";
  std::string line = theClock().local().iso().substr(11, 8) + "  " + nameOf(listener) + "  " + text + "\n";
  auto writing = [path, line, first] {
    if (first) Files::makeFolder(Files::folderOf(path));
    std::ofstream(path, first ? std::ios::trunc : std::ios::app) << line;
  };
  inBackground(writing);
}

}  // namespace

Answer<bool> Analytics::start(Listener listener) {
  if (behaviour == Behaviour::Works) startedListeners.insert(listener);
  return answerLater(behaviour, behaviour == Behaviour::Works);
}

bool Analytics::isReady(Listener listener) {
  return behaviour == Behaviour::Works && startedListeners.count(listener) > 0;
}

void Analytics::tell(const Heard& one) {
  if (!isReady(one.listener)) return;
  table.push_back(one);
  if (table.size() > mostHeard) table.pop_front();
  std::string sum = one.value ? " +" + textOf(one.value) : "";
  show(one.listener, one.name + sum + "  (" + one.title + "; " + one.details + ")", table.size() == 1);
}

void Analytics::log(Listener listener, const std::string& what, const std::string& details) {
  if (isReady(listener)) show(listener, what + "  " + details, table.empty());
}

const std::deque<Analytics::Heard>& Analytics::heard() { return table; }

void Analytics::forget() {
  table.clear();
  startedListeners.clear();
}
