// Two buttons that switch between a hero's stats and his skills, where there is no room for tabs.
// Template heroes/stats-or-skills.
#pragma once

#include "engine/ui/Parts.h"

class QHeroesManagement_StateSkill_Widget final : public Component {
 public:
  DESCRIBED(QHeroesManagement_StateSkill_Widget, Component)

  Ref<Button> Btn_stats, Btn_skill;
  Ref<Image> img_select, img_deselect;
  Ref<Object> HudSkill, HudStat;
  Ref<Label> Txt_honglette;

  void affficheHusStats();
  void afficheHudSkill();

  void onStart() override;

 private:
  void choose(bool stats, const char* title);
};
