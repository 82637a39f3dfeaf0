#include "heroes/QHeroesManagement_StateSkill_Widget.h"

#include "core/QTrad_Manager.h"

FIELDS(QHeroesManagement_StateSkill_Widget, Btn_stats, Btn_skill, img_select, img_deselect, HudSkill, HudStat,
       Txt_honglette)

void QHeroesManagement_StateSkill_Widget::onStart() {
  onClick(Btn_skill, [this] { afficheHudSkill(); });
  onClick(Btn_stats, [this] { affficheHusStats(); });
  affficheHusStats();
}

void QHeroesManagement_StateSkill_Widget::affficheHusStats() { choose(true, "heroeManagement_Stats"); }
void QHeroesManagement_StateSkill_Widget::afficheHudSkill() { choose(false, "heroeManagement_Skill"); }

void QHeroesManagement_StateSkill_Widget::choose(bool stats, const char* title) {
  if (!img_deselect || !HudSkill || !HudStat) return;
  setText(Txt_honglette, Data_GameVocab::GetTexte(title));
  HudStat->active(stats);
  HudSkill->active(!stats);
  if (Btn_stats) Btn_stats->interactable = !stats;
  if (Btn_skill) Btn_skill->interactable = stats;
}
