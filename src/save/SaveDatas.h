// The split save of older versions: the whole game as seven parts in one JSON object. It is turned into a save as
// today's game keeps it, and then restored like any other.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/Ptr.h"

struct QData_GameManager;

namespace SaveDatas {

// Throws when a part is missing or is no JSON.
Task<Ptr<QData_GameManager>> RestoreAll(std::string json);
// How older versions wrote it. With `compactHeroes` as the very first ones did: a few numbers for each hero.
std::string ExtractAll(const Ptr<QData_GameManager>& data, bool compactHeroes = false);

// Three members stood in a file beside the save, "SaveCache". Without one nothing changes.
void LoadLocalCache(const Ptr<QData_GameManager>& data);
void SaveLocalCache(const Ptr<QData_GameManager>& data);

}  // namespace SaveDatas
