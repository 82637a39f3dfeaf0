// One skill, over the list of them: what it does now, what its next level does, and the button that buys it.
#pragma once

#include "engine/ui/Parts.h"

class QHeroesManagement_SkillSelect_Widget;
class SkillKeys;
class SkillScene;
struct Data_Heros;
struct Data_Skill;

class QHeroesManagement_SkillDetail_Widget final : public Component {
 public:
  DESCRIBED(QHeroesManagement_SkillDetail_Widget, Component)

  Ref<Label> textTitle, Txt_Maxed, textLevel, textDescriptionActu, textDescriptionNext, txt_upgrade, txt_equipe;
  Ref<Label> txt_levelNext;
  Ref<Image> pasAssezVostra;  // while it is locked
  Ref<Label> txt_prixVostra;
  Ref<Button> btnClose, Btn_Upgrade, Btn_Equiper, Btn_UnEquip;
  Ref<Object> animHeroMenu;  // hidden while this shows
  Ref<Object> upradeAnimation, btnMax, next;
  Ref<Image> img_SkillInSlot, imgGem_SkillInSlot, frame, gemMark, Image_illustration_inGame;
  Ref<QHeroesManagement_SkillSelect_Widget> SkillSelect_Widget;
  Ref<SkillKeys> keys;
  Ref<SkillScene> scene;  // puts the level's illustration together, where none was drawn

  Ptr<Data_Skill> SkillData;
  Ptr<Data_Heros> heroData;

  void OpenWin(const Ptr<Data_Skill>& dataSkill, const Ptr<Data_Heros>& hero);
  void CloseWin();
  bool RefreshUI(const Ptr<Data_Skill>& dataSkill);
  void RefreshUIEquipState();
  void BtnFx_AddSkillExp(const Ptr<Data_Skill>& skillUp);
  void affiche_Illustration_Skill(const Ptr<Data_Skill>& dataSkill);

  void onCreated() override;
  void onFrame() override;

 private:
  Task<> WaitEndLevelUp();
  // Whether the hero's big gems carry it: then it can't be taken off.
  bool isOwn() const;
  bool canLearn() const;
  // Red while the player has less.
  void showPrice(const Data_Skill& skill);
  void equip(bool on);

  int shownAp = 0;
  float compteurBtnUpgrade = 0;
  bool btnUpgradePress = false;
};
