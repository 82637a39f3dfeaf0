// Tells the studio how the game is played. So far it only writes what there is to tell into the log.
#pragma once

#include "core/QData_Enum_Analytics.h"
#include "core/QWorld_Enum_Loading.h"
#include "engine/type/List.h"
#include "engine/type/Ptr.h"

struct Data_Glyphe;

namespace QAnalytic_Manager {

inline std::string currentScene;

// Without `repeat` only once for each save.
void SendEvent(QData_Enum::AnalyticEvent event, bool repeat);
// Every time, with a title and details.
void SendAnalyticRepeatEvent(QData_Enum::AnalyticEvent event, const std::string& Params, const std::string& details);
// A phase of the start, unless it only waits.
void SendLoadingStateEvent(QWorld_Enum::LoadingScreenPhase phase);

// Some lengths of a session, each once a run. Called every frame.
void EventDureeSession();
inline List<QData_Enum::AnalyticEvent> analyticEventsDuree;  // those already told

// Counted by the fight that is going on, and begun anew with each: Rounds called, glyphs eaten.
inline int maxClickCount, GlypheCombatCount;
// Nobody looks at these milestones yet.
inline void EventGlyphe(const Ptr<Data_Glyphe>&) {}
inline void EventGlypheCombat() {}
inline void EventGlypheTotal() {}
inline void EventMaxCombo() {}
inline void EventMaxComboTotal() {}
inline void SendAnalyticDefeat(int /*idRegion*/, int /*scenCombat*/) {}

}  // namespace QAnalytic_Manager
