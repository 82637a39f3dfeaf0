// The poster of the hero window: who he is, and his figure.
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/ui/Parts.h"

struct Data_Heros;

class QHeroesManagement_HeroAffiche_Widget final : public QMonoSingleton<QHeroesManagement_HeroAffiche_Widget> {
 public:
  DESCRIBED(QHeroesManagement_HeroAffiche_Widget, Component)

  Ref<Label> Txt_NomHero;
  Ref<Object> imgParent;     // holds the figure
  Ref<Object> illustration;  // the figure
  Vec3 HeroScale;

  void AfficheHeroSelect(const List<Ptr<Data_Heros>>& heroes, int idHeroActuel);
};
