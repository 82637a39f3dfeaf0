#include "heroes/QHeroesManagement_SkillSelect_Widget.h"

#include "core/DiveZiz_Thread.h"
#include "core/GameManager_Colors.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/Text.h"
#include "engine/anim/Tween.h"
#include "heroes/QHeroesManagement_SkillDetail_Widget.h"
#include "heroes/QHeroesManagement_SkillEquipable_Dual_Widget.h"
#include "heroes/QHeroesManagement_SkillEquipable_Widget.h"
#include "heroes/QHeroesManagement_SkillSlot_Widget.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"

FIELDS(QHeroesManagement_SkillSelect_Widget, listDualSimpleSkill, listUltraSkill, _detailWidget, list_CompSlotSkill,
       _equipGem4_Widget, _equipGem5_Widget, listSkillColor, carried, carriedText)

using QData_Enum::GemColor;

void QHeroesManagement_SkillSelect_Widget::InitDualSkill(const Ptr<Data_Heros>& hero) {
  _heros = hero;
  show(carried, false);
  if (!hero) return;
  guarded("filling the skills", [&] {
    for (int slot = 0; slot < static_cast<int>(hero->skillSlotColor.size()); ++slot) {
      List<Ptr<Data_Skill>> skills;
      for (auto& skill : hero->skillEvo)
        if (skill && skill->chargeGemColor == hero->skillSlotColor[slot]) skills.add(skill);
      for (int i = 0; i < skills.size(); ++i)
        if (!skills[i]->IsUltra()) listDualSimpleSkill[slot]->Initialization(skills[i], i, skills.size(), hero);
    }
    List<Ptr<Data_Skill>> solos;
    for (auto& skill : hero->skillEvo)
      if (skill && skill->IsUltra()) solos.add(skill);
    for (int i = 0; i < solos.size(); ++i) listUltraSkill->Initialization(solos[i], i, solos.size(), hero);
    RefreshGemSkillPanel(hero);
    refreshSlots();
  });
}

void QHeroesManagement_SkillSelect_Widget::RefreshGemSkillPanel(const Ptr<Data_Heros>& hero) {
  if (!hero) return;
  auto fill = [&](auto& card, const Ptr<Data_Skill>& skill) {
    if (card) card->InitSkillWidget(skill, hero);
  };
  fill(_equipGem4_Widget, hero->SkillGem4);
  fill(_equipGem5_Widget, hero->SkillGem5);
}

void QHeroesManagement_SkillSelect_Widget::OnSkillEquipableClick(const Ptr<Data_Skill>& skill) {
  if (!skill) return;
  DiveZiz::RunOnTheMainThreadAsync([panel = _detailWidget, skill, hero = _heros] {
    if (panel) panel->OpenWin(skill, hero);
  });
}

Color QHeroesManagement_SkillSelect_Widget::GetGemColorFromEnum(GemColor color) const {
  constexpr GemColor order[] = {GemColor::Green,  GemColor::Blue, GemColor::Yellow,
                                GemColor::Purple, GemColor::Red,  GemColor::White};
  auto place = std::find(std::begin(order), std::end(order), color) - std::begin(order);
  return listSkillColor.has(static_cast<int>(place)) ? listSkillColor[static_cast<int>(place)] : Color{0, 0, 0, 0};
}

Color QHeroesManagement_SkillSelect_Widget::colorOf(const Ref<QHeroesManagement_SkillSelect_Widget>& widget,
                                                    int gemColor) {
  auto color = static_cast<GemColor>(gemColor);
  return widget && !widget->listSkillColor.empty() ? widget->GetGemColorFromEnum(color)
                                                   : GameManager::GetGemColorFromEnum(color);
}

void QHeroesManagement_SkillSelect_Widget::tellCarrier(const Data_Skill& skill) {
  std::string key = skill.IsUltra() ? "Heroes_carriedBySolo" : "Heroes_carried_" + std::to_string(skill.chargeGemColor);
  setText(carriedText, replaced(Data_GameVocab::GetTexte(key), "#X", std::to_string(skill.chargedGemPallier[0])));
  show(carried, false);
  show(carried, true);
  after(*this, 2.5f, [this, mine = ++told] {
    if (mine == told) show(carried, false);
  }).realTime();
}

void QHeroesManagement_SkillSelect_Widget::onFrame() {
  refreshSlots();
  _InfoNotifPrefabExist = static_cast<bool>(QCore_UIManager::GetOpenedModalOfType<QNotification_ModalWin>());
}

void QHeroesManagement_SkillSelect_Widget::refreshSlots() {
  for (auto& slot : list_CompSlotSkill)
    if (slot) slot->InitSlotskill(_heros);
}
