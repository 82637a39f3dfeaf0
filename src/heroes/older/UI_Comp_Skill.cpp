#include "heroes/older/UI_Comp_Skill.h"

#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_JournalStat.h"
#include "engine/anim/Animator.h"
#include "engine/anim/Tween.h"
#include "engine/ui/ScrollView.h"
#include "heroes/older/UI_WinChangeSkillHero.h"
#include "heroes/older/UI_WinDetailSkill.h"
#include "heroes/older/UI_WinMenuHeros.h"

FIELDS(UI_Comp_Skill, txt_SkillName, txt_SkillDescription, txt_prixAP, txt_EtoileVostra, txt_SkillLevel,
       txt_SkillDetail, txt_Activer, txt_nouveau, img_SkillImage, img_SkillColor, animator, unfold, btn_Detail, button,
       buttonMax, ultraEffet, go_Cardenas, go_nouveau)
FIELDS(QHeroesManagementI_Skill_Comp, img_activer)

using GameManager::data;

namespace {

Ref<Button> buttonOf(const Ref<Label>& price) { return price ? price->object().inParents<Button>() : nullptr; }

}  // namespace

void UI_Comp_Skill::SetupCompSkill(const Ptr<Data_Skill>& skill, int posInList) {
  dataSkill = skill;
  if (!skill) return;
  positionInList = posInList;
  if (animator) animator->set("Expand", dropdown);  // It was hidden, and begins anew.
  object().active(true);
  onClick(button, [this, skill] {
    if (auto& window = UI_WinChangeSkillHero::Instance()) window->EquipeSkill(skill);
    Refresh(skill);
  });
  onClick(unfold, [this] { Unfold(!dropdown); });
  auto buy = buttonOf(txt_prixAP);
  onClick(buy, [skill, buy] {
    auto& sheet = UI_WinMenuHeros::Instance();
    if (sheet && sheet->winDetailSkill) sheet->winDetailSkill->BtnFx_AddSkillExp(skill, false, buy);
    if (auto& window = UI_WinChangeSkillHero::Instance()) window->RefreshSkillListItem();
  });
  Refresh(skill);
  onClick(btn_Detail, [this] { OpenDetailSkill(); });
}

bool UI_Comp_Skill::asksToActivate(const Ptr<Data_Skill>& skill) {
  return skill->isUnlock && skill->level == 0 && !UI_WinChangeSkillHero::isSkillEquipped(skill);
}

void UI_Comp_Skill::Refresh(const Ptr<Data_Skill>& skill) {
  if (!skill || !data || !data->heroActuelData) return;
  auto& seen = data->heroActuelData->skillEvoAlreadySee;
  bool isNew = skill->isUnlock && !seen.find([&](auto& one) { return one && one->id == skill->id; });
  if (isNew) seen.add(skill);
  show(go_nouveau, isNew);
  setText(txt_nouveau, vocab("UI_WinVoyager_3"));
  if (skill->isUnlock && data->journalStat) Extensions::AddUnique(data->journalStat->skillsUnlock, skill->id);
  auto& sheet = UI_WinMenuHeros::Instance();
  if (sheet && sheet->gemSprites.has(skill->chargeGemColor))
    setPicture(img_SkillColor, sheet->gemSprites[skill->chargeGemColor]);
  setPicture(img_SkillImage, skill->iconFace);
  show(img_SkillImage, true);
  show(go_Cardenas, !skill->isUnlock && skill->prixVostra >= data->etoiles);
  setText(txt_SkillName, QTrad_Manager::GetTexte(skill->textData->KeyTradAttribut(0), 1));
  setText(txt_SkillDescription, QTrad_Manager::GetTexte(skill->textData->KeyTradAttribut(skill->level + 1), 1));
  setText(txt_SkillLevel, vocab("generalcontent_0") + std::to_string(skill->level));
  show(txt_SkillLevel, skill->isUnlock && skill->level > 0);
  setText(txt_SkillDetail, vocab("UI_WinChooseSkill_2"));
  setText(txt_Activer, vocab("UI_WinChooseSkill_3"));
  show(txt_Activer, asksToActivate(skill));
  if (txt_EtoileVostra) txt_EtoileVostra->object().parent()->active(!skill->isUnlock);
  setText(txt_EtoileVostra, std::to_string(skill->prixVostra));
  DiveZiz::Log("Nom Skill: {0} || Vostra : {1}", skill->textData->nameTitle, skill->prixVostra);

  bool more = skill->CanGrow();
  auto buy = buttonOf(txt_prixAP);
  show(buy, more && skill->isUnlock);
  show(buttonMax, !more);
  if (sheet && buy && more) sheet->price(buy, skill->expNext[skill->level]);
  show(ultraEffet, skill->IsUltra());
  show(img_SkillColor, !skill->IsUltra());
}

void UI_Comp_Skill::Unfold(bool on) {
  dropdown = on;
  if (animator) animator->set("Expand", on);
  if (!on) return;
  if (auto& window = UI_WinChangeSkillHero::Instance()) window->RefreshSkillListAnim(positionInList);
  // Once the list knows how long it is now.
  if (auto* list = object().inParents<ScrollView>())
    after(object(), 0.05f, [this, list] { list->show(object()); }).realTime();
}

void UI_Comp_Skill::OpenDetailSkill() {
  auto& sheet = UI_WinMenuHeros::Instance();
  if (!dataSkill || !data->heroActuelData->GetSkillFromEquipe(dataSkill->id)) return;
  if (sheet && sheet->winDetailSkill) sheet->winDetailSkill->OpenWin(dataSkill, nullptr, false);
  Refresh(dataSkill);
}

void QHeroesManagementI_Skill_Comp::Refresh(const Ptr<Data_Skill>& skill) {
  UI_Comp_Skill::Refresh(skill);
  if (skill) show(img_activer, asksToActivate(skill));
}
