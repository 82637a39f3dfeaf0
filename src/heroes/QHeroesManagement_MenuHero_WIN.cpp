#include "heroes/QHeroesManagement_MenuHero_WIN.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/anim/Animator.h"
#include "engine/input/DoubleTap.h"
#include "heroes/HeroFrame.h"
#include "heroes/QHeroesManagement_HeroAffiche_Widget.h"
#include "heroes/QHeroesManagement_HeroPrefabsComp.h"
#include "heroes/QHeroesManagement_HeroSelection_Widget.h"
#include "heroes/QHeroesManagement_SkillDetail_Widget.h"
#include "heroes/QHeroesManagement_SkillSelect_Widget.h"
#include "heroes/QHeroesManagement_StatView_Widget.h"
#include "heroes/UI_WinSoinHero.h"
#include "services/QAdsSystem_Manager.h"
#include "shell/QCore_TabWidget.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"
#include "worldmap/QExploration_WinHeroEnExploration.h"
#include "worldmap/UI_WinContinent.h"

FIELDS(QHeroesManagement_MenuHero_WIN, txt_WindowTitle, heroAffiche_Wiget, heroSelection_Widget, StatView_Widget,
       SkillSelect_Widget, SelectionTab, (animwin, optional), Close, (backBtn, optional), healBtn, recallBtn,
       waitingText, tuto_statPanel, tuto_skillPanel, tuto_skillDetailsPanel, tuto_selectHero_pan, tuto_stat_pan,
       tuto_burst_pan, tuto_skillZone_pan, tuto_skillUltraZone_pan, tuto_skillGemZone_pan,
       tuto_skillDetail_infosZone_pan, tuto_skillDetail_previewZone_pan, tuto_skillDetail_upgradeZone_pan,
       (tuto_skillTab_btn, optional), tuto_life_btn, tuto_force_btn, tuto_defense_btn, tuto_attacks_btn, tuto_gem4_btn,
       tuto_gem5_btn)

bool QHeroesManagement_MenuHero_WIN::OpenWindow(const Args& parameters) {
  if (parameters.empty() || !parameters[0].is<int>()) return false;
  if (parameters.size() > 1 && !parameters[1].is<int>()) return false;
  OpenWin(arg<int>(parameters, 0), parameters.size() > 1 ? arg<int>(parameters, 1) : 0);
  // A price lies where the map's key was: three slow taps there buy nothing.
  DoubleTap::waitsForCalm(object());
  return true;
}

bool QHeroesManagement_MenuHero_WIN::CloseWindow(const Args&) {
  CloseWin();
  return true;
}

bool QHeroesManagement_MenuHero_WIN::AllowSystemNavigationBack() const {
  auto page = SkillSelect_Widget ? SkillSelect_Widget->_detailWidget : nullptr;
  if (!page || !page->object().active()) return true;
  page->CloseWin();
  return false;
}

void QHeroesManagement_MenuHero_WIN::OpenWin(int idheroActu, int idTab) {
  if (idheroActu < 0) return;
  tabIndex = idTab;
  if (heroSelection_Widget) {
    heroSelection_Widget->OnHeroSelect.clear();
    heroSelection_Widget->OnHeroSelect.add([this](int id) { Selectionhero(id); });
  }
  DiveZiz::Log("upgrade heros {0}", idTab);
  if (SelectionTab) {
    SelectionTab->selected.clear();
    SelectionTab->selected.add([this](int tab) { OnTabSelected(tab); });
  }
}

void QHeroesManagement_MenuHero_WIN::onStart() {
  if (!animwin) animwin = object().get<Animator>();
  onClick(Close, [] { QCore_UIManager::NavigationBack(); });
  onClick(backBtn, [] { QCore_UIManager::NavigationBack(); });
  onClick(healBtn, [this] {
    if (QStoryboarding_RoleRealisateur::Allows(healBtn)) QCore_UIManager::OpenModal<UI_WinSoinHero>({tempHero});
  });
  onClick(recallBtn, [this] {
    if (QStoryboarding_RoleRealisateur::Allows(recallBtn))
      QCore_UIManager::OpenModal<QExploration_WinHeroEnExploration>({tempHero});
  });
  if (StatView_Widget)
    StatView_Widget->OnStatUpgraded.add([this](QData_Enum::SlotStats) { mustRefreshContinent = true; });
}

void QHeroesManagement_MenuHero_WIN::onFrame() {
  keepChoices();
  // He gets better while the player looks, or at once for AP.
  if (tempHero && tempHero->statsval[+QData_Enum::StatsValName::HP] != shownHealth) {
    bool wakesUp = shownHealth <= 0;
    showHealth();
    auto* poster = heroAffiche_Wiget && heroAffiche_Wiget->illustration
                       ? heroAffiche_Wiget->illustration->get<QHeroesManagement_HeroPrefabsComp>()
                       : nullptr;
    if (poster && wakesUp) poster->Asleep(!tempHero->isUnlock || tempHero->IsAsleep());
  }
  if (!SelectionTab) return;
  if (!tuto_skillTab_btn) tuto_skillTab_btn = SelectionTab->GetButton(1);
  // Who has fallen asleep gets up for his next fight by himself: nobody pays for that.
  show(healBtn, tempHero && tempHero->IsAvailable() && !tempHero->IsAsleep() && tempHero->GetHealDuration() > 60);
  if (tabIndex > 0 && !checkIndex) {
    SelectionTab->SelectTab(tabIndex);
    checkIndex = true;
  }
}

// Who plays next, and with which skills. Several taps in a row are one save.
void QHeroesManagement_MenuHero_WIN::keepChoices() {
  std::vector<int> now{GameManager::data->heroActuelID};
  for (auto& hero : GameManager::data->heroesData)
    if (hero)
      for (auto& skill : hero->skillEquipe) now.push_back(skill ? skill->id : -1);
  constexpr float pause = 1;
  if (auto before = std::exchange(choices, now); before != now)
    untilSave = before.empty() ? 0 : pause;
  else if (untilSave > 0 && (untilSave -= theClock().realDelta()) <= 0)
    GameManager::SavePartie();
}

void QHeroesManagement_MenuHero_WIN::Selectionhero(int id) {
  auto& data = GameManager::data;
  auto* hero = data->heroesData.find([&](auto& one) { return one && one->id == id; });
  if (!hero) return;
  if ((*hero)->IsAvailable()) GameManager::SwapHeros(id);
  tempHero = *hero;
  if (StatView_Widget) StatView_Widget->AfficheStatHero(tempHero);
  if (heroAffiche_Wiget) heroAffiche_Wiget->AfficheHeroSelect(data->heroesData, id);
  if (SkillSelect_Widget) SkillSelect_Widget->InitDualSkill(tempHero);
  show(recallBtn, tempHero->State() == QData_Enum::EtatDuHero::Exploration);
  showHealth();
  DiveZiz::Log("menu");
}

void QHeroesManagement_MenuHero_WIN::showHealth() {
  shownHealth = tempHero->statsval[+QData_Enum::StatsValName::HP];
  std::string notice = HeroFrame::notice(*tempHero);
  setText(waitingText, notice.empty() ? HeroFrame::who(*tempHero) : notice);
  if (waitingText) waitingText->color = ::colorOf(notice.empty() ? "#FFE3A0" : "#FFB8A8");
  if (StatView_Widget) StatView_Widget->showHealth();
}

void QHeroesManagement_MenuHero_WIN::OnTabSelected(int tabIndex) {
  if (tabIndex != 0 && tabIndex != 1) return;
  bool skills = tabIndex == 1;
  setText(txt_WindowTitle, Data_GameVocab::GetTexte(skills ? "UI_SkillDetail_Widget_3" : "UI_SkillDetail_Widget_4"));
  show(SkillSelect_Widget, skills);
  show(StatView_Widget, !skills);
}

void QHeroesManagement_MenuHero_WIN::CloseWin() {
  if (animwin) animwin->trigger("Close");
  if (auto& map = UI_WinContinent::Instance(); map && mustRefreshContinent) map->EvaluateKnobsMaskState(true);
  mustRefreshContinent = false;
  GameManager::SavePartie();
  QAdsSystem_Manager::CancelAdsLoading();
}
