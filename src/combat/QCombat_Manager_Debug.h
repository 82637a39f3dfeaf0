// Developers' switch of the fights.
#pragma once

namespace QCombat_Manager {
inline bool Debug;
}
