#include "heroes/QHeroesManagement_SkillDetail_Widget.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Colors.h"
#include "core/GameManager_Levels.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/input/DoubleTap.h"
#include "heroes/HeroFrame.h"
#include "heroes/LevelPurchase.h"
#include "heroes/QHeroesManagement_HeroAffiche_Widget.h"
#include "heroes/QHeroesManagement_SkillSelect_Widget.h"
#include "heroes/SkillKeys.h"
#include "heroes/SkillScene.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QHeroesManagement_SkillDetail_Widget, textTitle, Txt_Maxed, textLevel, textDescriptionActu, textDescriptionNext,
       txt_upgrade, txt_equipe, txt_levelNext, pasAssezVostra, txt_prixVostra, btnClose, Btn_Upgrade, Btn_Equiper,
       Btn_UnEquip, animHeroMenu, upradeAnimation, btnMax, next, img_SkillInSlot, imgGem_SkillInSlot, frame, gemMark,
       Image_illustration_inGame, SkillSelect_Widget, keys, scene)

namespace {

std::string skillText(const Data_Skill& skill, int option) {
  return QTrad_Manager::GetTexte(skill.textData->KeyTradAttribut(option), 1);
}
int starsOfPlayer() { return GameManager::data ? GameManager::data->etoiles : 0; }

}  // namespace

void QHeroesManagement_SkillDetail_Widget::onCreated() {
  onClick(btnClose, [this] { CloseWin(); });
}

void QHeroesManagement_SkillDetail_Widget::OpenWin(const Ptr<Data_Skill>& skill, const Ptr<Data_Heros>& hero) {
  if (!skill) return;
  show(upradeAnimation, false);
  SkillData = skill;
  heroData = hero;
  if (!RefreshUI(skill)) return;
  show(animHeroMenu, false);
  object().active(true);
  setText(textTitle, skillText(*skill, 0));
  setPicture(img_SkillInSlot, skill->iconFace);
  setPicture(frame, HeroFrame::gemPicture("slot", skill->chargeGemColor));
  setPicture(gemMark, HeroFrame::gemPicture("mark", skill->chargeGemColor));
  show(gemMark, skill->chargeGemColor > 0);
  affiche_Illustration_Skill(skill);
  if (imgGem_SkillInSlot) {
    imgGem_SkillInSlot->color =
        GameManager::GetGemColorFromEnum(static_cast<QData_Enum::GemColor>(skill->chargeGemColor));
    imgGem_SkillInSlot->color.a = 0.7f;
  }
  auto allowed = [](const Ref<Button>& button, Action action) {
    onClick(button, [button, action] {
      if (QStoryboarding_RoleRealisateur::Allows(button)) action();
    });
  };
  allowed(Btn_Upgrade, [this] { BtnFx_AddSkillExp(SkillData); });
  allowed(Btn_Equiper, [this] { equip(true); });
  allowed(Btn_UnEquip, [this] { equip(false); });
  onClick(btnClose, [this] { CloseWin(); });
  // The price may lie where the key was that opens this: three slow taps there buy nothing.
  if (Btn_Upgrade) DoubleTap::waitsForCalm(Btn_Upgrade->object());
}

bool QHeroesManagement_SkillDetail_Widget::canLearn() const { return !heroData || heroData->IsAvailable(); }

bool QHeroesManagement_SkillDetail_Widget::RefreshUI(const Ptr<Data_Skill>& skill) {
  if (!skill) return false;
  int stars = starsOfPlayer(), level = skill->level;
  affiche_Illustration_Skill(skill);
  bool open = skill->isUnlock || skill->prixVostra < stars;
  bool more = skill->CanGrow();
  show(Btn_Upgrade, open && more && canLearn());
  show(btnMax, open && !more);
  setText(Txt_Maxed, vocab(more ? "UI_SkillDetail_Widget_1" : "UI_SkillDetail_Widget_2"));
  show(Txt_Maxed, open);
  show(pasAssezVostra, !open);
  show(txt_upgrade, !open || !canLearn());
  setText(txt_upgrade, open && heroData ? HeroFrame::notice(*heroData) : vocab("UI_BlockChoosePerso_0"));
  setText(txt_prixVostra, filled("{0}/{1}", stars, skill->prixVostra));

  // One that never grows stands at its last level at once, as its keys do.
  int shown = open && !more ? GameManager::levelCapSkill : level;
  setText(textLevel, vocab("generalcontent_4") + std::to_string(shown));
  setText(txt_levelNext, vocab("generalcontent_4") + std::to_string(level + 1));
  int texts = GameManager::levelCapSkill;
  if (level >= 0 && level <= texts) setText(textDescriptionActu, skillText(*skill, level + 1));
  setText(textDescriptionNext, level < texts ? skillText(*skill, level + 2) : "");
  show(next, open && more);
  showPrice(*skill);
  if (keys) keys->show(*skill, open);
  RefreshUIEquipState();
  return true;
}

void QHeroesManagement_SkillDetail_Widget::showPrice(const Data_Skill& skill) {
  shownAp = GameManager::GetFullAp();
  if (skill.CanGrow()) setText(Btn_Upgrade, GameManager::SpokenPrice(skill.expNext[skill.level]));
}

bool QHeroesManagement_SkillDetail_Widget::isOwn() const {
  return SkillData && heroData && (SkillData->id == heroData->SkillGem4ID || SkillData->id == heroData->SkillGem5ID);
}

void QHeroesManagement_SkillDetail_Widget::RefreshUIEquipState() {
  if (!SkillData || !heroData) return;
  bool equipped = heroData->IsSkillEquiped(SkillData->id), on = equipped || isOwn();
  setText(Btn_Equiper, vocab("Heroes_equip"));
  setText(Btn_UnEquip, vocab("Heroes_unequip"));
  setText(txt_equipe, vocab(on ? "UI_SkillDetail_Widget_5" : "UI_SkillDetail_Widget_6"));
  if (txt_equipe) txt_equipe->color = ::colorOf(on ? "#C9F58A" : "#FF9D8A");
  show(txt_equipe, SkillData->isUnlock);
  bool free = !isOwn() && canLearn() && SkillData->isUnlock;
  show(Btn_Equiper, free && !equipped);
  show(Btn_UnEquip, free && equipped);
}

void QHeroesManagement_SkillDetail_Widget::equip(bool on) {
  if (!heroData || !SkillData || !canLearn()) return;
  if (on && heroData->EquipSkill(SkillData, false) && SkillSelect_Widget) SkillSelect_Widget->tellCarrier(*SkillData);
  if (!on) heroData->UnEquipedSkill(SkillData);
  RefreshUIEquipState();
}

void QHeroesManagement_SkillDetail_Widget::BtnFx_AddSkillExp(const Ptr<Data_Skill>& skill) {
  if (!skill || !heroData || !GameManager::data) return;
  if (skill->CanGrow()) {
    if (!LevelPurchase::buySkill(heroData, *skill)) return;
    compteurBtnUpgrade = 0.3f;
    btnUpgradePress = true;
    RefreshUI(skill);
    LevelPurchase::priceJumps(Btn_Upgrade);
    if (keys) keys->ringKey(skill->level);
    if (auto& poster = QHeroesManagement_HeroAffiche_Widget::Instance()) HeroFrame::levelUp(poster->illustration);
    if (scene) scene->cheer();
  }
  if (skill->isUnlock && starsOfPlayer() >= skill->prixVostra) return;
  for (auto& button : {Btn_Equiper, Btn_UnEquip, Btn_Upgrade}) show(button, false);
  compteurBtnUpgrade = 0;
  btnUpgradePress = false;
}

void QHeroesManagement_SkillDetail_Widget::affiche_Illustration_Skill(const Ptr<Data_Skill>& skill) {
  if (!skill || skill->level < 0) return;
  if (scene) scene->show(*skill, heroData);
  const Picture* drawn[] = {&skill->imageDetailsNiv2, &skill->imageDetailsNiv3, &skill->imageDetailsNiv4,
                            &skill->imageDetailsNiv5};
  bool later = skill->level >= 2 && skill->level <= 5;
  const Picture& picture = later ? *drawn[skill->level - 2] : skill->imageDetailsNiv1;
  if (picture) setPicture(Image_illustration_inGame, picture);
}

void QHeroesManagement_SkillDetail_Widget::onFrame() {
  if (SkillData && shownAp != GameManager::GetFullAp()) showPrice(*SkillData);
  if (!btnUpgradePress) return;
  compteurBtnUpgrade -= theClock().realDelta();
  if (compteurBtnUpgrade > 0) return;
  btnUpgradePress = false;
  WaitEndLevelUp();
}

Task<> QHeroesManagement_SkillDetail_Widget::WaitEndLevelUp() {
  DiveZiz::Log("[skill] upgrade la skill555555555555");
  show(upradeAnimation, false);
  show(upradeAnimation, true);
  co_await realSeconds(1);
  show(upradeAnimation, false);
}

void QHeroesManagement_SkillDetail_Widget::CloseWin() {
  show(animHeroMenu, true);
  if (SkillData) RefreshUI(SkillData);
  if (SkillSelect_Widget) SkillSelect_Widget->InitDualSkill(heroData);
  compteurBtnUpgrade = 0;
  object().active(false);
}
