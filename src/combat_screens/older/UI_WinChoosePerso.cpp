#include "combat_screens/older/UI_WinChoosePerso.h"

#include "combat_screens/AskForEnergy.h"
#include "combat_screens/GameManager_Launch.h"
#include "combat_screens/older/UI_BlockChoosePerso.h"
#include "combat_screens/older/UI_WinChooseGlyph.h"
#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Number.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Goals.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "engine/Text.h"
#include "engine/anim/Tween.h"
#include "services/QLeaderBoardManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/SoundManager.h"

FIELDS(UI_WinChoosePerso, textRegion, textStage, textDecription, textGoalTitle, textEnemiTitle, textStoryTitle,
       textChoosePerso, btnStory, btnEnemis, btnPlay, btnClose, btnLeaderBoard, reinit, btnPrevArrow, btnNextArrow,
       heroItem, enemiItem, heroItemParent, enemiItemParent, gemItemParent, textListObjectif, goListObjectifOk,
       sfxPerso, scrollRect, heroColors, imgUltra, lvlUltra, goUltra, gemColors, selectSfxChance)

using GameManager::data;

namespace {

constexpr int previousPage = 4, nextPage = 2;
constexpr float slow = 0.25f, quick = 0.1f;

}  // namespace

// --- Opening and closing ---

Task<> UI_WinChoosePerso::OpenMenu(Ptr<Data_ScenarioCombat> combat, int IDheroActuel, int continent, int lastScenario,
                                   Action onClose) {
  if (!combat) co_return;
  onCloseWin = std::move(onClose);
  stage = combat;
  continentID = continent;
  old_scenarioCombatID = lastScenario;
  onClick(reinit, [this] { CloseMenu(); });
  OnRefreshGOEnExplo.remove(refreshListener);
  refreshListener = OnRefreshGOEnExplo.add(weak(this, &UI_WinChoosePerso::DisplayHero));
  show(btnLeaderBoard, QLeaderBoardManager::isOpenTo(*stage));
  Task<> page = RefreshPage(combat);
  co_await page;
  idPersoChoose = index = -1;
  if (scrollRect && scrollRect->content) scrollRect->content->at({0, scrollRect->content->at().y});
  DisplayHero();
  DisplayGoal(combat, continent);
  DisplayEnemies(combat);
  ShowStory(true);
  object().active(true);
  auto place = std::find(ids.begin(), ids.end(), IDheroActuel);
  if (place != ids.end()) PutScrollOnGoodHero(static_cast<int>(place - ids.begin()));
}

void UI_WinChoosePerso::CloseMenu() {
  OnRefreshGOEnExplo.remove(refreshListener);
  stage = nullptr;
  continentID = -1;
  object().active(false);
  if (auto then = std::exchange(onCloseWin, nullptr)) then();
}

void UI_WinChoosePerso::onStart() {
  onClick(btnStory, [this] { ShowStory(true); });
  onClick(btnEnemis, [this] { ShowStory(false); });
  onClick(btnPlay, [this] { MenuChooseGlyph(); });
  onClick(btnLeaderBoard, [this] {
    if (stage) QLeaderBoardManager::open(*stage);
  });
  onClick(btnClose, [this] { CloseMenu(); });
  onClick(btnPrevArrow, [this] {
    if (index > 0)
      Btnfx_HeroNav(previousPage, slow);
    else
      run(nextPage, static_cast<int>(ids.size()) - 1, false);
  });
  onClick(btnNextArrow, [this] {
    if (index < 1 || index < static_cast<int>(ids.size()) - 1)
      Btnfx_HeroNav(nextPage, slow);
    else
      run(previousPage, static_cast<int>(ids.size()) - 1, false);
  });
}

void UI_WinChoosePerso::onEnabled() { show(reinit, DiveZiz::GodMode); }

void UI_WinChoosePerso::onFrame() {
  // Meanwhile he may have been healed, or have come home.
  if (auto hero = heroOf(idPersoChoose); hero && btnPlay) btnPlay->interactable = !hero->mort && hero->IsAvailable();
  if (QCore_UIManager::BackKeyReachesWindows() && !QCore_UIManager::WindowsMaskActive()) CloseMenu();
}

// --- The stage ---

Task<> UI_WinChoosePerso::RefreshPage(Ptr<Data_ScenarioCombat> combat) {
  data->scoreCombat = 0;
  combatMinimumStatRequired = 0;
  auto region = co_await DiveZiz::GetRegionCombat(combat->regionId, true);
  if (!region) co_return;
  bool breakfast = co_await GameManager::CanShowHudGlyphes();
  combatMinimumStatRequired = combat->GetMinLvRequired(region);
  setText(textRegion, QTrad_Manager::GetTexte(region->textData->KeyTradAttribut(0), 1));
  using QData_Enum::TipeCombat;
  if (combat->numeroEtape <= 0)
    setText(textStage, "");
  else if (combat->tipe <= TipeCombat::Boss)
    setText(textStage,
            replaced(vocab(combat->tipe == TipeCombat::Hardcore ? "UI_WinChoosePerso_5" : "UI_WinChoosePerso_4"), "#X",
                     std::to_string(combat->numeroEtape)));
  setText(textDecription, QTrad_Manager::GetTexte(combat->textData->KeyTradAttribut(1), 1));
  setText(textEnemiTitle, vocab("UI_WinChoosePerso_foes"));
  setText(textGoalTitle, vocab("UI_WinChoosePerso_1"));
  setText(textStoryTitle, vocab("smalltittle_7"));
  setText(textChoosePerso, vocab("UI_WinChoosePerso_0"));
  setText(btnPlay, vocab(breakfast ? "UI_WinVictory_2" : "UI_WinChoosePerso_3"));
}

void UI_WinChoosePerso::DisplayGoal(const Ptr<Data_ScenarioCombat>& scenario, int continent) {
  auto progress = scenario->GetEvoMission(continent);
  for (int i = 0; i < scenario->objectifs.size(); ++i) {
    if (!scenario->objectifs[i] || !textListObjectif.has(i) || !textListObjectif[i]) continue;
    bool met = progress && progress->objectifsOK.at(i);
    DiveZiz::Log(met ? "Dans if Objectfif i = {0} est check : {1}" : "Dans Else Objectfif i = {0} est check : {1}", i,
                 progress ? filled("{0}", met) : "");
    textListObjectif[i]->text = GameManager::GoalText(*scenario->objectifs[i]);
    textListObjectif[i]->struck = met;
    if (goListObjectifOk.has(i)) show(goListObjectifOk[i], met);
  }
}

Task<> UI_WinChoosePerso::DisplayEnemies(Ptr<Data_ScenarioCombat> scenario) {
  if (gemItemParent) gemItemParent->destroyChildren();
  if (!enemiItemParent || !enemiItem) co_return;
  enemiItemParent->destroyChildren();
  for (int id : scenario->ennemisData) {
    auto foe = co_await DiveZiz::GetWarrior(id, true);
    if (!foe) continue;
    if (auto* icon = enemiItem.copy(*enemiItemParent).inChildren<Image>()) icon->picture = foe->iconFace;
    co_await realSeconds(0.1f);
    if (scenario != stage) co_return;
  }
}

void UI_WinChoosePerso::ShowStory(bool show) {
  if (!animator) animator = object().get<Animator>();
  if (animator && (animator->value("StoryOn") != 0) != show) animator->set("StoryOn", show);
}

// --- The heroes ---

Ptr<Data_Heros> UI_WinChoosePerso::heroOf(int id) const {
  return Extensions::Find(data->heroesData, [id](auto& hero) { return hero.id == id; });
}

void UI_WinChoosePerso::DisplayHero() {
  if (heroItemParent) heroItemParent->destroyChildren();
  list_Clonehero.clear();
  ids.clear();
  if (!heroItem || !heroItemParent) return;
  for (auto& hero : data->heroesData) {
    if (!hero || !hero->isUnlock) continue;
    Object& made = heroItem.copy(*heroItemParent);
    auto* block = made.get<UI_BlockChoosePerso>();
    if (!block) return;
    list_Clonehero.push_back(made);
    ids.push_back(hero->id);
    bool fights = GameManager::CurrentScene() == QData_Enum::SceneLoad::PuzzleCombat;
    Action upgrade = [this, id = hero->id] {
      CloseMenu();
      GameManager::SwapHeros(id);  // That window shows who plays.
      QCore_UIManager::OpenWindow("QHeroesManagement_MenuHero_WIN", {id}, {"QCurrencies_WalletMain_Hud"});
    };
    block->SetData(UI_BlockChoosePerso::Data::of(hero, combatMinimumStatRequired, gemColors),
                   fights ? nullptr : upgrade);
    block->SetParent(heroItemParent);
    if (!heroOf(idPersoChoose)) SelectHero(hero->id, -1);
  }
}

void UI_WinChoosePerso::SelectHero(int id, int sfx, bool) {
  auto hero = heroOf(id);
  if (!hero) return;
  auto& words = DiveZiz::bdSFX[+QData_Enum::SoundTipe::Menu];
  if (SoundManager::instance && sfx >= 0 && id != idPersoChoose && DiveZiz::IsInRange(words, sfx) &&
      DiveZiz::Probabilite(selectSfxChance))
    SoundManager::instance->PlayCombatSFX(words[sfx], 0.5f);
  idPersoChoose = id;
  auto place = std::find(ids.begin(), ids.end(), id);
  index = place == ids.end() ? 0 : static_cast<int>(place - ids.begin());
  for (int i = 0; i < heroColors.size() && i < static_cast<int>(hero->skillSlotColor.size()); ++i) {
    int color = hero->skillSlotColor[i];
    show(heroColors[i], color > 0 && gemColors.has(color));
    if (gemColors.has(color)) setPicture(heroColors[i], gemColors[color]);
  }
  auto solo = hero->skillEquipe.has(3) ? hero->skillEquipe[3] : nullptr;
  show(goUltra, solo && solo->level > 0);
  if (solo && solo->level > 0) {
    setPicture(imgUltra, solo->iconFace);
    setText(lvlUltra, vocab("generalcontent_4") + std::to_string(solo->level));
  }
  RefreshArrow();
}

// --- The carousel ---

bool UI_WinChoosePerso::Btnfx_HeroNav(int direction, float speed, Action afterSwap, bool silentSfx) {
  int pages = static_cast<int>(ids.size()), step = direction == nextPage ? 1 : direction == previousPage ? -1 : 0;
  DiveZiz::Log("Val : {0}nbHeroUnlock = {1}", index < pages - 1, pages);
  if (!step || index + step < 0 || index + step >= pages) return false;
  DiveZiz::Log("changingPerso = {0}", changingPerso);
  if (changingPerso || !scrollRect || !scrollRect->content) return false;
  changingPerso = true;
  int page = index += step;
  Object& strip = *scrollRect->content;
  float width = heroItem.source().size().x, from = strip.at().x;
  tween(*this, from, from - step * width, speed,
        [&strip](float x) {
          strip.at({x, strip.at().y});
        })
      .realTime()
      .then([this, page, silentSfx, afterSwap] {
        changingPerso = false;
        if (DiveZiz::IsInRange(ids, page))
          SelectHero(ids[page], !silentSfx && sfxPerso.has(page) ? sfxPerso[page] : -1);
        if (afterSwap) afterSwap();
      });
  return true;
}

Task<> UI_WinChoosePerso::run(int direction, int pages, bool onlyLastIsHeard) {
  for (int i = 0; i < pages; ++i) {
    if (!Btnfx_HeroNav(direction, quick, nullptr, onlyLastIsHeard && i < pages - 1)) co_return;
    co_await until([this] { return !changingPerso; });
  }
}

Task<> UI_WinChoosePerso::PutScrollOnGoodHero(int heroIndex) {
  if (heroIndex > 0) DiveZiz::Log("heroActuelIndex: {0}", heroIndex);
  return run(nextPage, heroIndex, true);
}

void UI_WinChoosePerso::RefreshArrow() {
  if (btnPrevArrow && index >= 1) btnPrevArrow->interactable = true;
  if (btnNextArrow && (index < 1 || index < static_cast<int>(ids.size()) - 1)) btnNextArrow->interactable = true;
}

void UI_WinChoosePerso::RefreshHpHero() {
  auto hero = heroOf(idPersoChoose);
  auto* block = DiveZiz::IsInRange(list_Clonehero, index) && list_Clonehero[index]
                    ? list_Clonehero[index]->get<UI_BlockChoosePerso>()
                    : nullptr;
  using QData_Enum::StatsValName;
  if (hero && block)
    setText(block->Health,
            filled("{0} / {1}", hero->statsval[+StatsValName::HP], hero->statsval[+StatsValName::HPMax]));
}

// --- On to the fight ---

Task<> UI_WinChoosePerso::MenuChooseGlyph() {
  auto hero = heroOf(idPersoChoose);
  if (!hero || !stage) co_return;
  auto chosen = stage;
  Task<bool> allowed = GameManager::CanLauchThisCombat(hero->id, chosen->id, continentID, chosen->regionId, nullptr,
                                                       nullptr, nullptr, nullptr, false);
  if (!co_await allowed) {
    askForEnergy();
    co_return CloseMenu();
  }
  if (!hero->IsAvailable()) {
    QCore_UIManager::OpenModal("QExploration_WinHeroEnExploration", {hero});
    co_return CloseMenu();
  }
  bool breakfast = co_await GameManager::CanShowHudGlyphes();
  int previous = std::max(0, old_scenarioCombatID);
  if (!breakfast) {
    GameManager::LaunchCombat(hero->id, chosen->id, continentID, GameManager::listGlypheEquiper, previous);
    co_return;
  }
  object().active(false);
  if (auto& glyphs = UI_WinChooseGlyph::Instance()) glyphs->OpenWin(hero->id, chosen->id, previous, continentID);
}
