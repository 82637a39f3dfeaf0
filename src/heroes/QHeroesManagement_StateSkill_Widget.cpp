#include "heroes/QHeroesManagement_StateSkill_Widget.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "heroes/QHeroesManagement_StatHeroCombat_UIWidget.h"

FIELDS(QHeroesManagement_StateSkill_Widget, Btn_stats, Btn_skill, img_select, img_deselect, HudSkill, HudStat,
       Txt_honglette)

void QHeroesManagement_StateSkill_Widget::onStart() {
  onClick(Btn_skill, [this] { afficheHudSkill(); });
  onClick(Btn_stats, [this] { affficheHusStats(); });
  affficheHusStats();
}

void QHeroesManagement_StateSkill_Widget::affficheHusStats() {
  choose(true, "heroeManagement_Stats");
  using Block = QHeroesManagement_StatHeroCombat_UIWidget;
  auto* block = HudStat ? HudStat->get<Block>() : nullptr;
  auto hero = GameManager::data ? GameManager::data->heroActuelData : nullptr;
  if (block && hero) block->InitWidget(Block::Data::of(hero));  // Hidden, it had let go of his figure.
}
void QHeroesManagement_StateSkill_Widget::afficheHudSkill() { choose(false, "heroeManagement_Skill"); }

void QHeroesManagement_StateSkill_Widget::choose(bool stats, const char* title) {
  if (!img_deselect || !HudSkill || !HudStat) return;
  setText(Txt_honglette, Data_GameVocab::GetTexte(title));
  HudStat->active(stats);
  HudSkill->active(!stats);
  if (Btn_stats) Btn_stats->interactable = !stats;
  if (Btn_skill) Btn_skill->interactable = stats;
}
