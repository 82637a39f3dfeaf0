// Which address the player gave for copies of saves on servers, and how often that was spoken of. In a plain file.
#pragma once

#include "engine/type/Ptr.h"
#include "engine/type/Record.h"

struct QData_GameManager;

struct OnlineSaveConfig {
  DESCRIBED(OnlineSaveConfig)
  std::string Email;
  int storyVar = 0, NumberOfTimeLaunched = 0, NumberOfTimeAsked = 0;
};

namespace DiveZiz {

bool IsOnlineSaveConfigFilePresent();
// None when there is no file. Throws when it can't be read.
Ptr<OnlineSaveConfig> LoadOnlineSaveConfigFile();
// Keeps a new address with the progress of that game; the counters stay. What is no address changes nothing.
void UpdateOnlineSaveConfigFile(const std::string& email, const Ptr<QData_GameManager>& data);

}  // namespace DiveZiz
