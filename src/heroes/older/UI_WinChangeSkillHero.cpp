#include "heroes/older/UI_WinChangeSkillHero.h"

#include "core/DiveZiz.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "heroes/older/UI_Comp_Skill.h"
#include "heroes/older/UI_Comp_Slot_Skill.h"
#include "heroes/older/UI_WinDetailSkill.h"
#include "heroes/older/UI_WinMenuHeros.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinChangeSkillHero, txt_title, list_CompSlotSkill, list_CompSkill, btn_Valider, btn_Close)

using GameManager::data;

void UI_WinChangeSkillHero::onStart() {
  for (auto& button : {btn_Close, btn_Valider}) onClick(button, [this] { CloseUI(false); });
}

void UI_WinChangeSkillHero::OpenUi() {
  setText(txt_title, Data_GameVocab::GetTexte("UI_WinChooseSkill_0"));
  setText(btn_Valider, Data_GameVocab::GetTexte("UI_WinChooseSkill_1"));
  auto& sheet = UI_WinMenuHeros::Instance();
  if (sheet) sheet->BtnFx_CloseMenu();
  RefreshSkillSlot();
  RefreshSkillListItem();
  object().active(true);
  if (sheet && sheet->winDetailSkill) sheet->winDetailSkill->cmptClick = 0;
}

void UI_WinChangeSkillHero::RefreshSkillSlot() {
  if (list_CompSlotSkill.size() != data->heroActuelData->skillEquipe.size()) return;
  for (int i = 0; i < list_CompSlotSkill.size(); ++i)
    if (list_CompSlotSkill[i]) list_CompSlotSkill[i]->SetUpComSlot(i);
}

void UI_WinChangeSkillHero::RefreshSkillListItem() {
  for (auto& card : list_CompSkill) show(card, false);
  auto& skills = data->heroActuelData->skillEvo;
  if (list_CompSkill.size() < skills.size()) return;
  for (int i = 0; i < skills.size(); ++i) {
    auto& skill = skills[i];
    if (!skill || !list_CompSkill[i]) continue;
    bool known = skill->isUnlock || data->etoiles >= skill->visiblehudVostra;
    if (known && (skill->chargeGemColor > 0 || skill->IsUltra())) list_CompSkill[i]->SetupCompSkill(skill, i);
  }
}

bool UI_WinChangeSkillHero::isSkillEquipped(const Ptr<Data_Skill>& skill) {
  return skill && data->heroActuelData->IsSkillEquiped(skill->id);
}

bool UI_WinChangeSkillHero::CanEquipedInSlot(const Ptr<Data_Skill>& skill) {
  if (!skill || skill->level < 1) return false;
  return !data->heroActuelData->skillEquipe.find(
      [&](auto& worn) { return worn && worn->chargeGemColor == skill->chargeGemColor; });
}

void UI_WinChangeSkillHero::EquipeSkill(const Ptr<Data_Skill>& skill) {
  if (!skill) return;
  if (!skill->isUnlock) {
    if (++cmptClick < GameManager::nbClickPasVostra) return;
    cmptClick = 0;
    QCore_UIManager::OpenModal("UI_WinPopUpPasAssezEtoileVostroa");
    return;
  }
  if (skill->level < 1 || list_CompSlotSkill.size() != data->heroActuelData->skillEquipe.size()) return;
  for (auto& slot : list_CompSlotSkill)
    if (slot && slot->EquipeSlot(skill)) return;
}

void UI_WinChangeSkillHero::RefreshSkillListAnim(int currentCompDown) {
  if (!list_CompSkill.has(currentCompDown)) return;
  for (int i = 0; i < list_CompSkill.size(); ++i) {
    auto& card = list_CompSkill[i];
    if (i != currentCompDown && card && card->dropdown) card->Unfold(false);
  }
}

void UI_WinChangeSkillHero::CloseUI(bool withMenuPerso) {
  if (auto& sheet = UI_WinMenuHeros::Instance(); sheet && !withMenuPerso) sheet->BtnFx_ChangeHeros(sheet->indexHeros);
  if (DiveZiz::sauvegardeAuto) GameManager::SavePartie(DiveZiz::slotSauvegardeActu);
  object().active(false);
}
