// A hero who is away: for how long, and what brings him home at once. Argument: the hero. One on an older mission has
// to be waited for.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIModal.h"

struct Data_Heros;

class QExploration_WinHeroEnExploration final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(QExploration_WinHeroEnExploration, Component)

  Ref<Image> img_HeroExplo;
  Ref<Label> txt_heroName, txt_heroLevel, txt_hpHero, txt_tempsRestant, txt_apExiger;
  Ref<Button> btn_finirViteEtSeSoigner, btn_Pub, btn_rappeler, btn_Close;
  Ref<Label> txt_btnPubPossible;  // Adverts that bring him home today.
  Ref<Object> ways;               // All that brings him home at once.

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args&) override { return false; }

  void onFrame() override;

 private:
  void FinirViteEtSeSoigner();
  void RegarderPub();
  void RefreshBtnPub();
  void Rappeler();
  // Tells whether he found anything. Else he is home as he was.
  static bool callHome(const Ptr<Data_Heros>& hero);
  void close();
  // Seconds until he is back; none when he is.
  std::optional<float> awayFor() const;

  Ptr<Data_Heros> hero;
  int apPourFinirVite = 0;
};
