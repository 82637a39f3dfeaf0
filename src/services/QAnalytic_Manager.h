// Tells the studio how the game is played. So far it only writes what there is to tell into the log.
#pragma once

#include "core/QData_Enum_Analytics.h"
#include "core/QWorld_Enum_Loading.h"
#include "engine/type/List.h"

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

}  // namespace QAnalytic_Manager
