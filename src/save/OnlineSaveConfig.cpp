#include "save/OnlineSaveConfig.h"

#include "core/DiveZiz.h"
#include "core/DiveZiz_Device.h"
#include "core/DiveZiz_Json.h"
#include "core/QData_GameManager.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"

FIELDS(OnlineSaveConfig, Email, storyVar, NumberOfTimeLaunched, NumberOfTimeAsked)

namespace DiveZiz {

namespace {

std::string path() { return Folders::data() + "/SaveOnlineConfig"; }

}  // namespace

bool IsOnlineSaveConfigFilePresent() { return OnlineSaveSystemEnabled && Files::exists(path()); }

Ptr<OnlineSaveConfig> LoadOnlineSaveConfigFile() {
  if (!IsOnlineSaveConfigFilePresent()) return nullptr;
  Ptr<OnlineSaveConfig> config;
  fromJson(config, json::read(path(), false).value(), Form::General);
  return config;
}

void UpdateOnlineSaveConfigFile(const std::string& email, const Ptr<QData_GameManager>& data) {
  if (!OnlineSaveSystemEnabled || !IsEmail(email)) return;
  auto config = LoadOnlineSaveConfigFile();
  if (!config) config = make<OnlineSaveConfig>();
  config->Email = email;
  config->storyVar = data ? data->storyVar : 0;
  json::write(path(), toJson(*config, Form::General), false);
}

}  // namespace DiveZiz
