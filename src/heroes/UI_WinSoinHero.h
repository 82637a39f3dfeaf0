// A wounded hero gets better by himself, or at once for AP. Opens with the hero; the older hero sheet names itself,
// too.
#pragma once

#include "engine/ui/Parts.h"
#include "engine/ui/Slider.h"
#include "shell/ICoreBaseUIModal.h"

class Animator;
class UI_WinMenuHeros;
struct Data_Heros;

class UI_WinSoinHero final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(UI_WinSoinHero, Component)

  Ref<Button> btn_Close, btn_soinPub, btn_soinAp;
  Ref<Label> txt_pubRemaining;  // Adverts that heal this hero today.
  List<Ref<Button>> btn_Annuler;
  Ref<Image> img_HeroIconFace, img_HeroFinSoin;  // the second one once he is well
  Ref<Object> panelHealing, panelHealFinnished;
  List<Ref<Slider>> slider_HpSlider;
  List<Ref<Label>> txt_hpValues, txt_title;
  Ref<Label> txt_timeRemaining, txt_titleTimeRemaining, txt_titleAutoHeal, txt_titleSpeedHeal, txt_fullyHealled;
  Ref<Animator> anim_HealAnim;
  Ptr<Data_Heros> currentHero;
  Ref<UI_WinMenuHeros> menuHero;

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override;
  bool RefreshModal(const Args& parameters) override { return OpenModal(parameters); }

  void onFrame() override;

 private:
  void refresh();
  void healForAp();
  static void heal(const Ptr<Data_Heros>& hero, const Ref<UI_WinMenuHeros>& menu);
  void healByAdvert();
};
