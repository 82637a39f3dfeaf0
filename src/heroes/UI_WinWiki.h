// The home of the encyclopaedia. Its window is still to come; what was newly seen is counted already.
#pragma once

namespace UI_WinWiki {

inline int notifCount;  // Slideshows seen since it was last opened, in this run.
inline void ShowNotif() { ++notifCount; }

}  // namespace UI_WinWiki
