// Says how many stars a locked hero waits for. Opens with the hero.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIModal.h"

struct Data_Heros;

class UI_WinHeroBloquer final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(UI_WinHeroBloquer, Component)

  Ref<Label> txt_nomHero, txt_levelHero, txt_messageHero1, txt_messageHero2, txt_vostrasRequis;
  Ref<Image> img_hero, img_cardenas;
  Ref<Button> btn_ouvrirBoutique, btn_voirpouvoir, btn_close;
  inline static Ptr<Data_Heros> hero;

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args& parameters) override { return OpenModal(parameters); }

 private:
  void VoirPouvoir();
  void OuvrirLaBoutique();
};
