#include "heroes/QHeroesManagement_SkillEquipable_Dual_Widget.h"

#include "core/records/Data_Heros.h"
#include "heroes/QHeroesManagement_SkillEquipable_Widget.h"

FIELDS(QHeroesManagement_SkillEquipable_Dual_Widget, equipable)

bool QHeroesManagement_SkillEquipable_Dual_Widget::Initialization(const Ptr<Data_Skill>& skill, int index,
                                                                  int nbreTotale, const Ptr<Data_Heros>& hero) {
  if (equipable.empty()) return false;
  if (nbreTotale < equipable.size()) show(equipable.back(), false);
  data_Heros = hero;
  if (!equipable.has(index) || !equipable[index]) return false;
  auto& card = *equipable[index];
  if (card.InitSkillWidget(skill, hero)) {
    card.OnClick.clear();
    card.OnClick.add([this](const Ptr<Data_Skill>& touched) { OnChildClicked(touched); });
  }
  return true;
}

void QHeroesManagement_SkillEquipable_Dual_Widget::UpdateStatus(const Ptr<Data_Heros>& hero) {
  for (auto& card : equipable)
    if (card) card->UpdateStatus(hero);
}
