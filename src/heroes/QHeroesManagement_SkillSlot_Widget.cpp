#include "heroes/QHeroesManagement_SkillSlot_Widget.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "engine/anim/Animator.h"
#include "heroes/HeroFrame.h"
#include "heroes/QHeroesManagement_SkillSelect_Widget.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QHeroesManagement_SkillSlot_Widget, img_SkillInSlot, imgColor_SkillInSlot, frame, mark, indexSlot, btnDesequiper,
       animatorSlot, emptyIndicator, skillSelectWidget)

void QHeroesManagement_SkillSlot_Widget::InitSlotskill(const Ptr<Data_Heros>& hero) {
  if (!hero) return;
  UpdateSlot(hero);
  if (!hero->skillEquipe.has(indexSlot)) return;
  skillCurrent = hero->skillEquipe[indexSlot];
  _heroCurrent = hero->id;
  onClick(btnDesequiper, [this] {
    if (!QStoryboarding_RoleRealisateur::Allows(btnDesequiper)) return;
    DiveZiz::Log("[skill]je veux desequiper la skill");
    WaitButtonAnim();
  });
}

void QHeroesManagement_SkillSlot_Widget::UpdateSlot(const Ptr<Data_Heros>& hero) {
  if (!hero || hero->skillEquipe == nullptr) return;
  _heroCurrent = hero->id;
  bool exists = hero->skillEquipe.has(indexSlot);
  auto skill = exists ? hero->skillEquipe[indexSlot] : nullptr;
  int id = skill ? skill->id : -1;
  show(emptyIndicator, id <= 0);
  if (id != _currentSkillID && exists) RefreshSlot(skill);
  _currentSkillID = id;
  if (indexSlot >= 0 && indexSlot < static_cast<int>(hero->skillSlotColor.size())) {
    int color = hero->skillSlotColor[indexSlot];
    if (imgColor_SkillInSlot)
      imgColor_SkillInSlot->color = QHeroesManagement_SkillSelect_Widget::colorOf(skillSelectWidget, color);
    dress(color);
  }
}

void QHeroesManagement_SkillSlot_Widget::RefreshSlot(const Ptr<Data_Skill>& skill) {
  if (!skill) return show(img_SkillInSlot, false);
  if (skill->IsUltra() && imgColor_SkillInSlot) imgColor_SkillInSlot->color = {0, 0, 0, 1};
  if (img_SkillInSlot && skill->iconFace) {
    show(imgColor_SkillInSlot, false);  // its animation begins anew
    show(imgColor_SkillInSlot, true);
    img_SkillInSlot->picture = skill->iconFace;
    show(img_SkillInSlot, true);
  } else {
    show(img_SkillInSlot, false);
  }
  if (animatorSlot && (_currentSkillID == -1 || _currentSkillID == 0)) animatorSlot->play("SkillSlot_On", 0);
}

Task<> QHeroesManagement_SkillSlot_Widget::WaitAnimOff() {
  if (!animatorSlot) co_return;
  animatorSlot->play("SkillSlot_Off");
  co_await realSeconds(1);
  animatorSlot->trigger("Idle");
}

Task<> QHeroesManagement_SkillSlot_Widget::WaitButtonAnim() {
  auto& data = GameManager::data;
  if (!data || data->heroesData == nullptr) co_return;
  auto* hero = data->heroesData.find([&](auto& one) { return one && one->id == _heroCurrent; });
  if (!hero || !(*hero)->IsAvailable()) co_return;
  // An empty place takes a skill of its colour again, first of all the one that a slip took off.
  auto fits = [&](auto& skill) { return (*hero)->SkillCanBeEquiped(skill, indexSlot); };
  if ((*hero)->UnEquipedSkill(skillCurrent)) {
    takenOff = skillCurrent;
  } else {
    auto* own = (*hero)->skillEvo.find([&](auto& skill) { return skill == takenOff && fits(skill); });
    if (!own) own = (*hero)->skillEvo.find(fits);
    if (own) (*hero)->EquipSkill(*own, false);
  }
  if (skillSelectWidget) show(skillSelectWidget->carried, false);
  UpdateSlot(*hero);
  skillCurrent = (*hero)->skillEquipe[indexSlot];
  co_await realSeconds(0.2f);
}

void QHeroesManagement_SkillSlot_Widget::dress(int gemColor) {
  if (gemColor == dressed) return;
  dressed = gemColor;
  setPicture(frame, HeroFrame::gemPicture("slot", gemColor));
  setPicture(mark, HeroFrame::gemPicture("mark", gemColor));
}
