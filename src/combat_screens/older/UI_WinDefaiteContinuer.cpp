#include "combat_screens/older/UI_WinDefaiteContinuer.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Systems.h"
#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_Levels.h"
#include "combat_screens/UI_WinPause.h"
#include "combat_screens/older/UI_BlockChoosePerso.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Number.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/QWebManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "engine/anim/Tween.h"
#include "engine/type/Letters.h"
#include "heroes/HeroFrame.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/PayOnce.h"

FIELDS(UI_WinDefaiteContinuer, txt_IfContinue, txt_Abandonner, txt_Abandonner2, txt_ChangeHero, txt_titleChangehero,
       txt_ReplayWithCharacter, txt_BtnPubRejouer, txt_Revive, txt_titleRevive, txt_ReviveCost, txt_RegarderPub,
       txt_RegarderPubSubtitle, txt_HeroName, txt_HeroLvl, textRessayer, textWorldMap, textTitle, textMaxMove,
       textRequireMove, lvlUltra, btn_Abandonner, btn_Abandonner2, btn_ChangeHero, btn_HeroNavLeft, btn_HeroNavRight,
       btn_ReplayWithCharacter, btn_Revive, btn_RegarderPubRejouer, btn_RegarderPub, btnRessayer, btnWolrdMap,
       img_HeroSprite, imagePersoKo, imgUltra, go_HudStat, goUltra, panelScore, koText, panelCountDown, infosText,
       prefabSelectPerso, scrollRect, posForIndex, ScrollViewItemSample, gemColors, heroColors, uI_WinPause, reviveCost,
       frame, HeroScale)

using GameManager::data;
using QData_Enum::AnalyticEvent;
using QData_Enum::ModeGameplay;

void UI_WinDefaiteContinuer::onStart() {
  SetRevivePrice();
  for (auto& button : {btn_Abandonner, btn_Abandonner2, btnWolrdMap}) onClick(button, [this] { Btnfx_Abandonner(); });
  onClick(btn_ChangeHero, [this] { Btnfx_ChangeHero(); });
  onClick(btnRessayer, [this] {
    Btnfx_ChangeHero();
    show(panelCountDown, false);
  });
  onClick(btn_HeroNavLeft, [this] { Btnfx_HeroNav(4); });
  onClick(btn_HeroNavRight, [this] { Btnfx_HeroNav(2); });
  onClick(btn_ReplayWithCharacter, [this] { Btnfx_ReplayWithCharacter(); });
  onClick(btn_Revive, [this] { Btnfx_Revive(finalreviveCost); });
  onClick(btn_RegarderPub, [this] { Btnfx_RessuciteByPub(); });
  onClick(btn_RegarderPubRejouer, [this] { RegarderPubRejouerHeroDifferent(); });
  OnCombatWinFinaly = [] {};
  animator = object().get<Animator>();
  DisplayHeros();
}

void UI_WinDefaiteContinuer::onEnabled() {
  if (!data || !data->heroActuelData) return;
  SetRevivePrice();
  bool adverts = QAdsSystem_Manager::GetDataContent() != nullptr;
  for (auto& button : {btn_RegarderPub, btn_RegarderPubRejouer}) show(button, adverts);
  if (btn_RegarderPub) btn_RegarderPub->interactable = false;
  setText(txt_IfContinue, vocab("UI_WinDefeat_0"));
  for (auto& label : {txt_Abandonner, txt_Abandonner2, textWorldMap}) setText(label, vocab("UI_WinDefeat_2"));
  for (auto& label : {txt_ChangeHero, textRessayer}) setText(label, vocab("UI_WinDefeat_5"));
  setText(txt_titleChangehero, vocab("UI_WinDefeat_9"));
  for (auto& label : {txt_ReplayWithCharacter, txt_BtnPubRejouer}) setText(label, vocab("UI_WinDefeat_6"));
  setText(txt_Revive, vocab("UI_WinDefeat_3"));
  setText(txt_titleRevive, vocab("UI_WinDefeat_1"));
  setText(txt_ReviveCost, std::to_string(finalreviveCost) + " AP");
  setText(textTitle, upperCase(vocab("UI_WinDefeat_12")));
  setText(textMaxMove, vocab("UI_WinDefeat_13"));
  int turns = QCombat_Manager::compSystem ? QCombat_Manager::compSystem->NombreTours : 0;
  setText(textRequireMove, replaced(vocab("UI_WinDefeat_14"), "#X", std::to_string(turns)));
}

void UI_WinDefaiteContinuer::onDisabled() { show(go_HudStat, false); }

void UI_WinDefaiteContinuer::onFrame() {
  if (theClock().frame() % 20) return;
  checkInternet();
  if (changingPerso || !koText || !DiveZiz::IsInRange(ids, activeIndexHero)) return;
  // Who was healed on his page may play again.
  auto* seen = data->heroesData.find([&](auto& one) { return one && one->id == ids[activeIndexHero]; });
  if (seen && koText->active() != (*seen)->mort) CheckHeroInView();
}

Task<> UI_WinDefaiteContinuer::checkInternet() {
  Task<bool> probe = QWebManager::CheckInternet();
  bool there = co_await probe;
  if (btn_RegarderPub) btn_RegarderPub->interactable = there;
}

void UI_WinDefaiteContinuer::OpenWin(bool countDown) {
  auto hero = data->heroActuelData;
  if (!hero) return;
  if (auto* first = infosText ? infosText->inChildren<Label>() : nullptr) first->text = vocab("UI_WinDefeat_nap");
  setText(txt_IfContinue, vocab("UI_WinDefeat_7"));
  setText(txt_HeroName, HeroFrame::name(*hero));
  setText(txt_HeroLvl, vocab("generalcontent_0") + std::to_string(hero->levelUnlock + hero->level));
  setPicture(img_HeroSprite, hero->imageDefaite);
  if (frame) HeroFrame::InstantiateHeros(*hero, *frame, HeroScale);
  setText(txt_RegarderPub, vocab("UI_WinDefeat_4"));
  setText(txt_RegarderPubSubtitle, replaced(vocab("UI_WinDefeat_11"), "#X", "1"));
  SetRevivePrice();
  QAnalytic_Manager::SendEvent(AnalyticEvent::Game_CombatPerdu, true);
  if (auto& stage = GameManager::scenCombatActuel) QAnalytic_Manager::SendAnalyticDefeat(stage->regionId, stage->id);
  if (hero->mort) QAnalytic_Manager::SendEvent(AnalyticEvent::Game_CombatPerdu_ByHp, true);
  if (btn_Revive) btn_Revive->interactable = GameManager::GetFullAp() >= finalreviveCost;
  show(go_HudStat, true);
  show(panelCountDown, countDown);
}

void UI_WinDefaiteContinuer::DesactiveThisMenu() {
  object().active(false);
  show(panelScore, false);
}

// --- Waking the hero up ---

// Dearer for a strong hero, and with each fall.
void UI_WinDefaiteContinuer::SetRevivePrice() {
  constexpr std::int64_t least = 5000, most = 500000;
  int level = data && data->heroActuelData ? std::max(1, data->heroActuelData->level) : 1;
  std::int64_t price = std::int64_t{reviveCost} * level * QCombat_Manager::deathTime;
  finalreviveCost = static_cast<int>(std::clamp(price, least, most));
}

void UI_WinDefaiteContinuer::revive() {
  if (animator) animator->set("Exit", true);
  QCombat_Manager::HealPerso(true);
  DesactiveThisMenu();
}

void UI_WinDefaiteContinuer::Btnfx_Revive(int reviveCost) {
  PayOnce turn;
  if (!turn || !QCombat_Manager::compHero || !data->heroActuelData || !data->heroActuelData->mort ||
      GameManager::GetFullAp() < reviveCost)
    return;
  GameManager::RetirerScore(reviveCost);
  revive();
  ++QCombat_Manager::resurrection;
  if (DiveZiz::sauvegardeAuto) GameManager::SavePartie(DiveZiz::slotSauvegardeActu);
}

void UI_WinDefaiteContinuer::Btnfx_RessuciteByPub() {
  QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByPub_resurect_Click, true);
  if (!data->heroActuelData) return;
  QAdsSystem_Manager::LookAds(eventType::defaiteResurectEvent, -1,
                              weak(this,
                                   [this] {
                                     revive();
                                     QAnalytic_Manager::SendEvent(AnalyticEvent::Shop_RewardedByPub_resurect, true);
                                   }),
                              50);
}

// --- Another hero ---

Task<> UI_WinDefaiteContinuer::DisplayHeros() {
  auto stage = GameManager::scenCombatActuel;
  if (!posForIndex || !prefabSelectPerso || !stage) co_return;
  int level = stage->GetMinLvRequired(co_await DiveZiz::GetRegionCombat(stage->regionId, true));
  posForIndex->destroyChildren();
  ids.clear();
  for (auto& hero : data->heroesData) {
    if (!hero || !hero->isUnlock) continue;
    auto* page = prefabSelectPerso.copy(*posForIndex).get<UI_BlockChoosePerso>();
    if (!page) co_return;
    page->SetData(UI_BlockChoosePerso::Data::of(hero, level, gemColors), nullptr);
    ids.push_back(hero->id);
  }
}

void UI_WinDefaiteContinuer::Btnfx_HeroNav(int direction) {
  if (changingPerso || !scrollRect || !scrollRect->content || !ScrollViewItemSample) return;
  changingPerso = true;
  Object& strip = *scrollRect->content;
  float from = strip.at().x, way = ScrollViewItemSample->size().x * (direction == 2 ? -1 : 1);
  tween(*this, from, from + way, 0.25f,
        [&strip](float x) {
          strip.at({x, strip.at().y});
        })
      .realTime()
      .then([this] {
        CheckHeroInView();
        changingPerso = false;
      });
}

void UI_WinDefaiteContinuer::Btnfx_ChangeHero() {
  if (animator) animator->set("KO", true);
  CheckHeroInView();
}

Task<> UI_WinDefaiteContinuer::CheckHeroInView() {
  auto present = data->heroActuelData;
  if (!scrollRect || !scrollRect->content || !ScrollViewItemSample || !present || ids.empty()) co_return;
  Object& strip = *scrollRect->content;
  float width = ScrollViewItemSample->size().x;
  if (imagePersoKo && imagePersoKo->object().activeInTree()) {
    // Where there is a frame, he sleeps there in person.
    if (present->imageDefaite && !frame) imagePersoKo->picture = present->imageDefaite;
    auto place = std::find(ids.begin(), ids.end(), present->id);
    if (place != ids.end()) strip.at({-width * static_cast<float>(place - ids.begin()), strip.at().y});
  }
  activeIndexHero = std::min(toInt(std::abs(strip.at().x) / width), static_cast<int>(ids.size()) - 1);
  if (btn_HeroNavLeft) btn_HeroNavLeft->interactable = activeIndexHero > 0;
  if (btn_HeroNavRight) btn_HeroNavRight->interactable = activeIndexHero < static_cast<int>(ids.size()) - 1;

  auto* found = data->heroesData.find([&](auto& one) { return one && one->id == ids[activeIndexHero]; });
  if (!found) co_return;
  auto hero = *found;
  show(koText, hero->mort);
  bool ready = !hero->mort && hero->IsAvailable();
  if (btn_ReplayWithCharacter)
    btn_ReplayWithCharacter->interactable = ready && data->data_Energie && data->data_Energie->CanLunchCombat();
  auto solo = hero->skillEquipe.has(3) ? hero->skillEquipe[3] : nullptr;
  show(goUltra, solo && solo->level > 0);
  if (solo && solo->level > 0) {
    setPicture(imgUltra, solo->iconFace);
    setText(lvlUltra, vocab("generalcontent_4") + std::to_string(solo->level));
  }
  for (int i = 0; i < heroColors.size() && i < static_cast<int>(hero->skillSlotColor.size()); ++i) {
    int color = hero->skillSlotColor[i];
    show(heroColors[i], color > 0 && gemColors.has(color));
    if (gemColors.has(color)) setPicture(heroColors[i], gemColors[color]);
  }
  if (!btn_RegarderPubRejouer) co_return;
  btn_RegarderPubRejouer->interactable = false;
  Task<bool> probe = QWebManager::CheckInternet();
  bool internet = co_await probe;
  if (btn_RegarderPubRejouer) btn_RegarderPubRejouer->interactable = ready && internet;
}

Ptr<Data_Heros> UI_WinDefaiteContinuer::takeHeroInView() {
  if (!DiveZiz::IsInRange(ids, activeIndexHero) || !GameManager::SwapHeros(ids[activeIndexHero])) return nullptr;
  auto hero = data->heroActuelData;
  return hero && hero->IsAvailable() && !hero->mort ? hero : nullptr;
}

void UI_WinDefaiteContinuer::fightAgain(const Data_Heros& hero) {
  DiveZiz::Log("Hero {0} d'id= {1}", hero.textData->nameTitle, hero.id);
  GameManager::regenHerosEnCombat.add(hero.id);
  data->scoreCombat = 0;  // What the lost one earned is gone.
  LoadingManager::leave(ModeGameplay::Continent);
}

void UI_WinDefaiteContinuer::Btnfx_ReplayWithCharacter() {
  PayOnce turn;
  auto hero = turn ? takeHeroInView() : nullptr;
  if (!hero) return;
  if (!data->data_Energie->CanLunchCombat()) {
    btn_ReplayWithCharacter->interactable = false;
    return;
  }
  data->data_Energie->RemoveVodavaz();
  fightAgain(*hero);
}

void UI_WinDefaiteContinuer::RegarderPubRejouerHeroDifferent() {
  QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByPub_ChangerHerosClick, true);
  QAdsSystem_Manager::LookAds(eventType::defaiteSwitchHeroEvent, -1,
                              weak(this,
                                   [this] {
                                     QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByPub_ChangerHeros, true);
                                     if (auto hero = takeHeroInView()) fightAgain(*hero);
                                   }),
                              50);
}

void UI_WinDefaiteContinuer::Btnfx_Abandonner() { UI_WinPause::Btnfx_Abandonner(); }
