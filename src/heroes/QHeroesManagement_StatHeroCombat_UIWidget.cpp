#include "heroes/QHeroesManagement_StatHeroCombat_UIWidget.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/anim/Tween.h"
#include "heroes/HeroFrame.h"
#include "heroes/QHeroesManagement_HeroStatsItem.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QHeroesManagement_StatHeroCombat_UIWidget, herosName, recommandLevel, txtRecommandLevel, Avatar, herosicone,
       listStats, btnUpgrade, textBtnUpgrade, textHeroState, textComboLv, HeroState, comboMax, illustrationParent,
       HeroScale)

QHeroesManagement_StatHeroCombat_UIWidget::Data QHeroesManagement_StatHeroCombat_UIWidget::Data::of(
    const Ptr<Data_Heros>& hero, int minStatRequired) {
  using QData_Enum::StatsValName;
  return {.hero = hero->Poster_Anime_prefab,
          .name = HeroFrame::name(*hero),
          .maxHealth = hero->statsval[+StatsValName::HPMax],
          .health = hero->statsval[+StatsValName::HP],
          .StatHealthLvl = hero->levelUnlock + hero->statsLevel[+StatsValName::HPMax],
          .statStrengthLvl = hero->levelUnlock + hero->statsLevel[+StatsValName::Force],
          .statDefenseLvl = hero->levelUnlock + hero->statsLevel[+StatsValName::Defense],
          .combo = hero->comboLv,
          .maxCombo = hero->comboLv,
          .minStatRequired = minStatRequired,
          .heroData = hero,
          .exHeros = nullptr};
}

void QHeroesManagement_StatHeroCombat_UIWidget::InitWidget(const Data& with) {
  auto text = Data_GameVocab::GetTexte;
  if (illustrationParent && with.heroData)
    illustrationHero = HeroFrame::InstantiateHeros(*with.heroData, *illustrationParent, HeroScale);
  setText(herosName, with.name);
  auto row = [&](int place, int level, int maxHealth = 0, int health = 0) {
    if (listStats.has(place) && listStats[place])
      listStats[place]->SetStatsValues(level, with.minStatRequired, place, maxHealth, health);
  };
  row(0, with.statDefenseLvl);
  row(1, with.statStrengthLvl);
  row(2, with.StatHealthLvl, with.maxHealth, with.health);
  setText(textComboLv, text("generalcontent_4") + std::to_string(with.combo));
  setText(txtRecommandLevel, text("UI_BlockChoosePerso_4"));
  setText(recommandLevel, std::to_string(with.minStatRequired));
  bool asks = with.minStatRequired > 1;  // Everybody has the first.
  show(txtRecommandLevel, asks);
  show(recommandLevel, asks);

  bool weak = with.statDefenseLvl < with.minStatRequired || with.statStrengthLvl < with.minStatRequired;
  for (auto& label : {txtRecommandLevel, recommandLevel})
    if (label) label->color = colorOf(weak ? "#FF9D8A" : "#C9F58A");
  std::string notice = with.heroData ? HeroFrame::notice(*with.heroData) : "";
  show(HeroState, weak || !notice.empty());
  setText(textHeroState, notice.empty() ? text("UI_BlockChoosePerso_1") : notice);
  setText(textBtnUpgrade, text("UI_BlockChoosePerso_3"));
  onClick(btnUpgrade, [id = with.heroData ? with.heroData->id : GameManager::data->heroActuelID] {
    if (QStoryboarding_RoleRealisateur::IsAScenarioPlaying() || !GameManager::data) return;
    QCore_UIManager::OpenWindow("QHeroesManagement_MenuHero_WIN", {id}, {"QCurrencies_WalletMain_Hud"});
  });
}

void QHeroesManagement_StatHeroCombat_UIWidget::CheckHerosChange() {
  auto* group = herosicone ? herosicone->get<DrawGroup>() : nullptr;
  if (!group) return;
  group->color.a = 0;
  fadeTo(*herosicone, 1, 0.1f).ease(Ease::InExpo);
}

void QHeroesManagement_StatHeroCombat_UIWidget::onDisabled() {
  if (illustrationHero) illustrationHero->destroy();
}
