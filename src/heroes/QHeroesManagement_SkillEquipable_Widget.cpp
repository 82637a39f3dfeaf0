#include "heroes/QHeroesManagement_SkillEquipable_Widget.h"

#include "core/DiveZiz_Thread.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/GameManager_Levels.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_JournalStat.h"
#include "engine/anim/Animator.h"
#include "heroes/HeroFrame.h"
#include "heroes/QHeroesManagement_SkillDetail_Widget.h"
#include "heroes/QHeroesManagement_SkillSelect_Widget.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QHeroesManagement_SkillEquipable_Widget, img_SkillImage, img_BgImage, txt_SkillName, txt_SkillLevel, btn_Detail,
       btn_DetailIcone, btnEquiper, panelVostra, txt_EtoileVostraRequis, go_Cardenas, obj_SkillAlreadyEquiped, frame,
       gemMark, iconBtnDetails, _detailWidget, skillSelectWidget)

bool QHeroesManagement_SkillEquipable_Widget::InitSkillWidget(const Ptr<Data_Skill>& skill,
                                                              const Ptr<Data_Heros>& heros) {
  heroData = heros;
  if (skill) {
    dataSkill = skill;
    object().active(false);
    UpdateStatus(heros);
    SetupCompSkill(skill);
  }
  object().active(skill != nullptr);
  return skill != nullptr;
}

void QHeroesManagement_SkillEquipable_Widget::SetupCompSkill(const Ptr<Data_Skill>& skill) {
  if (!skill) return object().active(false);
  dataSkill = skill;
  if (!skillSelectWidget) skillSelectWidget = object().inParents<QHeroesManagement_SkillSelect_Widget>();
  if (!_detailWidget && skillSelectWidget) _detailWidget = skillSelectWidget->_detailWidget;
  auto hero = heroData;
  onClick(btn_Detail, [this, skill, hero] {
    if (!QStoryboarding_RoleRealisateur::Allows(btn_Detail)) return;
    OnClick(dataSkill);
    OnSkillEquipableClick(skill, hero);
    Refresh(skill);
  });
  onClick(btnEquiper, [this, skill, hero] {
    if (!QStoryboarding_RoleRealisateur::Allows(btnEquiper)) return;
    WaitButtonAnim(true, skill, hero);
    Refresh(skill);
  });
  Refresh(skill);
}

void QHeroesManagement_SkillEquipable_Widget::Refresh(const Ptr<Data_Skill>& skill) {
  if (!skill) return;
  auto& data = GameManager::data;
  if (data && !skill->isUnlock && data->etoiles >= skill->prixVostra) skill->isUnlock = true;
  if (data && data->journalStat && skill->isUnlock) Extensions::AddUnique(data->journalStat->skillsUnlock, skill->id);

  bool open = skill->isUnlock;
  if (img_BgImage)
    img_BgImage->color = QHeroesManagement_SkillSelect_Widget::colorOf(skillSelectWidget, skill->chargeGemColor);
  setPicture(img_SkillImage, skill->iconFace);
  show(img_SkillImage, static_cast<bool>(skill->iconFace));
  setText(txt_SkillName, QTrad_Manager::GetTexte(skill->textData->KeyTradAttribut(0), 1));
  show(go_Cardenas, !open);
  if (txt_SkillLevel) {
    bool most = !skill->CanGrow();
    setText(txt_SkillLevel, most ? "MAX" : Data_GameVocab::GetTexte("generalcontent_4") + std::to_string(skill->level));
    txt_SkillLevel->color = most ? Color{1, 1, 1} : Color{1, 0.7398819f, 0.2971698f};
    txt_SkillLevel->gradient = most;
    show(txt_SkillLevel, open);
  }
  show(panelVostra, !open);
  setText(txt_EtoileVostraRequis, std::to_string(skill->prixVostra));
  setPicture(btn_DetailIcone, GetIconeButton(open ? enable : desable));
  setPicture(gemMark, HeroFrame::gemPicture("mark", skill->chargeGemColor));
  show(gemMark, skill->chargeGemColor > 0);
  setPicture(frame, HeroFrame::gemPicture("slot", skill->chargeGemColor));
  if (heroData) UpdateStatus(heroData);
}

void QHeroesManagement_SkillEquipable_Widget::UpdateStatus(const Ptr<Data_Heros>& hero) {
  if (!hero || !dataSkill || !btnEquiper) return;
  int id = dataSkill->id;
  bool equipped = hero->IsSkillEquiped(id), own = id != hero->SkillGem4ID && id != hero->SkillGem5ID;
  show(obj_SkillAlreadyEquiped, equipped);
  // Only who is here can put a skill on.
  show(btnEquiper, own && dataSkill->isUnlock && (equipped || hero->IsAvailable()));
  if (!equipped && !dataSkill->isUnlock) return;
  btnEquiper->normalTrigger = equipped ? btnEquiper->selectedTrigger : btnEtatNormal;
  const char* state = equipped ? "Selected" : "Normal";
  if (auto* animator = btnEquiper->object().get<Animator>(); animator && !animator->isIn(state)) animator->play(state);
}

Picture QHeroesManagement_SkillEquipable_Widget::GetIconeButton(etatButton state) const {
  return iconBtnDetails.has(state) ? iconBtnDetails[state] : Picture();
}

void QHeroesManagement_SkillEquipable_Widget::OnSkillEquipableClick(const Ptr<Data_Skill>& skill,
                                                                    const Ptr<Data_Heros>& heros) {
  if (!skill) return;
  DiveZiz::RunOnTheMainThreadAsync([panel = _detailWidget, skill, heros] {
    if (panel) panel->OpenWin(skill, heros);
  });
}

Task<> QHeroesManagement_SkillEquipable_Widget::WaitButtonAnim(bool equiped, Ptr<Data_Skill> skill,
                                                               Ptr<Data_Heros> hero) {
  if (!hero || !hero->IsAvailable()) co_return;
  bool before = hero->IsSkillEquiped(skill->id);
  if (before) tellThatItIsEquipped();
  if (equiped && hero->EquipSkill(skill, false) && !before && skillSelectWidget) skillSelectWidget->tellCarrier(*skill);
  co_await realSeconds(0.2f);
}

void QHeroesManagement_SkillEquipable_Widget::tellThatItIsEquipped() {
  if (_InfoNotifPrefab || !skillSelectWidget || skillSelectWidget->_InfoNotifPrefabExist) return;
  bool opened = QCore_UIManager::OpenModal<QNotification_ModalWin>({QData_Enum::TypeIconNotif::Infos,
                                                                    Data_GameVocab::GetTexte("MenuPerso_11"), nullptr,
                                                                    nullptr, nullptr, nullptr, true});
  if (opened) _InfoNotifPrefab = QCore_UIManager::GetOpenedModalOfType("QNotification_ModalWin");
}
