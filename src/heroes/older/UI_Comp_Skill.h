// A skill's card in the older windows: equips the skill, buys its next level, marks it once as new. A touch unfolds it.
#pragma once

#include "engine/ui/Parts.h"

class Animator;
struct Data_Skill;

class UI_Comp_Skill : public Component {
 public:
  DESCRIBED(UI_Comp_Skill, Component)

  Ref<Label> txt_SkillName, txt_SkillDescription, txt_prixAP, txt_EtoileVostra, txt_SkillLevel, txt_SkillDetail,
      txt_Activer, txt_nouveau;  // the price stands on the button that buys, the stars right on their panel
  Ref<Image> img_SkillImage, img_SkillColor;
  Ref<Animator> animator;
  Ref<Button> unfold, btn_Detail, button;
  Ref<Object> buttonMax, ultraEffet, go_Cardenas, go_nouveau;
  bool dropdown = false;
  int positionInList = -1;
  Ptr<Data_Skill> dataSkill;

  void SetupCompSkill(const Ptr<Data_Skill>& skill, int posInList);
  virtual void Refresh(const Ptr<Data_Skill>& skill);
  void OpenDetailSkill();
  void Unfold(bool on);

 protected:
  static bool asksToActivate(const Ptr<Data_Skill>& skill);
};

// The same card with a picture beside the prompt.
class QHeroesManagementI_Skill_Comp final : public UI_Comp_Skill {
 public:
  DESCRIBED(QHeroesManagementI_Skill_Comp, UI_Comp_Skill)
  Ref<Image> img_activer;
  void Refresh(const Ptr<Data_Skill>& skill) override;
};
