// The older window in which the present hero's four slots are filled from a list of his skills.
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/ui/Parts.h"

class UI_Comp_Skill;
class UI_Comp_Slot_Skill;
struct Data_Skill;

class UI_WinChangeSkillHero final : public QMonoSingleton<UI_WinChangeSkillHero> {
 public:
  DESCRIBED(UI_WinChangeSkillHero, Component)

  Ref<Label> txt_title;
  List<Ref<UI_Comp_Slot_Skill>> list_CompSlotSkill;
  List<Ref<UI_Comp_Skill>> list_CompSkill;
  Ref<Button> btn_Valider, btn_Close;
  int cmptClick = 0;  // taps on locked skills since the last message

  void OpenUi();
  void RefreshSkillSlot();
  void RefreshSkillListItem();
  void CloseUI(bool withMenuPerso);
  void EquipeSkill(const Ptr<Data_Skill>& skill);
  static bool isSkillEquipped(const Ptr<Data_Skill>& skill);
  // Whether a slot of its colour is still free: nothing has to come off for it.
  static bool CanEquipedInSlot(const Ptr<Data_Skill>& skill);
  // Folds all cards but this one.
  void RefreshSkillListAnim(int currentCompDown);

  void onStart() override;
};
