#include "engine/file/Preferences.h"

#include <mutex>
#include <nlohmann/json.hpp>

#include "engine/Background.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/JsonFile.h"

using nlohmann::json;

namespace {

std::mutex mutex;  // Guards the texts that wait for the worker.
std::map<std::string, std::string> unsaved;

struct Store {
  std::string path;
  json values;
};

// Read anew when the run has moved to another home.
json& values() {
  static Store store;
  std::string path = Folders::home() + "/preferences.json";
  if (store.path != path) store = {path, readJsonFile(path)};
  return store.values;
}

// Several changes in a row make one write: the worker takes the latest text.
void save() {
  std::string path = Folders::home() + "/preferences.json";
  std::lock_guard lock(mutex);
  bool asked = unsaved.contains(path);
  unsaved[path] = jsonFileText(values());
  if (asked) return;
  inBackground([path] {
    std::unique_lock lock(mutex);
    std::string text = std::move(unsaved.extract(path).mapped());
    lock.unlock();
    Files::write(path, text);
  });
}

template <class T>
void set(const std::string& name, const T& value) {
  values()[name] = value;
  save();
}

}  // namespace

bool Preferences::has(const std::string& name) { return values().contains(name); }

int Preferences::read(const std::string& name, int fallback) {
  auto value = values().find(name);
  return value != values().end() && value->is_number_integer() ? value->get<int>() : fallback;
}

float Preferences::read(const std::string& name, float fallback) {
  auto value = values().find(name);
  return value != values().end() && value->is_number_float() ? value->get<float>() : fallback;
}

std::string Preferences::read(const std::string& name, const std::string& fallback) {
  auto value = values().find(name);
  return value != values().end() && value->is_string() ? value->get<std::string>() : fallback;
}

void Preferences::write(const std::string& name, int value) { set(name, value); }
void Preferences::write(const std::string& name, float value) { set(name, value); }
void Preferences::write(const std::string& name, const std::string& value) { set(name, value); }
void Preferences::note(const std::string& name, const std::string& value) { values()[name] = value; }

void Preferences::remove(const std::string& name) {
  if (values().erase(name)) save();
}
