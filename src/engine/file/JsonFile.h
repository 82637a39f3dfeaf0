// Small JSON documents in files of their own, for what no described record holds: preferences, the state of the local
// phone, the stores of the local servers.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "engine/Standard.h"

// The file's object. An empty object when there is no file; a damaged file is set aside first, so nothing is lost.
nlohmann::json readJsonFile(const std::string& path);

bool writeJsonFile(const std::string& path, const nlohmann::json& content);
// The text that writeJsonFile writes, for those who write it elsewhere. What is no UTF-8 becomes a question mark.
std::string jsonFileText(const nlohmann::json& content);
