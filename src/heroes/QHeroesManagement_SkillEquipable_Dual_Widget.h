// A row of skill cards: those of one colour, or the solos.
#pragma once

#include "engine/Event.h"
#include "engine/ui/Parts.h"

class QHeroesManagement_SkillEquipable_Widget;
struct Data_Heros;
struct Data_Skill;

class QHeroesManagement_SkillEquipable_Dual_Widget final : public Component {
 public:
  DESCRIBED(QHeroesManagement_SkillEquipable_Dual_Widget, Component)

  List<Ref<QHeroesManagement_SkillEquipable_Widget>> equipable;
  Ptr<Data_Heros> data_Heros;
  Event<Ptr<Data_Skill>> OnClick;

  // Fills the card at this place; `nbreTotale` is how many skills the row gets. False without such a card.
  bool Initialization(const Ptr<Data_Skill>& skill, int index, int nbreTotale, const Ptr<Data_Heros>& hero);
  void UpdateStatus(const Ptr<Data_Heros>& hero);
  void OnChildClicked(const Ptr<Data_Skill>& skill) { OnClick(skill); }
};
