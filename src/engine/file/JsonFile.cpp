#include "engine/file/JsonFile.h"

#include <nlohmann/json.hpp>

#include "engine/Log.h"
#include "engine/file/Files.h"

using nlohmann::json;

json readJsonFile(const std::string& path) {
  auto text = Files::read(path);
  if (!text) return json::object();
  json content = json::parse(*text, nullptr, false);
  if (content.is_object()) return content;
  logWarning(path + " is damaged; it is set aside");
  Files::setAside(path);
  return json::object();
}

std::string jsonFileText(const json& content) { return content.dump(2, ' ', false, json::error_handler_t::replace); }

bool writeJsonFile(const std::string& path, const json& content) { return Files::write(path, jsonFileText(content)); }
