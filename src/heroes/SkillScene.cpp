#include "heroes/SkillScene.h"

#include "core/GameManager_Levels.h"
#include "core/records/Data_Heros.h"
#include "engine/draw/Particles.h"
#include "heroes/HeroFrame.h"
#include "heroes/SkillFacts.h"

FIELDS(SkillScene, hero, icon, sparks, foes, numbers, own)

namespace {

// What flies around it: the strongest element, or notes.
Picture sparkOf(const Data_Skill& skill) {
  constexpr std::pair<QData_Enum::Elemental, const char*> pictures[] = {
      {QData_Enum::Elemental::Feu, "fire"},
      {QData_Enum::Elemental::Eau, "water"},
      {QData_Enum::Elemental::Air, "air"},
      {QData_Enum::Elemental::Terre, "earth"},
      {QData_Enum::Elemental::Glace, "ice"},
      {QData_Enum::Elemental::Foudre, "lightning"},
      {QData_Enum::Elemental::Lumiere, "light"},
      {QData_Enum::Elemental::Obscur, "dark"},
      {QData_Enum::Elemental::MystiquePsy, "mystic"},
      {QData_Enum::Elemental::Spiritisme, "spirit"},
  };
  int best = 0;
  const char* name = "note-gold";
  for (auto& [element, picture] : pictures)
    if (skill.elemental.has(+element) && skill.elemental[+element] > best)
      best = skill.elemental[+element], name = picture;
  return Picture(std::string("effects/") + name);
}

}  // namespace

void SkillScene::show(const Data_Skill& skill, const Ptr<Data_Heros>& of) {
  int level = std::clamp(skill.level, 1, GameManager::levelCapSkill);
  auto facts = SkillFacts::of(skill, level);
  if (of && hero && shownHero != of->id) {
    figure = HeroFrame::InstantiateHeros(*of, *hero, scale);
    shownHero = of->id;
  }
  if (icon) {
    icon->picture = skill.iconFace;
    float size = 1.15f + 0.13f * static_cast<float>(level);
    icon->object().scale({size, size});
  }
  if (sparks)
    for (int i = 0; Object * one : sparks->children()) {
      one->active(i++ < 2 * level);
      if (auto* picture = one->get<Image>()) picture->picture = sparkOf(skill);
    }
  bool strikes = facts.force > 0;
  for (int i = 0; i < foes.size(); ++i) {
    bool reached = strikes && (facts.all || i == 0);
    if (auto* group = foes[i]->get<DrawGroup>()) group->color.a = reached ? 1 : 0.35f;
    if (numbers.has(i)) numbers[i]->text = reached ? facts.text() : "";
  }
  setText(own, strikes ? "" : facts.text());
}

void SkillScene::cheer() { HeroFrame::levelUp(figure); }
