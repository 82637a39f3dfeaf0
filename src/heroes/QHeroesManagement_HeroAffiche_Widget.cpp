#include "heroes/QHeroesManagement_HeroAffiche_Widget.h"

#include "core/records/Data_Heros.h"
#include "heroes/HeroFrame.h"

FIELDS(QHeroesManagement_HeroAffiche_Widget, Txt_NomHero, imgParent, HeroScale)

void QHeroesManagement_HeroAffiche_Widget::AfficheHeroSelect(const List<Ptr<Data_Heros>>& heroes, int idHeroActuel) {
  auto* hero = heroes.find([&](auto& one) { return one && one->id == idHeroActuel; });
  if (!hero || !Txt_NomHero) return;
  setText(Txt_NomHero, HeroFrame::name(**hero));
  show(Txt_NomHero, true);
  if (imgParent) illustration = HeroFrame::InstantiateHeros(**hero, *imgParent, HeroScale);
}
