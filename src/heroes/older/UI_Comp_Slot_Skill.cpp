#include "heroes/older/UI_Comp_Slot_Skill.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "engine/anim/Animator.h"
#include "heroes/older/UI_WinMenuHeros.h"

FIELDS(UI_Comp_Slot_Skill, img_SkillInSlot, imgColor_SkillInSlot, indexSlot, btn, animatorSlot)
FIELDS(QHeroesManagement_Slot_Skil_Compl)

using GameManager::data;

void UI_Comp_Slot_Skill::onStart() {
  onClick(btn, [this] { UnEquipedSlot(); });
}

void UI_Comp_Slot_Skill::onEnabled() {
  auto* skill = content();
  play(skill && *skill && (*skill)->id > 0 ? "SkillSlot_Loop" : "SkillSlot_Empty");
}

Ptr<Data_Skill>* UI_Comp_Slot_Skill::content() const {
  if (!data || !data->heroActuelData || !data->heroActuelData->skillEquipe.has(indexSlot)) return nullptr;
  return &data->heroActuelData->skillEquipe[indexSlot];
}

void UI_Comp_Slot_Skill::play(const char* state) {
  if (animatorSlot) animatorSlot->play(state);
}

void UI_Comp_Slot_Skill::SetUpComSlot(int slot) {
  indexSlot = slot;
  auto* skill = content();
  if (!skill) return;
  auto& colors = data->heroActuelData->skillSlotColor;
  bool coloured = slot >= 0 && slot < static_cast<int>(colors.size());
  if (auto& sheet = UI_WinMenuHeros::Instance(); sheet && coloured)
    if (int color = colors[static_cast<std::size_t>(slot)]; sheet->gemSprites.has(color))
      setPicture(imgColor_SkillInSlot, sheet->gemSprites[color]);
  if (*skill && (*skill)->id > 0) setPicture(img_SkillInSlot, (*skill)->iconFace);
  if (!coloured) show(imgColor_SkillInSlot, false);
}

bool UI_Comp_Slot_Skill::EquipeSlot(const Ptr<Data_Skill>& skill) {
  auto* here = content();
  if (!skill || !here || *here == skill) return false;
  auto& colors = data->heroActuelData->skillSlotColor;
  int solo = static_cast<int>(colors.size());
  bool fits = indexSlot == solo
                  ? skill->IsUltra()
                  : indexSlot < solo && skill->chargeGemColor == colors[static_cast<std::size_t>(indexSlot)];
  if (!fits) return false;
  *here = skill;
  SetUpComSlot(indexSlot);
  play("SkillSlot_Equiped");
  return true;
}

void UI_Comp_Slot_Skill::UnEquipedSlot() {
  auto* here = content();
  if (!here || !*here || (*here)->id <= 0) return;
  *here = nullptr;
  SetUpComSlot(indexSlot);
  play("SkillSlot_Emptied");
}
