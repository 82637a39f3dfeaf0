// What the studio changes from afar. There is no remote entry yet, so what is built in holds.
#pragma once

#include "engine/Standard.h"

namespace RemoteConfigSystem_Manager {

// Whether the shop's remote records know this pack.
inline bool IsMetaDataPackExist(const std::string& /*tag*/) { return false; }

}  // namespace RemoteConfigSystem_Manager
