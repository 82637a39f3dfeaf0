// The analytics record in a file of its own, as developers may put it there. The game keeps it in its save.
#pragma once

#include "engine/type/Ptr.h"

struct QAnalyticData;

namespace QAnalytic_SaveManager {

std::string FilePath();
bool SaveExist();
// False without a record when there is none, or one that can't be read.
bool LoadSave(Ptr<QAnalyticData>& record);
inline void SaveSession(const QAnalyticData&) {}  // It is never written.

}  // namespace QAnalytic_SaveManager
