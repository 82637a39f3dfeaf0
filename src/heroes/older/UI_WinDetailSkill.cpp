#include "heroes/older/UI_WinDetailSkill.h"

#include "core/DiveZiz.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "heroes/LevelPurchase.h"
#include "heroes/older/UI_WinChangeSkillHero.h"
#include "heroes/older/UI_WinMenuHeros.h"

FIELDS(UI_WinDetailSkill, textTitle, textLevel, textDescription, txt_titlelevelDesciption, txt_levelDesciption,
       txt_faireEvoluer, txt_Vostra, imgIcon, btnClose, btnUpgrade, animHeroMenu, btnMax)

namespace {

std::string textOf(const Data_Skill& skill, int option) {
  return QTrad_Manager::GetTexte(skill.textData->KeyTradAttribut(option), 1);
}

}  // namespace

void UI_WinDetailSkill::onCreated() {
  onClick(btnClose, [this] { CloseWin(); });
}

void UI_WinDetailSkill::OpenWin(const Ptr<Data_Skill>& skill, const Ref<Object>& anim, bool) {
  if (!skill) return;
  if (anim) {
    animHeroMenu = anim;
    anim->active(false);
  }
  object().active(true);
  setText(txt_faireEvoluer, Data_GameVocab::GetTexte("UI_WinSkillInfo_1"));
  setPicture(imgIcon, skill->iconFace);
  onClick(btnUpgrade, [this, skill] { BtnFx_AddSkillExp(skill, false, btnUpgrade); });
  RefreshSkillonHud(skill);
}

void UI_WinDetailSkill::RefreshSkillonHud(const Ptr<Data_Skill>& skill) {
  if (!skill) return;
  show(txt_faireEvoluer, skill->isUnlock);
  show(txt_Vostra, !skill->isUnlock);
  setText(textTitle, textOf(*skill, 0));
  setText(textLevel, Data_GameVocab::GetTexte("generalcontent_4") + std::to_string(skill->level));
  setText(textDescription, textOf(*skill, skill->level + 1));  // What it does by now.
  setText(txt_titlelevelDesciption, Data_GameVocab::GetTexte("UI_WinSkillInfo_0"));
  bool more = skill->CanGrow();
  setText(txt_levelDesciption, more ? textOf(*skill, skill->level + 2) : Data_GameVocab::GetTexte("UI_WinSkillInfo_3"));
  show(btnUpgrade, more);
  show(btnMax, !more);
  if (auto& sheet = UI_WinMenuHeros::Instance(); sheet && more) sheet->price(btnUpgrade, skill->expNext[skill->level]);
}

void UI_WinDetailSkill::BtnFx_AddSkillExp(const Ptr<Data_Skill>& skill, bool fromOutside, const Ref<Button>& at) {
  auto hero = GameManager::data ? GameManager::data->heroActuelData : nullptr;
  if (!hero || !skill || skill->id == -1 || !skill->CanGrow()) return;
  // The first presses without enough AP are passed over.
  if (GameManager::GetFullAp() < skill->expNext[skill->level] && ++cmptClick < GameManager::nbClickPasAP) return;
  cmptClick = 0;
  if (!LevelPurchase::buySkill(hero, *skill)) return;
  auto& sheet = UI_WinMenuHeros::Instance();
  if (sheet && !fromOutside) sheet->effectAt(at);
  RefreshSkillonHud(skill);
  if (sheet) sheet->RefreshBtnExp();
  if (auto& window = UI_WinChangeSkillHero::Instance(); window && skill->level == 1) window->EquipeSkill(skill);
}

void UI_WinDetailSkill::CloseWin() {
  show(animHeroMenu, true);
  if (auto& sheet = UI_WinMenuHeros::Instance(); sheet && sheet->object().active()) sheet->RefreshAll();
  if (auto& window = UI_WinChangeSkillHero::Instance(); window && window->object().active())
    window->RefreshSkillListItem();
  if (DiveZiz::sauvegardeAuto) GameManager::SavePartie(DiveZiz::slotSauvegardeActu);
  object().active(false);
  cmptClick = 0;
}
