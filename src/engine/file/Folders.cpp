#include "engine/file/Folders.h"

namespace {

std::string& place() {
  static std::string folder = PROJECT_FOLDER "/saves";
  return folder;
}

}  // namespace

void Folders::home(std::string folder) { place() = std::move(folder); }
const std::string& Folders::home() { return place(); }
std::string Folders::data() { return home() + "/data"; }
std::string Folders::cache() { return home() + "/cache"; }
