// What the game's data and the fighters' bodies must agree on.
#include "combat/QComp_Collision.h"
#include "combat/QComp_ShootMagic.h"
#include "core/data/DataCheck.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"
#include "core/records/QAsset_CollisionMatrice.h"
#include "engine/Text.h"
#include "engine/anim/Animator.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"

using QData_Enum::StatsValName;

namespace {

struct Check {
  std::vector<std::string> complaints;
  std::string file;
  const Animation* movements = nullptr;
  Object* body = nullptr;

  template <class... Values>
  void expect(bool holds, std::string_view text, const Values&... values) {
    if (!holds) complaints.push_back(file + ": " + filled(text, values...));
  }

  void look(const Template& fighter) {
    file = "templates/" + fighter.name + ".json";
    body = &fighter.source();
    auto* animator = body->get<Animator>();
    movements = animator ? animator->animation : nullptr;
    expect(movements, "a fighter needs an Animator");
    if (!movements) return;
    file = "animations/" + movements->name + ".json";
    checkShown();
    for (auto* state : {"Stance", "Guard", "Hurt", "Die"})
      expect(movements->state(state) >= 0, "there is no {0}", state);
  }

  // What movements show and sound must be there.
  void checkShown() {
    for (auto& clip : movements->clips)
      for (auto& event : clip.events) {
        auto name = event.with.empty() ? std::nullopt : event.with[0].as<std::string>();
        if (!name) continue;
        bool sounds = event.action == "Sound";
        expect(Files::exists(assetFile(sounds ? "sounds/" + *name + ".ogg" : "templates/" + *name + ".json")),
               "{0} wants {1}, which isn't there", clip.name, *name);
      }
  }

  // How often a movement does this; -1 when there is no such movement.
  int count(const std::string& state, std::string_view action) {
    int place = movements->state(state);
    if (place < 0) return -1;
    auto& events = movements->clips[movements->states[place].clip].events;
    return static_cast<int>(
        std::count_if(events.begin(), events.end(), [&](auto& one) { return one.action == action; }));
  }

  void checkHeroSkill(int id) {
    auto skill = DiveZiz::GetSkill(id, true).result();
    if (!skill || !skill->id) return;
    int level = std::max(skill->level, 1);
    const std::string& plays = skill->animationStateLv[level];
    int hits = skill->statsEvo[level]->listeInt[+StatsValName::Force] > 0 ? skill->hitLimitePerLv[level] : 0;
    int blows = count(plays, "Strike");
    expect(blows >= 0, "there is no {0}, which skill {1} plays", plays, id);
    expect(blows < 0 || blows == hits, "{0} strikes {1} times, and skill {2} {3} times", plays, blows, id, hits);
  }

  void checkHero(const Data_Heros& hero) {
    look(hero.playerCombat);
    if (!movements) return;
    for (int attack = 1; attack <= 12; ++attack) {
      std::string name = std::string("Atck_") + (attack < 10 ? "0" : "") + std::to_string(attack);
      expect(count(name, "Strike") == 1, "{0} must strike once", name);
      expect(movements->state(name + "_Pause") >= 0, "{0} can't be held", name);
    }
    for (int skill : {hero.SkillGem4ID, hero.SkillGem5ID}) checkHeroSkill(skill);
    for (int skill : hero.skillEvoParam) checkHeroSkill(skill);
  }

  void checkFoe(const Data_Warrior& foe) {
    look(foe.playerCombat);
    if (!movements) return;
    for (auto* state : {"Mob_move_Deb", "Mob_move_Retour", "Tour", "Tour_Guard", "Tour_Heal", "Tour_Call"})
      expect(movements->state(state) >= 0, "there is no {0}", state);
    expect(count("Coup", "Strike") == 1, "Coup must strike once");
    expect(count("Jet", "Shoot") == 1, "Jet must throw once");
    body->eachInChildren<QComp_ShootMagic>([&](QComp_ShootMagic& one) {
      expect(static_cast<bool>(DiveZiz::GetCombatFX(one.prefabAnimFx).result()),
             "{0} throws {1}, which effects.json doesn't know", one.object().name, one.prefabAnimFx);
    });
  }

  // Whatever strikes must have a look of its own.
  void checkImpacts(const List<Ptr<Data_Heros>>& heroes, const List<Ptr<Data_Warrior>>& foes) {
    auto table = DiveZiz::GetCombatCollisionMatrice().result();
    file = "data/impacts.json";
    expect(table && table->FallbackCollisionParams->NormalImpact->DamageText, "hits need a number");
    if (!table) return;
    auto check = [&](QComp_Collision& one) {
      if (one.collisionType == QData_Enum::CollisionType::HurtBox) return;
      expect(table->CollisionMatrice->ContainKey({+one.collisionMaterial, 0}), "there is no look for {0}",
             nameOf(one.collisionMaterial));
    };
    for (auto& hero : heroes) hero->playerCombat.source().eachInChildren<QComp_Collision>(check);
    for (auto& foe : foes) {
      foe->playerCombat.source().eachInChildren<QComp_Collision>(check);
      foe->playerCombat.source().eachInChildren<QComp_ShootMagic>([&](QComp_ShootMagic& one) {
        if (auto thrown = DiveZiz::GetCombatFX(one.prefabAnimFx).result())
          thrown.source().eachInChildren<QComp_Collision>(check);
      });
    }
    for (auto& skill : DiveZiz::GetAllSkills(true).result())
      for (int element = 1; element < skill->elemental.size(); ++element)
        if (skill->elemental[element] > 0)
          expect(table->MagicCollisionMatrice->ContainKey({element, 0}),
                 "there is no look for {0}, the element of skill {1}",
                 nameOf(static_cast<QData_Enum::Elemental>(element)), skill->id);
  }
};

// Who lacks a body altogether was told already, by name.
template <class Fighter>
List<Ptr<Fighter>> withBody(const List<Ptr<Fighter>>& all) {
  List<Ptr<Fighter>> there;
  for (auto& fighter : all)
    if (Files::exists(assetFile("templates/" + fighter->playerCombat.name + ".json"))) there.add(fighter);
  return there;
}

std::vector<std::string> checkFights() {
  Check check;
  auto heroes = withBody(DiveZiz::GetAllHeroes(true).result());
  auto foes = withBody(DiveZiz::GetAllWarriors(true).result());
  for (auto& hero : heroes) check.checkHero(*hero);
  for (auto& foe : foes) check.checkFoe(*foe);
  check.checkImpacts(heroes, foes);
  auto& all = check.complaints;
  std::sort(all.begin(), all.end());
  all.erase(std::unique(all.begin(), all.end()), all.end());
  return all;
}

}  // namespace

AT_START = DataCheck::add(checkFights);
