// A new hero wakes up and joins. Opens with the hero.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIModal.h"

struct Data_Heros;

class UI_WinHeroDebloquer final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(UI_WinHeroDebloquer, Component)

  Ref<Label> txt_heroName, txt_message;
  Ref<Button> btn_voirpouvoir, btn_ok, btn_close;
  Ref<Object> animHero;  // his figure stands in it
  Ptr<Data_Heros> dataHero;

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args& parameters) override { return OpenModal(parameters); }

  void onStart() override;

 private:
  void VoirPouvoir();
  Ref<Object> figure;
};
