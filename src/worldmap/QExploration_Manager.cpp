#include "worldmap/QExploration_Manager.h"

#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Number.h"
#include "core/Extensions.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Cost.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "engine/object/World.h"
#include "heroes/HeroFrame.h"
#include "services/QAnalytic_Manager.h"
#include "services/QPush_Notification_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "worldmap/QExploration_Data.h"
#include "worldmap/QExploration_WinPopUpMissionReussi.h"
#include "worldmap/UI_WinContinent.h"

FIELDS(QExploration_Manager)

using GameManager::data;
using QData_Enum::TipeCombat;

namespace {

AT_START = Features::service([] {
  QExploration_Manager::OnMissionEndedByTime.clear();
  QExploration_Manager::OnMissionEndedQuickly.clear();
  theWorld().lasting().addChild("~ExplorationManager").add<QExploration_Manager>();
});

constexpr float patience = 3;  // Seconds on the map before heroes come home.
constexpr float quiet = 1.5f;  // Seconds of calm before a bag is opened.
constexpr float glyphChance = 60;
constexpr int starsAhead = 6;   // Explorers find no stage that is still too far for the player,
constexpr int stepsAhead = 10;  // nor one where he has yet to come. He wins about as many while somebody is away: stars
                                // open nothing that was there to find when they left.

QData_SaveGameEvo* save() { return data && data->GameSavedEvo ? data->GameSavedEvo->gameEvo.get() : nullptr; }

Ptr<QExploration_HeroExplorationData> runningOf(int idHero) {
  if (!save() || idHero < 0) return nullptr;
  return Extensions::Find(save()->explorationsEnCours, [&](auto& one) { return one.IdHero == idHero; });
}

// Never more than the whole way: a clock that was set back doesn't keep anybody away.
float timeLeft(QExploration_HeroExplorationData& exploration) {
  std::int64_t now = theClock().unixSeconds();
  exploration.dateDeDebutExploration = std::min(exploration.dateDeDebutExploration, now);
  return exploration.dureeDexplorationEnSec - static_cast<float>(now - exploration.dateDeDebutExploration);
}

// Found by an explorer, or opened by stars, though that gift may still wait.
bool isKnown(const Data_Glyphe& glyph) {
  return data->glyphesDecouvert.contains(glyph.id) || data->glyphesUnlock.contains(glyph.id) ||
         glyph.requiredStarNber <= data->etoiles;
}
bool isKnownStage(int land, const Data_ScenarioCombat& stage) {
  return data->storyBoolContinent.contains(Int4(land, stage.id));
}
bool canFind(int land, const Data_ScenarioCombat& stage) {
  return stage.tipe == TipeCombat::Hardcore && stage.vostraUnlock <= data->etoiles + starsAhead &&
         stage.storyVar <= data->storyVar + stepsAhead && !isKnownStage(land, stage);
}

Ptr<QExploration_SacVoyageData> bagOf(int idHero) {
  if (!save() || idHero < 0) return nullptr;
  return Extensions::Find(save()->bagagesVoyage, [&](auto& one) { return one.IdHero == idHero; });
}

Ptr<Data_Heros> heroOf(int id) {
  return data ? Extensions::Find(data->heroesData, [&](auto& one) { return one.id == id; }) : nullptr;
}

}  // namespace

// --- Away ---

bool QExploration_Manager::CanHeroExplore(int idHero) { return save() && idHero >= 0 && !IsHeroExploring(idHero); }
bool QExploration_Manager::IsHeroExploring(int idHero) { return bool(runningOf(idHero)); }

QData_Enum::EtatDuHero Data_Heros::State() const {
  using QData_Enum::EtatDuHero;
  if (!isUnlock) return EtatDuHero::NonPossede;
  return QExploration_Manager::IsHeroExploring(id) ? EtatDuHero::Exploration : EtatDuHero::Jouable;
}

bool QExploration_Manager::SendHeroExploration(const Ptr<Data_Heros>& hero, int idContinent) {
  if (!hero || !CanHeroExplore(hero->id)) return false;
  auto& running = save()->explorationsEnCours;
  if (running == nullptr) running = {};
  auto exploration = make<QExploration_HeroExplorationData>();
  exploration->IdHero = hero->id;
  exploration->IdContinent = idContinent;
  exploration->dateDeDebutExploration = theClock().unixSeconds();
  exploration->dureeDexplorationEnSec = static_cast<float>(GameManager::Exploration_GetDuree(hero));
  running.add(exploration);
  RemindOfReturn();
  return true;
}

float QExploration_Manager::GetRemainingExploTime(int idHero) {
  auto running = runningOf(idHero);
  return running ? timeLeft(*running) : 0;
}

void QExploration_Manager::RemindOfReturn() {
  if (!save() || save()->explorationsEnCours == nullptr) return;
  Ptr<QExploration_HeroExplorationData> next;
  for (auto& one : save()->explorationsEnCours)
    if (one && timeLeft(*one) > 0 && (!next || timeLeft(*one) < timeLeft(*next))) next = one;
  constexpr int ofExplorers = 2;
  if (!next) QPush_Notification_Manager::SupprimeNotification(ofExplorers);  // Who was called home is here already.
  auto hero = next ? heroOf(next->IdHero) : nullptr;
  constexpr float soon = 60;  // The player is still here to see it.
  if (!hero || timeLeft(*next) < soon) return;
  QPush_Notification_Manager::NotificationExplore(static_cast<int>(timeLeft(*next)), HeroFrame::name(*hero));
}

// --- Home ---

bool QExploration_Manager::RetrieveHeroFromExploration(int idHero) {
  auto running = runningOf(idHero);
  if (!running) return false;
  save()->explorationsEnCours.remove(running);
  RemindOfReturn();
  return true;
}

bool QExploration_Manager::IsExplorationFinnished(int idHero) { return bool(bagOf(idHero)); }

QExploration_Manager::Bag QExploration_Manager::GetHeroSacDeVoyage(int idHero) {
  auto bag = bagOf(idHero);
  if (bag) save()->bagagesVoyage.remove(bag);
  return bag;
}

void QExploration_Manager::keep(const Bag& bag) {
  auto& bags = save()->bagagesVoyage;
  if (bags == nullptr) bags = {};
  if (!bags.find([&](auto& one) { return one && *one == *bag; })) bags.add(bag);
  DiveZiz::Log("[Exploration] - Les hero id:{0} est rentre de mission sur le continent id:{1}", bag->IdHero,
               bag->IdContinent);
  auto hero = heroOf(bag->IdHero);
  std::string text = replaced(Data_GameVocab::GetTexte("hud_notif_1"), "#X", hero ? HeroFrame::name(*hero) : "");
  constexpr float seconds = 3;
  constexpr bool leavesTheRestToFingers = true;
  QCore_UIManager::OpenModal<QNotification_ModalWin>({QData_Enum::TypeIconNotif::Infos,
                                                      text,
                                                      Data_GameVocab::GetTexte("MenuPerso_0"),
                                                      {},
                                                      {},
                                                      seconds,
                                                      leavesTheRestToFingers});
}

QExploration_Manager::Bag QExploration_Manager::FinirViteExploration(int idHero, int idContinent) {
  auto running = runningOf(idHero);
  if (!RetrieveHeroFromExploration(idHero)) return nullptr;
  auto bag = ComputeRecompense(*running);
  if (bag->IdContinent == idContinent)
    OnMissionEndedQuickly(bag);
  else
    keep(bag);
  return bag;
}

void QExploration_Manager::bringHome() {
  if (!save() || save()->explorationsEnCours == nullptr) return;
  for (auto& hero : data->heroesData) {
    auto running = hero ? runningOf(hero->id) : nullptr;
    if (!running || timeLeft(*running) > 0) continue;
    RetrieveHeroFromExploration(hero->id);
    auto bag = ComputeRecompense(*running);
    keep(bag);
    OnMissionEndedByTime(bag);
    GameManager::SavePartie();  // What he has found was a matter of luck: another time it could be something else.
    return;                     // One after the other.
  }
}

// --- What they bring ---

QExploration_Manager::Bag QExploration_Manager::ComputeRecompense(const QExploration_HeroExplorationData& exploration) {
  auto bag = make<QExploration_SacVoyageData>();
  bag->IdHero = exploration.IdHero;
  bag->IdContinent = exploration.IdContinent;
  auto findGlyph = [&] {
    int glyph = UnlockGlyphe();
    if (glyph >= 0) bag->glyphesTrouvees.add(glyph);
    return glyph >= 0;
  };
  auto findStage = [&] {
    Int4 stage = UnlockScenarioCombat(exploration.IdContinent);
    if (stage.x >= 0) bag->etapesTrouvees.add(stage);
    return stage.x >= 0;
  };
  if (DiveZiz::Probabilite(glyphChance))
    findGlyph() || findStage();
  else
    findStage() || findGlyph();
  return bag;
}

int QExploration_Manager::UnlockGlyphe() {
  for (auto& glyph : DiveZiz::GetGlyphes(true).result()) {
    if (!glyph || glyph->dataSystem || glyph->visiblehudVostra > data->etoiles) continue;
    if (isKnown(*glyph)) continue;
    data->glyphesDecouvert.add(glyph->id);
    DiveZiz::Log("[Exploration] - Discover glyphe {0}", glyph->id);
    return glyph->id;
  }
  return -1;
}

Int4 QExploration_Manager::UnlockScenarioCombat(int idContinent) {
  auto stages = DiveZiz::GetScenarioCombats(idContinent, true).result();
  if (stages == nullptr || data->storyBoolContinent == nullptr) return {-1, -1, -1, -1};
  for (auto& stage : stages) {
    if (!stage || !canFind(idContinent, *stage)) continue;
    Int4 key(idContinent, stage->id);
    data->storyBoolContinent.add(key);
    QAnalytic_Manager::EventCombatEpiqueDebloque();
    QAnalytic_Manager::EventCombatEpiqueDebloqueContinent(idContinent);
    return key;
  }
  return {-1, -1, -1, -1};
}

QExploration_Manager::Finds QExploration_Manager::CheckExplorationPossible(int idContinent) {
  Finds finds;
  if (!data) return finds;
  if (auto stages = DiveZiz::GetScenarioCombats(idContinent, true).result(); stages != nullptr)
    for (auto& stage : stages) {
      if (!stage || stage->tipe != TipeCombat::Hardcore) continue;
      finds.stages += isKnownStage(idContinent, *stage);
      finds.near += canFind(idContinent, *stage);
      ++finds.allStages;
    }
  int nearGlyphs = 0;
  for (auto& glyph : DiveZiz::GetGlyphes(true).result()) {
    if (!glyph || glyph->dataSystem) continue;
    finds.glyphs += isKnown(*glyph);
    finds.allGlyphs += isKnown(*glyph) || glyph->visiblehudVostra <= data->etoiles;
    nearGlyphs += !isKnown(*glyph) && glyph->visiblehudVostra <= data->etoiles;
  }
  int abroad = 0;  // Who is out in another land may bring a glyph, too.
  if (save() && save()->explorationsEnCours != nullptr)
    for (auto& one : save()->explorationsEnCours)
      if (one) ++(one->IdContinent == idContinent ? finds.away : abroad);
  finds.near += nearGlyphs;
  finds.away += std::min(abroad, nearGlyphs);
  return finds;
}

// --- On the map ---

void QExploration_Manager::onFrame() {
  bool onMap =
      LoadingManager::CurrentScene == QData_Enum::SceneLoad::Continent && !LoadingManager::LoadingScreenActive();
  sinceArrival = onMap ? sinceArrival + theClock().delta() : 0;
  if (sinceArrival < patience) return;
  bringHome();
  showBag();
}

// Bags wait for their land, and for a moment in which nothing else is going on.
void QExploration_Manager::showBag() {
  bool busy = !UI_WinContinent::IsFree() || QCore_UIManager::UIOpenned() || QCore_UIManager::PlayerLooks();
  calm = busy ? 0 : calm + theClock().delta();
  if (calm < quiet || !save() || save()->bagagesVoyage == nullptr) return;
  auto* bag = save()->bagagesVoyage.find([](auto& one) { return one && one->IdContinent == data->continentActu; });
  if (bag) QCore_UIManager::OpenModal<QExploration_WinPopUpMissionReussi>({*bag});
}
