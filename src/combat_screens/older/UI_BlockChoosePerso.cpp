#include "combat_screens/older/UI_BlockChoosePerso.h"

#include "core/DiveZiz_Number.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/Text.h"
#include "heroes/HeroFrame.h"
#include "shell/QCore_UIManager.h"
#include "worldmap/QExploration_Manager.h"

FIELDS(UI_BlockChoosePerso, Avatar, frame, HeroScale, HealthGaugeColor, UltraSkill, EnExploText, Name, Health,
       StateText, txt_soin, KOText, StateBlock, HealthGauge, UpgradeBtn, btn_soin, StrengthValue, DefenseValue,
       StrengthRequired, DefenseRequired, Gems, Skills, OKColor, NotOKColor, HealthText, LvlIntroText, StrengthText,
       DefenseText)

using QData_Enum::StatsValName;

namespace {

// From red to green.
Color healthColor(float share) {
  float hue = share * 80 / 250 * 6;
  return {std::clamp(2 - hue, 0.f, 1.f), std::clamp(hue, 0.f, 1.f), 0};
}

}  // namespace

UI_BlockChoosePerso::Data UI_BlockChoosePerso::Data::of(const Ptr<Data_Heros>& hero, int minStatRequired,
                                                        const List<Picture>& gemColors) {
  Data data{.hero = hero->Poster_BG,
            .name = HeroFrame::name(*hero),
            .health = hero->statsval[+StatsValName::HP],
            .maxHealth = hero->statsval[+StatsValName::HPMax],
            .enExploration = QExploration_Manager::IsHeroExploring(hero->id),
            .minStatRequired = minStatRequired,
            .StatHealthLvl = hero->levelUnlock + hero->statsLevel[+StatsValName::HPMax],
            .statStrengthLvl = hero->levelUnlock + hero->statsLevel[+StatsValName::Force],
            .statDefenseLvl = hero->levelUnlock + hero->statsLevel[+StatsValName::Defense],
            .activeHeal = true,
            .heroData = hero};
  for (auto& skill : hero->skillEquipe) {
    data.gems.push_back(skill && gemColors.has(skill->chargeGemColor) ? gemColors[skill->chargeGemColor] : Picture());
    if (!skill || data.skills.size() < SKILLS_COUNT)
      data.skills.push_back(skill ? skill->iconFace : Picture());
    else
      data.ultra_skill = skill->iconFace;
  }
  return data;
}

void UI_BlockChoosePerso::onStart() {
  setText(EnExploText, vocab("UI_WinNotifExplorationPerso_5"));
  setText(HealthText, vocab("MenuPerso_1"));
  setText(LvlIntroText, vocab("UI_BlockChoosePerso_2"));
  setText(StrengthText, vocab("MenuPerso_3"));
  setText(DefenseText, vocab("MenuPerso_2"));
  setText(UpgradeBtn, vocab("UI_BlockChoosePerso_3"));
}

void UI_BlockChoosePerso::SetData(const Data& payload, Action onUpgradeBtnClicked) {
  setPicture(Avatar, payload.hero);
  if (frame && payload.heroData) HeroFrame::InstantiateHeros(*payload.heroData, *frame, HeroScale);
  show(EnExploText, payload.enExploration);
  setText(Name, payload.name);

  if (onUpgradeBtnClicked)
    onClick(UpgradeBtn, std::move(onUpgradeBtnClicked));
  else
    show(UpgradeBtn, false);
  setText(txt_soin, vocab("MenuPerso_9"));
  onClick(btn_soin, [hero = payload.heroData] { QCore_UIManager::OpenModal("UI_WinSoinHero", {hero}); });

  auto level = [&](const Ref<Label>& value, const Ref<Label>& required, int has) {
    bool enough = has >= payload.minStatRequired;
    setText(value, std::to_string(has));
    if (value) value->color = enough ? OKColor : NotOKColor;
    setText(required, std::to_string(payload.minStatRequired));
    show(required, !enough);
    return enough;
  };
  strongEnough = level(StrengthValue, StrengthRequired, payload.statStrengthLvl);
  strongEnough = level(DefenseValue, DefenseRequired, payload.statDefenseLvl) && strongEnough;
  setText(StateText, vocab("UI_BlockChoosePerso_1"));
  shown = payload;
  showHealth();

  batchSetImage(payload.gems, Gems, SKILLS_COUNT);
  batchSetImage(payload.skills, Skills, SKILLS_COUNT);
  batchSetImage({payload.ultra_skill}, {UltraSkill}, 1);
}

void UI_BlockChoosePerso::showHealth() {
  int now = shown.health, most = shown.maxHealth;
  show(KOText, now == 0);
  setText(Health, filled("{0} / {1}", now, most));
  float share = most > 0 ? static_cast<float>(now) / static_cast<float>(most) : 0;
  if (HealthGauge) HealthGauge->value(share);
  if (HealthGaugeColor) HealthGaugeColor->color = healthColor(share);
  bool wounded = shown.heroData && 0.95f * static_cast<float>(most) > static_cast<float>(now);
  show(btn_soin, shown.activeHeal && wounded);
  show(StateBlock, !strongEnough && !shown.enExploration && now != 0);
}

// Its own key heals him.
void UI_BlockChoosePerso::onFrame() {
  if (!shown.heroData) return;
  int now = shown.heroData->statsval[+StatsValName::HP];
  if (now == shown.health) return;
  bool wakesUp = std::exchange(shown.health, now) == 0;
  showHealth();
  if (wakesUp && frame) HeroFrame::InstantiateHeros(*shown.heroData, *frame, HeroScale);
}

bool UI_BlockChoosePerso::SetParent(const Ref<Object>& parent) {
  if (!parent) return false;
  object().parent(*parent, false);
  object().scale({1, 1});
  return true;
}

void UI_BlockChoosePerso::batchSetImage(const std::vector<Picture>& source, const std::vector<Ref<Image>>& destination,
                                        int limit) {
  for (int i = 0; i < limit && i < static_cast<int>(destination.size()); ++i) {
    bool there = DiveZiz::IsInRange(source, i) && source[i];
    show(destination[i], there);
    if (there) setPicture(destination[i], source[i]);
  }
}
