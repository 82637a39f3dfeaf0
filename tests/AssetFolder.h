// For tests that write files of their own for the game to read.
#pragma once

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <set>

#include "Testing.h"
#include "engine/file/Assets.h"

struct AssetFolder : testing::Test {
  AssetFolder() {
    folder = std::filesystem::temp_directory_path() / ("assets-" + std::to_string(getpid()));
    setAssetFolder(folder);
  }
  ~AssetFolder() override {
    setAssetFolder(before);
    std::filesystem::remove_all(folder);
  }
  void write(const std::string& path, const std::string& text) {
    std::filesystem::create_directories(std::filesystem::path(folder / path).parent_path());
    std::ofstream(folder / path) << text;
  }

  // What is wrong with them for who reads them so; nothing when all is well.
  static std::string complaintOf(const std::function<void()>& read) {
    try {
      read();
    } catch (const std::exception& error) {
      return error.what();
    }
    return "";
  }

  // The game's own files, but for those that a test writes anew.
  static void linkTo(const std::filesystem::path& from, const std::filesystem::path& to,
                     const std::set<std::string>& but) {
    std::filesystem::create_directories(to);
    for (auto& file : std::filesystem::directory_iterator(from))
      if (!but.count(file.path().filename())) std::filesystem::create_symlink(file.path(), to / file.path().filename());
  }
  void change(const std::string& file, const std::function<void(nlohmann::ordered_json&)>& change) {
    setAssetFolder(before);
    auto all = nlohmann::ordered_json::parse(readAsset(file));
    setAssetFolder(folder);
    change(all);
    write(file, all.dump(1));
  }

  std::filesystem::path folder;
  std::string before = assetFolder();
};
