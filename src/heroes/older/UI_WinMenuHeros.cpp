#include "heroes/older/UI_WinMenuHeros.h"

#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Cost.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/anim/Animator.h"
#include "heroes/HeroFrame.h"
#include "heroes/UI_WinSoinHero.h"
#include "heroes/older/UI_WinChangeSkillHero.h"
#include "heroes/older/UI_WinDetailSkill.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "worldmap/QExploration_Manager.h"
#include "worldmap/UI_WinContinent.h"

FIELDS(UI_WinMenuHeros, btn_CloseWindow, tmpro_NomHeros, tmpro_LvHeros, heroView_flatImg, image_SkillG4Blason,
       image_SkillG5Blason, tmpro_SKillG4Nom, tmpro_SKillG4Lv, tmpro_SKillG5Nom, tmpro_SKillG5Lv, btn_SkillG4AddExp,
       btn_SkillG4AddExpMax, btn_SkillG5AddExp, btn_SkillG5AddExpMax, tmpro_StatsHP, tmpro_StatsHP_lv, tmpro_StatsForce,
       tmpro_StatsForce_lv, tmpro_StatsDefense, tmpro_StatsDefense_lv, tmpro_ComboLv, btn_AddExpHp, btn_AddExpHpMax,
       btn_AddExpForce, btn_AddExpForceMax, btn_AddExpDefense, btn_AddExpDefenseMax, btn_AddExpcombo,
       btn_AddExpcomboMax, image_SkillEquipIcon, image_SkillEquipGem, btn_SkillEquipAddExp, btn_SkillEquipAddExpMax,
       tmpro_SkillEquipNom, tmpro_SkillEquipLevel, btnChangerSkill, finger_hint, btn_ChoixHeros, animHeros,
       btn_InfoStats, btn_MissionHeros, btn_HealHeros, missionTime, txt_notif, go_notif, winDetailSkill, imgAssezAp,
       imgPasAp, gemSprites, buttonFX, lifeTimeEffect)
ACTIONS(UI_WinMenuHeros, CloseThis, InitMenu)

using GameManager::data;
using QData_Enum::StatsValName;
using QData_Enum::TypePopUpPersonaliser;

// --- Shown, and gone ---

void UI_WinMenuHeros::onEnabled() {
  if (auto* animator = object().get<Animator>()) animator->set("Exit", 0);
  if (!handsOver) return;
  if (data)
    QCore_UIManager::OpenWindow("QHeroesManagement_MenuHero_WIN", {data->heroActuelID}, {"QCurrencies_WalletMain_Hud"});
  object().active(false);
}

void UI_WinMenuHeros::onFrame() {
  if (!DiveZiz::loadingDataOK) return;
  if (!compInitiazed) return InitMenu();
  if (!isHeroLaunch) CheckToUnclockSkill();
  Refresh_StatsHeros();
  if (QCore_UIManager::BackKeyReachesWindows() && !QCore_UIManager::WindowsMaskActive()) {
    if (winDetailSkill && winDetailSkill->object().active()) return winDetailSkill->CloseWin();
    BtnFx_CloseMenu();
  }
  notifRefreshDelay -= theClock().delta();
  if (notifRefreshDelay > 0) return;
  UpdateNotification();
  CheckToBackMission(indexHeros);
  notifRefreshDelay = 1;
}

void UI_WinMenuHeros::CloseThis() {
  for (int i = 0; i < btn_ChoixHeros.size(); ++i) select(i, false);
  if (auto& map = UI_WinContinent::Instance(); map && mustRefreshContinent) map->EvaluateKnobsMaskState(true);
  mustRefreshContinent = false;
  object().active(false);
}

void UI_WinMenuHeros::BtnFx_CloseMenu(bool) {
  if (auto* animator = object().get<Animator>()) animator->set("Exit", 1);
}

// --- Which hero ---

void UI_WinMenuHeros::InitMenu() {
  if (compInitiazed || !data) return;
  indexHeros = data->heroActuelIndex;
  tempHero = data->heroActuelData;
  AttachFonctionSurBtn();
  showFigure();
  RefreshAll();
  CheckToUnclockSkill();
  UpdateNotification();
  compInitiazed = true;
}

void UI_WinMenuHeros::AttachFonctionSurBtn() {
  for (int slot = 1; slot <= 6; ++slot) onClick(rowOf(slot).buy, [this, slot] { BtnFx_AddSkillExp(slot); });
  onClick(btn_AddExpHp, [this] { BtnFx_AddStatsExp(SlotStats::HP); });
  onClick(btn_AddExpForce, [this] { BtnFx_AddStatsExp(SlotStats::Force); });
  onClick(btn_AddExpDefense, [this] { BtnFx_AddStatsExp(SlotStats::Defense); });
  onClick(btn_AddExpcombo, [this] { BtnFx_AddStatsExp(SlotStats::ComboLv); });
  onClick(btn_CloseWindow, [this] { BtnFx_CloseMenu(); });
  for (int i = 0; i < std::min(btn_ChoixHeros.size(), data->heroesData.size()); ++i)
    onClick(btn_ChoixHeros[i], [this, i] { ShowForHero(i); });
  onClick(btn_MissionHeros, [this] { BtnFx_MissionHeros(); });
  onClick(btn_HealHeros, [this] { QCore_UIManager::OpenModal<UI_WinSoinHero>({data->heroActuelData, this}); });
  constexpr StatsValName explained[] = {StatsValName::HP, StatsValName::Force, StatsValName::Defense,
                                        StatsValName::Vitesse};
  for (int i = 0; i < std::min<int>(btn_InfoStats.size(), std::size(explained)); ++i)
    onClick(btn_InfoStats[i], [this, stat = +explained[i]] { InfoStat(stat); });
  onClick(btnChangerSkill, [] {
    if (auto& window = UI_WinChangeSkillHero::Instance()) window->OpenUi();
  });
  auto details = [this](const Ref<Image>& emblem, int slot) {
    auto* button = emblem ? emblem->object().inParents<Button>() : nullptr;
    onClick(Ref<Button>(button), [this, slot] {
      auto skill = skillIn(slot);
      auto figure = animHeros.has(indexHeros) ? animHeros[indexHeros] : nullptr;
      if (skill && skill->id > 0 && winDetailSkill)
        winDetailSkill->OpenWin(skill, figure, slot > 2);
      else if (auto& window = UI_WinChangeSkillHero::Instance(); window && slot > 2)
        window->OpenUi();
    });
  };
  for (int slot = 1; slot <= 6; ++slot) details(rowOf(slot).icon, slot);
}

void UI_WinMenuHeros::ShowForHero(int heroIdx) {
  showFinger(-1);
  clickOnHero = true;
  heroIdx = std::max(heroIdx, 0);
  if (data->heroesData.has(heroIdx)) BtnFx_ChangeHeros(data->heroesData[heroIdx]->id);
}

void UI_WinMenuHeros::BtnFx_ChangeHeros(int index) {
  if (!data || !data->heroesData.has(index)) return;
  tempHero = data->heroesData[index];
  if (!tempHero) return;
  if (!tempHero->isUnlock) {
    BtnFx_CloseMenu();
    if (std::exchange(clickOnHero, false))
      QCore_UIManager::OpenModal<UI_WinMessageSystem>({TypePopUpPersonaliser::PopUp_HeroBloquer, tempHero});
    return;
  }
  if (QExploration_Manager::IsHeroExploring(tempHero->id)) {
    CloseThis();
    QCore_UIManager::OpenModal("QExploration_WinHeroEnExploration", {tempHero});
    return;
  }
  GameManager::SwapHeros(index);
  int before = std::exchange(indexHeros, data->heroActuelIndex);
  if (go_notif && txt_notif) {
    int count = GetValueToPutInNotifText();
    go_notif->active(count > 0);
    setText(txt_notif, std::to_string(count));
  }
  bool away = data->listHeroEnMission.has(indexHeros) && data->listHeroEnMission[indexHeros];
  if (object().active() && away) {
    BtnFx_CloseMenu();
    CloseThis();
  } else if (!object().active() && !away) {
    setPicture(heroView_flatImg, tempHero->Poster);
    select(indexHeros, true);
    object().active(true);
  }
  if (before != indexHeros) {
    setPicture(heroView_flatImg, tempHero->Poster);
    select(indexHeros, true);
    select(before, false);
  }
  showFigure();
  RefreshAll();
  CheckToUnclockSkill();
  UpdateNotification();
}

void UI_WinMenuHeros::select(int hero, bool on) {
  if (!btn_ChoixHeros.has(hero) || !btn_ChoixHeros[hero]) return;
  Object* frame = btn_ChoixHeros[hero]->object().parent();
  if (auto* animator = frame ? frame->get<Animator>() : nullptr) animator->set("Selected", on);
}

void UI_WinMenuHeros::showFigure() {
  for (int i = 0; i < animHeros.size(); ++i) show(animHeros[i], tempHero && i == tempHero->id);
  if (!tempHero || !animHeros.has(tempHero->id)) return;
  Object& frame = *animHeros[tempHero->id];
  if (frame.children().empty()) HeroFrame::InstantiateHeros(*tempHero, frame, figureScale);
}

// --- Words about it ---

void UI_WinMenuHeros::InfoStat(int stat) {
  if (!tempHero || !animHeros.has(tempHero->id)) return;
  const char* message = stat == +StatsValName::Defense ? "UI_WinMessageSystem-ExpliMenuHeros_3"
                        : stat == +StatsValName::Force ? "UI_WinMessageSystem-ExpliMenuHeros_5"
                        : stat == +StatsValName::HP    ? "UI_WinMessageSystem-ExpliMenuHeros_1"
                                                       : "UI_WinMessageSystem-ExpliMenuHeros_7";
  UI_WinMessageSystem::Standard words;
  words.title = Data_GameVocab::GetTexte("UI_WinMessageSystem_14");
  words.message = Data_GameVocab::GetTexte(message);
  words.anim = animHeros[tempHero->id];
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(words);
}

void UI_WinMenuHeros::UnlockHealButton() {
  lockHealButtonOn = false;
  Refresh_Mission();
}

void UI_WinMenuHeros::Refresh_Mission() {
  if (!tempHero || !data->listHeroEnMission.has(indexHeros)) return;
  if (data->listHeroEnMission[indexHeros] && std::exchange(clickOnHero, false))
    QCore_UIManager::OpenModal("QExploration_WinHeroEnExploration", {data->heroActuelData});
  show(btn_MissionHeros, false);
  auto& hero = *data->heroActuelData;
  int now = hero.statsval[+StatsValName::HP], most = hero.statsval[+StatsValName::HPMax];
  bool wounded = static_cast<float>(most) * 0.95f > static_cast<float>(now);
  show(btn_HealHeros, lockHealButtonOn || wounded);
  if (!btn_HealHeros) return;
  btn_HealHeros->interactable = !lockHealButtonOn;
  setText(btn_HealHeros, Data_GameVocab::GetTexte("MenuPerso_9") + " " +
                             GameManager::SpokenNumber(GameManager::Soin_GetAPCost(data->heroActuelData)));
}
