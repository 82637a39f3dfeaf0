// The hero before and after a fight: his figure, his levels against the one that the stage asks for, and the way to his
// window. Template heroes/combat-stats.
#pragma once

#include "engine/object/Template.h"
#include "engine/ui/Parts.h"

class QHeroesManagement_HeroStatsItem;
struct Data_Heros;

class QHeroesManagement_StatHeroCombat_UIWidget final : public Component {
 public:
  DESCRIBED(QHeroesManagement_StatHeroCombat_UIWidget, Component)

  struct Data {
    Template hero;  // his poster figure
    std::string name;
    int maxHealth = 0, health = 0;
    int StatHealthLvl = 0, statStrengthLvl = 0, statDefenseLvl = 0;
    int combo = 0, maxCombo = 0;
    int minStatRequired = 0;  // the stage's recommended level; 0 for none
    bool herosWeak = false;
    Ptr<Data_Heros> heroData, exHeros;

    // All that the hero himself tells.
    static Data of(const Ptr<Data_Heros>& hero, int minStatRequired = 0);
  };

  Ref<Label> herosName, recommandLevel, txtRecommandLevel;
  Ref<Image> Avatar;
  Ref<Object> herosicone;
  List<Ref<QHeroesManagement_HeroStatsItem>> listStats;  // defence, strength, health
  Ref<Button> btnUpgrade;
  Ref<Label> textBtnUpgrade, textHeroState, textComboLv;
  Ref<Object> HeroState;  // a warning: too weak for the stage, or not here at all
  Ref<Object> comboMax, illustrationParent, illustrationHero;
  Vec3 HeroScale;

  void InitWidget(const Data& playerload);
  // His figure comes up out of nothing.
  void CheckHerosChange();

  void onDisabled() override;
};
