// One skill of the older hero sheet, with the button that buys its next level.
#pragma once

#include "engine/ui/Parts.h"

struct Data_Skill;

class UI_WinDetailSkill final : public Component {
 public:
  DESCRIBED(UI_WinDetailSkill, Component)

  Ref<Label> textTitle, textLevel, textDescription, txt_titlelevelDesciption, txt_levelDesciption, txt_faireEvoluer,
      txt_Vostra;
  Ref<Image> imgIcon;
  Ref<Button> btnClose, btnUpgrade;
  Ref<Object> animHeroMenu, btnMax;
  int cmptClick = 0;  // presses without enough AP since the last message

  void OpenWin(const Ptr<Data_Skill>& dataSkill, const Ref<Object>& anim, bool unlock);
  void RefreshSkillonHud(const Ptr<Data_Skill>& skillAff);
  void BtnFx_AddSkillExp(const Ptr<Data_Skill>& skillUp, bool fromOutside, const Ref<Button>& effectPosition);
  void CloseWin();

  void onCreated() override;
};
