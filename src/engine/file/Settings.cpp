#include "engine/file/Settings.h"

#include <nlohmann/json.hpp>

#include "engine/file/Files.h"
#include "engine/file/Folders.h"

using nlohmann::json;

namespace {

struct Setting {
  json value;
  std::string file;  // that says so
};

std::string common() { return Folders::game() + "/assets/settings.json"; }

void readInto(std::map<std::string, Setting>& settings, const std::string& file) {
  auto text = Files::read(file);
  if (!text) return;
  try {
    json flat = json::parse(*text).flatten();
    for (auto& [place, value] : flat.items()) {
      if (place.empty()) continue;  // {} holds none.
      std::string name = place.substr(1);
      std::replace(name.begin(), name.end(), '/', '.');
      settings[name] = {value, file};
    }
  } catch (const json::exception& error) {
    throw std::runtime_error(file + ": " + error.what());
  }
}

std::map<std::string, Setting>& all() {
  static std::map<std::string, Setting> settings = [] {
    std::map<std::string, Setting> read;
    readInto(read, common());
    readInto(read, Folders::home() + "/settings.json");
    return read;
  }();
  return settings;
}

template <class T>
T value(const std::string& name, bool (json::*fits)() const, const char* kind) {
  auto found = all().find(name);
  if (found == all().end()) throw std::runtime_error(common() + ": \"" + name + "\" is missing");
  auto& [value, file] = found->second;
  if (!(value.*fits)()) throw std::runtime_error(file + ": \"" + name + "\" is not " + kind);
  return value.template get<T>();
}

}  // namespace

std::string Settings::text(const std::string& name) {
  auto text = value<std::string>(name, &json::is_string, "a text");
  for (auto from = text.find('{'); from != std::string::npos; from = text.find('{')) {
    auto to = text.find('}', from);
    if (to == std::string::npos) break;
    text.replace(from, to - from + 1, Settings::text(text.substr(from + 1, to - from - 1)));
  }
  return text;
}

int Settings::whole(const std::string& name) { return value<int>(name, &json::is_number_integer, "a whole number"); }
float Settings::number(const std::string& name) { return value<float>(name, &json::is_number, "a number"); }
bool Settings::flag(const std::string& name) { return value<bool>(name, &json::is_boolean, "true or false"); }

void Settings::change(const std::string& name, const std::string& text) {
  all()[name] = {text, "a change in this run"};
}

void Settings::readFile(const std::string& file) { readInto(all(), file); }
