// The skills of the hero on show: a row of cards for each colour of his slots, his solo, the skills of his big gems,
// and what he carries in his four slots.
#pragma once

#include "core/QData_Enum_Puzzle.h"
#include "engine/ui/Parts.h"

class QHeroesManagement_SkillDetail_Widget;
class QHeroesManagement_SkillEquipable_Dual_Widget;
class QHeroesManagement_SkillEquipable_Widget;
class QHeroesManagement_SkillSlot_Widget;
struct Data_Heros;
struct Data_Skill;

class QHeroesManagement_SkillSelect_Widget final : public Component {
 public:
  DESCRIBED(QHeroesManagement_SkillSelect_Widget, Component)

  List<Ref<QHeroesManagement_SkillEquipable_Dual_Widget>> listDualSimpleSkill;  // by slot
  Ref<QHeroesManagement_SkillEquipable_Dual_Widget> listUltraSkill;
  Ref<QHeroesManagement_SkillDetail_Widget> _detailWidget;
  List<Ref<QHeroesManagement_SkillSlot_Widget>> list_CompSlotSkill;
  Ref<QHeroesManagement_SkillEquipable_Widget> _equipGem4_Widget, _equipGem5_Widget;
  List<Color> listSkillColor;  // green, blue, yellow, purple, red, white
  Ref<Object> carried;         // says which gems will carry a skill that was just equipped
  Ref<Label> carriedText;

  Ptr<Data_Heros> _heros;
  bool _InfoNotifPrefabExist = false;  // a banner is on the screen

  void InitDualSkill(const Ptr<Data_Heros>& hero);
  void RefreshGemSkillPanel(const Ptr<Data_Heros>& hero);
  void OnSkillEquipableClick(const Ptr<Data_Skill>& skill);
  // How a colour of gems looks here, or elsewhere where there is no such widget.
  Color GetGemColorFromEnum(QData_Enum::GemColor color) const;
  static Color colorOf(const Ref<QHeroesManagement_SkillSelect_Widget>& widget, int gemColor);
  void tellCarrier(const Data_Skill& skill);

  void onFrame() override;

 private:
  void refreshSlots();
  int told = 0;  // how many carriers were told: the last one clears the text
};
