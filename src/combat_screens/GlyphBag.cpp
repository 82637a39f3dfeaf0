#include "combat_screens/GlyphBag.h"

#include "combat/QCombat_Manager_Levels.h"
#include "combat_screens/GameManager_Launch.h"
#include "combat_screens/QCombatSystem_GlyphePaiement_UiWidget.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/QData_GameVar.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/PayOnce.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"

using GameManager::listGlypheEquiper;

namespace GlyphBag {

namespace {

int placeOf(int glyphId) {
  for (int i = 0; i < listGlypheEquiper.size(); ++i)
    if (auto& glyph = listGlypheEquiper[i].first; glyph && glyph->id == glyphId) return i;
  return -1;
}

// The save's list follows the fight's.
void remember() {
  auto saved = GameManager::listIdGlypheEquiper();
  saved.clear();
  for (auto& [glyph, count] : listGlypheEquiper)
    if (glyph) saved.add(glyph->id);
}

constexpr char nextIsFree[] = "freeBreakfast", lastWasFree[] = "lastBreakfastWasFree", onTheWay[] = "fightPaid";

Ptr<QData_GameVar> savedSwitch(const char* name) {
  auto& switches = GameManager::data->gameSwitches;
  if (switches == nullptr) switches = {};
  auto* found = switches.find([&](auto& one) { return one && one->nom == name; });
  if (found) return *found;
  auto made = make<QData_GameVar>();
  made->nom = name;
  switches.add(made);
  return made;
}

// Notes the price until the fight is there.
void pay(int price) {
  // Another finger may have made it free since the price was read.
  if (QAdsSystem_Manager::glyphePriceAtZero_) price = 0;
  GameManager::RetirerScore(price);
  savedSwitch(lastWasFree)->valb = QAdsSystem_Manager::glyphePriceAtZero_;
  makeFree(QCombatSystem_GlyphePaiement_UiWidget::boostedInAWay = false);
  auto paid = savedSwitch(onTheWay);
  paid->valb = true;
  paid->valf = static_cast<float>(price);
}

}  // namespace

bool holds(int glyphId) { return placeOf(glyphId) >= 0; }

Ptr<Data_Glyphe> ofKind(QData_Enum::GlypheType kind) {
  auto* found = listGlypheEquiper.find([&](auto& one) { return one.first && one.first->tipe == kind; });
  return found ? found->first : nullptr;
}

List<Ptr<Data_Glyphe>> all() {
  List<Ptr<Data_Glyphe>> glyphs;
  for (auto& [glyph, count] : listGlypheEquiper)
    if (glyph) glyphs.add(glyph);
  return glyphs;
}

void add(const Ptr<Data_Glyphe>& glyph, int place) {
  if (!glyph || holds(glyph->id)) return;
  listGlypheEquiper.insert(std::min(place, listGlypheEquiper.size()), {glyph, glyph->quantiteEquipable});
  remember();
}

void replace(int glyphId, const Ptr<Data_Glyphe>& by) {
  int place = placeOf(glyphId);
  if (place < 0 || !by) return;
  listGlypheEquiper[place] = {by, by->quantiteEquipable};
  remember();
}

void remove(int glyphId) {
  int place = placeOf(glyphId);
  if (place >= 0) listGlypheEquiper.removeAt(place);
  remember();
}

void regulate(int places) {
  auto packed = all();
  if (std::exchange(savedSwitch(lastWasFree)->valb, false)) packed = {};
  packed.resize(std::min(packed.size(), places));
  listGlypheEquiper = {};
  int purse = GameManager::GetFullAp();
  for (int i = 0; i < packed.size(); ++i) {
    auto& glyph = packed[i];
    auto replaced = [&](auto& later) { return later->tipe == glyph->tipe; };
    bool last = std::none_of(packed.items().begin() + i + 1, packed.items().end(), replaced);
    if (!last || GameManager::data->etoiles < glyph->requiredStarNber) continue;
    int price = QAdsSystem_Manager::glyphePriceAtZero_ ? 0 : glyph->equipeCost;
    if (price <= purse) purse -= price, add(glyph);
  }
  remember();
}

void makeFree(bool free) { QAdsSystem_Manager::glyphePriceAtZero_ = savedSwitch(nextIsFree)->valb = free; }
void recallFree() { QAdsSystem_Manager::glyphePriceAtZero_ = savedSwitch(nextIsFree)->valb; }

Task<> payAndFight(int price, int heroID, int ScenarioID, int oldScenarioID, int continentID) {
  PayOnce turn;
  if (!turn) co_return;
  if (auto& hero = GameManager::data->heroActuelData; hero && hero->mort) QCombat_Manager::HealPerso(true);
  if (auto banner = QCore_UIManager::GetOpenedModalOfType<QNotification_ModalWin>())
    QCore_UIManager::CloseModal(banner);
  if (!GameManager::listGlypheEquiper.empty())
    QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Game_Combat_WithGlyphes, true);
  // Who is called away while the story goes on between two fights has paid nothing yet.
  Task<> launching = GameManager::LaunchCombat(heroID, ScenarioID, continentID, GameManager::listGlypheEquiper,
                                               oldScenarioID, [price] { pay(price); });
  co_await launching;
  const double latest = theClock().realNow() + 3;
  co_await until([&latest] { return LoadingManager::LoadingScreenActive() || theClock().realNow() > latest; });
}

void giveBack() {
  auto paid = savedSwitch(onTheWay);
  if (!std::exchange(paid->valb, false)) return;
  GameManager::ScoreUpdateFromGift(toInt(paid->valf));
  GameManager::data->data_Energie->UpgradeElairType(1);
  if (std::exchange(savedSwitch(lastWasFree)->valb, false)) makeFree(true);
  GameManager::SavePartie();
}

void use() {
  if (GameManager::data && std::exchange(savedSwitch(onTheWay)->valb, false)) GameManager::SavePartie();
}

}  // namespace GlyphBag
