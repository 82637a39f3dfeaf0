#include "engine/file/Folders.h"

#include <filesystem>

namespace {

std::string& place() {
  // SELVANE_HOME lets a tool keep its games apart from the player's.
  static std::string folder = std::getenv("SELVANE_HOME") ? std::getenv("SELVANE_HOME") : Folders::game() + "/saves";
  return folder;
}

}  // namespace

const std::string& Folders::game() {
  static const std::string folder = [] {
    std::error_code none;
    auto program = std::filesystem::read_symlink("/proc/self/exe", none);
    for (auto place = program.parent_path(); place.has_relative_path(); place = place.parent_path())
      if (std::filesystem::exists(place / "assets/settings.json", none)) return place.string();
    return program.parent_path().string();
  }();
  return folder;
}

void Folders::home(std::string folder) { place() = std::move(folder); }
const std::string& Folders::home() { return place(); }
std::string Folders::data() { return home() + "/data"; }
std::string Folders::cache() { return home() + "/cache"; }
std::string Folders::studio() { return game() + "/studio"; }
