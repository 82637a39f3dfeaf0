// For tests that write files of their own for the game to read.
#pragma once

#include <filesystem>
#include <fstream>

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

  std::filesystem::path folder;
  std::string before = assetFolder();
};
