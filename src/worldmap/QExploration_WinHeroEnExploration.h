// A hero who is away: for how long, and what brings him home at once. Argument: the hero.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIModal.h"

struct Data_Heros;

class QExploration_WinHeroEnExploration final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(QExploration_WinHeroEnExploration, Component)

  Ref<Image> img_HeroExplo;
  Ref<Label> txt_heroName, txt_heroLevel, txt_hpHero, txt_tempsRestant, txt_apExiger;
  Ref<Button> btn_finirViteEtSeSoigner, btn_Close;

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args&) override { return false; }

  void onFrame() override;

 private:
  void FinirViteEtSeSoigner();
  void close();

  Ptr<Data_Heros> hero;
  int apPourFinirVite = 0;
};
