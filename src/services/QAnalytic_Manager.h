// Tells the studio and its partners how the game is played, with the player's consent only:
//
//   QAnalytic_Manager::SendEvent(AnalyticEvent::Game_Travelled, true);
//
// The consent comes at the title. What happens before waits for it, and is told in its order, or never. The same holds
// without internet. Counters turn into events of their own: QAnalytic_Manager_Counters.cpp has the tables.
#pragma once

#include "core/QData_Enum_Analytics.h"
#include "core/QWorld_Enum_Loading.h"
#include "engine/type/List.h"
#include "engine/type/Ptr.h"

struct Data_Glyphe;
struct QAnalyticData;

namespace QAnalytic_Manager {

using QData_Enum::AnalyticEvent;

// --- Telling ---

// Without `repeat` only once for each save.
void SendEvent(AnalyticEvent event, bool repeat);
// Every time, with a title and details.
void SendAnalyticRepeatEvent(AnalyticEvent event, const std::string& title, const std::string& details);
// Once for each save. It counts as told when it went out.
void SendAnalyticNoRepeatEvent(AnalyticEvent event, const std::string& title, const std::string& details);
// A phase of the start, unless it only waits.
void SendLoadingStateEvent(QWorld_Enum::LoadingScreenPhase phase);
// What the player answered: events that wait go out now, or are dropped.
void OnConsent(bool given);

// The two texts that most events have: who, and on which day.
std::string TitleOfUser();
std::string DetailsOfToday();

inline std::string currentScene;
inline int actualHour;         // when the last event was told, on the device's clock
inline std::string actualDay;  // "Monday"

// What the save remembers. It is made where it is missing, the game itself too.
QAnalyticData& record();

// --- Counted since the game was started ---

inline int nbreCombatLance, nbreCombatJoue, nbrePub;
inline bool dayVerfied;                          // This run has counted its day.
inline List<AnalyticEvent> analyticEventsDuree;  // lengths of the session that were told

void EventWhenCombatOpen();
void EventNbreCombatSession();
void EventDureeSession();  // in every frame
void EventNbrePubSession();

void LoadLastSave();
void CheckDate();
void EventSessionToDay();
void PlayerLifeTime_Sync();
bool PlayerLifeTime_DayChanged();
void PlayerLifeTime_EventUpdate();

// --- Counted by the fight that is going on, and begun anew with each: Rounds called, glyphs eaten ---

inline int maxClickCount, GlypheCombatCount;
inline List<AnalyticEvent> analyticEventsCombat;  // told of this fight

void EventGlyphe(const Ptr<Data_Glyphe>& glyphe);
void EventGlypheCombat();
void EventGlypheTotal();
void EventMaxCombo();
void EventMaxComboTotal();
void EventDureeCombat(float dureeCombat);  // in every frame, in whole seconds

// Whether the list of this run, or of this fight, has it already. It has it from now on.
bool VerifEventDuree(AnalyticEvent eventName);
bool VerifEventCombat(AnalyticEvent eventName);

// --- The way through the lands ---

// An epic stage has opened, or was won.
void EventCombatEpiqueDebloque();
void EventCombatEpiqueDebloqueContinent(int continentId);
void EventCombatEpiqueGagne();
int EpicStagesWon();
// Tells when all wishes of a land's stages have come true.
void CheckVostraForContinent(int continentId);
inline int continentComplete;
inline bool continentIsComplete;
void SendAnalyticDefeat(int idRegion, int scenCombat);

// What older games had reached before there were events for it; once for each version of the game.
void AnalyticEvent_Patcher_EventAsync();
void PatchCombatTotal(int paramCombatTotal);
void PatchCombatCles(int storyVar);
void PatchNbreVostra(int nbreVostra);
void PatchCombatEpiqueUnlock(int paramNbreCombatEpique);
void PatchCombatEpiqueFinish(int paramNbreCombatEpiqueFinish);

// --- For developers ---

// A session in a few numbers, written into the save's record.
void SaveCurrentSession();
// Lines in a file of their own. Reading says whether there are any.
std::string FilePath();
void UpdateEventsFile(const std::vector<std::string>& lines);
bool LoadEventsFile(std::vector<std::string>& lines);

}  // namespace QAnalytic_Manager
