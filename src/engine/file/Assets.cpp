#include "engine/file/Assets.h"

#include <filesystem>
#include <fstream>
#include <iterator>
#include <set>

#include "engine/file/Folders.h"

namespace {

const std::string& written() {
  static const std::string folder = Folders::game() + "/assets/";
  return folder;
}

std::string& built() {
  static std::string folder = Folders::game() + "/build/assets";
  return folder;
}

}  // namespace

std::string assetFile(std::string_view path) {
  std::string made = built() + '/' + std::string(path), source = written() + std::string(path);
  std::error_code none;  // A studio's visitor asks for names that no file can have.
  return !std::filesystem::exists(made, none) && std::filesystem::exists(source, none) ? source : made;
}

const std::string& assetFolder() { return built(); }
void setAssetFolder(std::string to) { built() = std::move(to); }

std::string readAsset(std::string_view path) {
  std::ifstream file(assetFile(path), std::ios::binary);
  if (!file) throw std::runtime_error(std::string(path) + ": there is no such file");
  return {std::istreambuf_iterator(file), {}};
}

std::vector<std::string> assetNames(std::string_view folder, std::string_view ending) {
  std::set<std::string> names;
  std::error_code none;
  for (auto& root : {built() + '/', written()})
    for (auto& file : std::filesystem::directory_iterator(root + std::string(folder), none))
      if (file.path().extension() == ending) names.insert(file.path().stem());
  return {names.begin(), names.end()};
}
