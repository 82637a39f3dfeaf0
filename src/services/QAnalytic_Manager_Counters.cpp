// Counters that tell an event when they reach a step.
#include "core/Comp_ThreadCarrier.h"
#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Thread.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/QData_Enum_Combat.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "core/records/QAnalyticData.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "services/QAnalytic_Manager.h"

namespace {

using Milestone = QData_Enum::AnalyticEvent;

struct Step {
  int from;
  Milestone event;
};
using Steps = std::initializer_list<Step>;

// The event of a counter that stands exactly on a step.
std::optional<Milestone> stepAt(Steps steps, int count) {
  for (auto& step : steps)
    if (step.from == count) return step.event;
  return {};
}

// The event of the highest step that a counter has reached.
std::optional<Milestone> stepReached(Steps steps, int count) {
  std::optional<Milestone> reached;
  for (auto& step : steps)
    if (count >= step.from) reached = step.event;
  return reached;
}

const Steps fightsInAll = {{10, Milestone::CombatTotalJoueur_10},    {25, Milestone::CombatTotalJoueur_25},
                           {50, Milestone::CombatTotalJoueur_50},    {100, Milestone::CombatTotalJoueur_100},
                           {200, Milestone::CombatTotalJoueur_200},  {500, Milestone::CombatTotalJoueur_500},
                           {750, Milestone::CombatTotalJoueur_750},  {1000, Milestone::CombatTotalJoueur_1000},
                           {1150, Milestone::CombatTotalJoueur_1150}};
const Steps starsHeld = {{10, Milestone::Vostras_Plusde_10},   {20, Milestone::Vostras_Plusde_20},
                         {65, Milestone::Vostras_Plusde_65},   {105, Milestone::Vostras_Plusde_105},
                         {155, Milestone::Vostras_Plusde_155}, {215, Milestone::Vostras_Plusde_215},
                         {280, Milestone::Vostras_Plusde_280}, {330, Milestone::Vostras_Plusde_330},
                         {355, Milestone::Vostras_Plusde_355}, {410, Milestone::Vostras_Plusde_410}};
const Steps fightsOfRun = {{1, Milestone::CombatParSession_1},   {2, Milestone::CombatParSession_2},
                           {3, Milestone::CombatParSession_3},   {5, Milestone::CombatParSession_5},
                           {10, Milestone::CombatParSession_10}, {15, Milestone::CombatParSession_15}};
const Steps minutesOfSession = {{3, Milestone::SessionDuree_3min},   {5, Milestone::SessionDuree_5min},
                                {10, Milestone::SessionDuree_10min}, {15, Milestone::SessionDuree_15min},
                                {20, Milestone::SessionDuree_20min}, {30, Milestone::SessionDuree_30min},
                                {60, Milestone::SessionDuree_60min}};
const Steps sessionsOfDay = {
    {2, Milestone::SessionParJour_2}, {3, Milestone::SessionParJour_3}, {5, Milestone::SessionParJour_5}};
const Steps daysOfPlay = {{1, Milestone::PlayerLifetime_Day_0001},  {3, Milestone::PlayerLifetime_Day_0003},
                          {7, Milestone::PlayerLifetime_Day_0007},  {10, Milestone::PlayerLifetime_Day_0010},
                          {15, Milestone::PlayerLifetime_Day_0015}, {30, Milestone::PlayerLifetime_Day_0030},
                          {50, Milestone::PlayerLifetime_Day_0050}, {75, Milestone::PlayerLifetime_Day_0075},
                          {100, Milestone::PlayerLifetime_Day_0100}};
const Steps advertsOfRun = {{1, Milestone::AdsVue_ParSession_1},
                            {2, Milestone::AdsVue_ParSession_2},
                            {3, Milestone::AdsVue_ParSession_3},
                            {5, Milestone::AdsVue_ParSession_5},
                            {10, Milestone::AdsVue_ParSession_10}};
const Steps roundsOfFight = {{1, Milestone::Game_Combat_MaxClick_1},   {3, Milestone::Game_Combat_MaxClick_3},
                             {5, Milestone::Game_Combat_MaxClick_5},   {10, Milestone::Game_Combat_MaxClick_10},
                             {15, Milestone::Game_Combat_MaxClick_15}, {20, Milestone::Game_Combat_MaxClick_20},
                             {25, Milestone::Game_Combat_MaxClick_25}};
const Steps roundsInAll = {
    {10, Milestone::Game_Combat_MaxTotalJoueur_10},   {15, Milestone::Game_Combat_MaxTotalJoueur_15},
    {25, Milestone::Game_Combat_MaxTotalJoueur_25},   {50, Milestone::Game_Combat_MaxTotalJoueur_50},
    {100, Milestone::Game_Combat_MaxTotalJoueur_100}, {200, Milestone::Game_Combat_MaxTotalJoueur_200},
    {300, Milestone::Game_Combat_MaxTotalJoueur_300}, {500, Milestone::Game_Combat_MaxTotalJoueur_500},
    {750, Milestone::Game_Combat_MaxTotalJoueur_750}, {1000, Milestone::Game_Combat_MaxTotalJoueur_1000}};
const Steps glyphsOfFight = {
    {1, Milestone::Game_Combat_GlypeParCombat_1},   {3, Milestone::Game_Combat_GlypeParCombat_3},
    {5, Milestone::Game_Combat_GlypeParCombat_5},   {10, Milestone::Game_Combat_GlypeParCombat_10},
    {15, Milestone::Game_Combat_GlypeParCombat_15}, {20, Milestone::Game_Combat_GlypeParCombat_20}};
const Steps glyphsInAll = {
    {10, Milestone::Game_Combat_GlypheTotalJoueur_10},   {15, Milestone::Game_Combat_GlypheTotalJoueur_15},
    {25, Milestone::Game_Combat_GlypheTotalJoueur_25},   {50, Milestone::Game_Combat_GlypheTotalJoueur_50},
    {100, Milestone::Game_Combat_GlypheTotalJoueur_100}, {200, Milestone::Game_Combat_GlypheTotalJoueur_200},
    {300, Milestone::Game_Combat_GlypheTotalJoueur_300}, {500, Milestone::Game_Combat_GlypheTotalJoueur_500},
    {750, Milestone::Game_Combat_GlypheTotalJoueur_750}, {1000, Milestone::Game_Combat_GlypheTotalJoueur_1000}};
const Steps secondsOfFight = {{30, Milestone::Game_Combat_Duree_30s},   {45, Milestone::Game_Combat_Duree_45s},
                              {60, Milestone::Game_Combat_Duree_1min},  {90, Milestone::Game_Combat_Duree_1m30},
                              {120, Milestone::Game_Combat_Duree_2min}, {150, Milestone::Game_Combat_Duree_2m30},
                              {180, Milestone::Game_Combat_Duree_3min}, {300, Milestone::Game_Combat_Duree_5min},
                              {600, Milestone::Game_Combat_Duree_10min}};

// The great fights of the story, told when they begin for the first time.
constexpr struct {
  int stage, until, continent;  // 0: any
  Milestone event;
} storyFights[] = {{19, 9, 0, Milestone::Story_003_StartCombat_BossRatiate},
                   {24, 44, 2, Milestone::Story_010_StartCombat_BossDresseurTraka},
                   {29, 19, 0, Milestone::Story_005_StartCombat_Horde_Mercenaire},
                   {39, 29, 0, Milestone::Story_007_StartCombat_Ngarba},
                   {44, 64, 2, Milestone::Story_012_Start_BossGeneralTribeless},
                   {64, 84, 2, Milestone::Story_014_StartCombat_NeyOgum},
                   {103, 109, 0, Milestone::Story_017_StartCombat_MatronneTraka},
                   {123, 129, 0, Milestone::Story_021_StartCombat_ReineManyang},
                   {138, 144, 0, Milestone::Story_022_StartCombat_BossNama1},
                   {149, 155, 0, Milestone::Story_023_StartCombat_BossNama2}};

constexpr Milestone heroesTold[] = {Milestone::HerosGlobalPlayed_Enkwo, Milestone::HerosGlobalPlayed_Ewineh,
                                    Milestone::HerosGlobalPlayed_Ngarba, Milestone::HerosGlobalPlayed_Nama};

const std::map<QData_Enum::GlypheType, Milestone> glyphsTold = {
    {QData_Enum::GlypheType::HealthGlyphe, Milestone::Game_Combat_GlypheSante},
    {QData_Enum::GlypheType::DefenseGlyphe, Milestone::Game_Combat_GlypheDefense},
    {QData_Enum::GlypheType::FocusGlyphe, Milestone::Game_Combat_GlypheClairvoyance},
    {QData_Enum::GlypheType::PowerGlyphe, Milestone::Game_Combat_GlypheAttack},
    {QData_Enum::GlypheType::LiberationGlyphe, Milestone::Game_Combat_GlypheSoinGrille},
    {QData_Enum::GlypheType::ExplosionGlyphe, Milestone::Game_Combat_GlypheExplosion}};

void tellOnce(std::optional<Milestone> event) {
  if (event) QAnalytic_Manager::SendEvent(*event, false);
}

void tellOfFight(std::optional<Milestone> event) {
  if (event && !QAnalytic_Manager::VerifEventCombat(*event)) QAnalytic_Manager::SendEvent(*event, true);
}

std::string titleWithMinutes(const char* between) {
  return QAnalytic_Manager::TitleOfUser() + between + std::to_string(QAnalytic_Manager::record().dureeSession);
}

}  // namespace

namespace QAnalytic_Manager {

bool VerifEventDuree(AnalyticEvent eventName) { return !Extensions::AddUnique(analyticEventsDuree, eventName); }
bool VerifEventCombat(AnalyticEvent eventName) { return !Extensions::AddUnique(analyticEventsCombat, eventName); }

// --- Fights ---

void EventWhenCombatOpen() {
  auto& game = *GameManager::data;
  if (int hero = game.heroActuelID; hero >= 0 && hero < 4)
    SendAnalyticRepeatEvent(heroesTold[hero], TitleOfUser() + ", heros : " + std::to_string(hero), DetailsOfToday());
  tellOnce(stepAt(fightsInAll, game.dataProgressionJoueur->summary->nbre_de_parties));
  if (auto& stage = GameManager::scenCombatActuel)
    for (auto& fight : storyFights)
      if (fight.stage == stage->id && game.storyVar <= fight.until &&
          (!fight.continent || fight.continent == game.continentActu))
        SendEvent(fight.event, false);
  tellOnce(stepReached(starsHeld, game.etoiles));
}

// The studio's reports have always known two of these by a sign that differs.
void EventNbreCombatSession() {
  auto event = stepAt(fightsOfRun, nbreCombatJoue);
  if (!event) return;
  std::string title = TitleOfUser() + (nbreCombatJoue == 10 ? "?" : ","), details = DetailsOfToday();
  SendAnalyticRepeatEvent(*event, title, nbreCombatJoue == 5 ? replaced(details, "at: ", "at:  ") : details);
}

void EventMaxCombo() { tellOfFight(stepReached(roundsOfFight, maxClickCount)); }
void EventMaxComboTotal() { tellOnce(stepReached(roundsInAll, record().maxClickCount_Total)); }

void EventGlyphe(const Ptr<Data_Glyphe>& glyphe) {
  if (!glyphe) return;
  auto told = glyphsTold.find(QData_Enum::GlypheType(glyphe->tipe));
  if (told != glyphsTold.end()) SendEvent(told->second, true);
}
void EventGlypheCombat() { tellOfFight(stepReached(glyphsOfFight, GlypheCombatCount)); }
void EventGlypheTotal() { tellOnce(stepReached(glyphsInAll, record().PlayerGlyphe_Total)); }

void EventDureeCombat(float dureeCombat) {
  auto event = stepAt(secondsOfFight, static_cast<int>(dureeCombat));
  if (event && !VerifEventCombat(*event))
    SendAnalyticRepeatEvent(*event, titleWithMinutes(",DureeMinute : "), DetailsOfToday());
}

// --- Sessions, days, adverts ---

void EventDureeSession() {
  int minutes = GameManager::data->GameSavedEvo->zorariVoroz->analyticData->dureeSession;
  auto event = stepAt(minutesOfSession, minutes);
  if (event && !VerifEventDuree(*event))
    SendAnalyticRepeatEvent(*event, titleWithMinutes(minutes == 3 ? ",DureeMinute : " : ", DureeMinute : "),
                            DetailsOfToday());
}

void EventNbrePubSession() {
  if (auto event = stepAt(advertsOfRun, nbrePub)) SendEvent(*event, true);
}

void LoadLastSave() {
  DiveZiz::RunOnTheMainThreadAsync([] {
    CheckDate();
    auto& remembers = record();
    if (!remembers.continentComplete.contains(GameManager::data->continentActu))
      CheckVostraForContinent(GameManager::data->continentActu);
    for (auto event : remembers.noRepeatEvent) DiveZiz::Log("[Analytics] - told before: {0}", event);
  });
}

void CheckDate() {
  auto& remembers = record();
  auto now = theClock().local();
  auto began = DateTime::ofPacked(remembers.dateDebutSession).toLocal();
  if (remembers.dateDebutSession && began.day() != now.day()) {
    EventSessionToDay();
    remembers.nbreSessionToday = 0;
  }
  remembers.dateDebutSession = now.packed();
  ++remembers.nbreSessionToday;
}

void EventSessionToDay() {
  auto& remembers = record();
  int sessions = remembers.nbreSessionToday;
  if (auto event = stepReached(sessionsOfDay, sessions))
    SendAnalyticRepeatEvent(*event,
                            TitleOfUser() + (sessions == 2 ? ", " : ",  ") + "NbreSession :" + std::to_string(sessions),
                            "at: " + std::to_string(remembers.dateDebutSession));
}

bool PlayerLifeTime_DayChanged() {
  auto& remembers = record();
  auto now = theClock().local();
  if (remembers.playerLifeDateSave && now.day() <= DateTime::ofPacked(remembers.playerLifeDateSave).toLocal().day())
    return false;
  remembers.playerLifeDateSave = now.packed();
  return true;
}

void PlayerLifeTime_Sync() {
  if (!PlayerLifeTime_DayChanged()) return;
  dayVerfied = true;
  ++record().playerLifeTime_Day;
  PlayerLifeTime_EventUpdate();
}

void PlayerLifeTime_EventUpdate() { tellOnce(stepAt(daysOfPlay, record().playerLifeTime_Day)); }

// What older games are told of (QAnalytic_Manager_Patcher.cpp): each step that was reached, the highest first.
void PatchCombatTotal(int fights) {
  for (auto step = std::rbegin(fightsInAll); step != std::rend(fightsInAll); ++step)
    if (fights >= step->from) SendEvent(step->event, false);
}

void PatchNbreVostra(int stars) {
  for (auto step = std::rbegin(starsHeld); step != std::rend(starsHeld); ++step)
    if (stars >= step->from) SendEvent(step->event, false);
}

}  // namespace QAnalytic_Manager

void Comp_ThreadCarrier::tellTime() {
  auto& game = *GameManager::data;
  // Saves from elsewhere may lack parts.
  auto& save = game.GameSavedEvo;
  if (!save || !save->zorariVoroz || !save->zorariVoroz->analyticData) return;
  save->zorariVoroz->analyticData->dureeSession = toInt(game.dureeSession / 60);
  QAnalytic_Manager::EventDureeSession();
}
