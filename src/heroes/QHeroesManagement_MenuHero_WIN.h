// The window of the heroes: whom to look at, his poster, his stats and his skills. Opens with a hero's id, and with 1
// on the skills. All may be looked at; the player's present hero changes only to one who is unlocked and at home.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class Animator;
class QCore_TabWidget;
class QHeroesManagement_HeroAffiche_Widget;
class QHeroesManagement_HeroSelection_Widget;
class QHeroesManagement_SkillSelect_Widget;
class QHeroesManagement_StatView_Widget;
struct Data_Heros;

class QHeroesManagement_MenuHero_WIN final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QHeroesManagement_MenuHero_WIN, Component)

  Ref<Label> txt_WindowTitle;
  Ref<QHeroesManagement_HeroAffiche_Widget> heroAffiche_Wiget;
  Ref<QHeroesManagement_HeroSelection_Widget> heroSelection_Widget;
  Ref<QHeroesManagement_StatView_Widget> StatView_Widget;
  Ref<QHeroesManagement_SkillSelect_Widget> SkillSelect_Widget;
  Ref<QCore_TabWidget> SelectionTab;
  Ptr<Data_Heros> tempHero;  // on show
  Ref<Animator> animwin;
  Ref<Button> Close, backBtn;
  Ref<Button> healBtn;     // for a wounded hero
  Ref<Button> recallBtn;   // for one who explores
  Ref<Label> waitingText;  // who he is, or what he waits for

  // What lessons point at.
  Ref<Object> tuto_statPanel, tuto_skillPanel, tuto_skillDetailsPanel;
  Ref<Object> tuto_selectHero_pan, tuto_stat_pan, tuto_burst_pan, tuto_skillZone_pan, tuto_skillUltraZone_pan,
      tuto_skillGemZone_pan, tuto_skillDetail_infosZone_pan, tuto_skillDetail_previewZone_pan,
      tuto_skillDetail_upgradeZone_pan;
  Ref<Button> tuto_skillTab_btn, tuto_life_btn, tuto_force_btn, tuto_defense_btn, tuto_attacks_btn, tuto_gem4_btn,
      tuto_gem5_btn;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args& parameters) override;
  bool RefreshWindow(const Args&) override { return true; }
  // The phone's back key closes the page of a skill first.
  bool AllowSystemNavigationBack() const override;

  void OpenWin(int idheroActu, int idTab);
  void CloseWin();
  void Selectionhero(int id);
  void OnTabSelected(int tabIndex);

  void onStart() override;
  void onFrame() override;

 private:
  void showHealth();
  void keepChoices();

  int shownHealth = 0;
  int tabIndex = 0;
  std::vector<int> choices;
  float untilSave = 0;
  bool checkIndex = false;
  bool mustRefreshContinent = false;  // the map looks anew which stages are too hard
};
