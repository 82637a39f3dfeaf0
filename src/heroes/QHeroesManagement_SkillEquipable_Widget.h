// A skill's card: touch it to read more and to buy levels; its button equips the skill.
#pragma once

#include "engine/Event.h"
#include "engine/ui/Parts.h"

class QHeroesManagement_SkillDetail_Widget;
class QHeroesManagement_SkillSelect_Widget;
struct Data_Heros;
struct Data_Skill;

class QHeroesManagement_SkillEquipable_Widget final : public Component {
 public:
  DESCRIBED(QHeroesManagement_SkillEquipable_Widget, Component)
  enum etatButton { enable, desable };

  Ref<Image> img_SkillImage, img_BgImage;
  Ref<Label> txt_SkillName, txt_SkillLevel;
  Ref<Button> btn_Detail;
  Ref<Image> btn_DetailIcone;
  Ref<Button> btnEquiper;  // its animator tells "Normal" from "Selected": equipped
  Ref<Object> panelVostra;
  Ref<Label> txt_EtoileVostraRequis;
  Ref<Object> go_Cardenas, obj_SkillAlreadyEquiped;
  Ref<Image> frame, gemMark;  // in the colour of the gems that charge it
  List<Picture> iconBtnDetails;
  // Those around it, where the template names none.
  Ref<QHeroesManagement_SkillDetail_Widget> _detailWidget;
  Ref<QHeroesManagement_SkillSelect_Widget> skillSelectWidget;

  Ptr<Data_Skill> dataSkill;
  Ptr<Data_Heros> heroData;
  Event<Ptr<Data_Skill>> OnClick;

  bool InitSkillWidget(const Ptr<Data_Skill>& skill, const Ptr<Data_Heros>& heros);
  void SetupCompSkill(const Ptr<Data_Skill>& skill);
  void Refresh(const Ptr<Data_Skill>& skill);
  void UpdateStatus(const Ptr<Data_Heros>& hero);
  Picture GetIconeButton(etatButton state) const;
  void OnSkillEquipableClick(const Ptr<Data_Skill>& skill, const Ptr<Data_Heros>& heros);

  void onEnabled() override { Refresh(dataSkill); }
  void onFrame() override { UpdateStatus(heroData); }

 private:
  Task<> WaitButtonAnim(bool equiped, Ptr<Data_Skill> skill, Ptr<Data_Heros> hero);
  void tellThatItIsEquipped();

  Ref<Component> _InfoNotifPrefab;  // the banner that this card opened last
  std::string btnEtatNormal = "Normal";
};
