#include "heroes/SkillKeys.h"

#include "core/GameManager_Levels.h"
#include "core/QTrad_Manager.h"
#include "engine/Text.h"
#include "engine/anim/Animator.h"
#include "engine/sound/Mixer.h"
#include "heroes/SkillFacts.h"

FIELDS(SkillKeys, keys, numbers, texts, ring, awake)

void SkillKeys::show(const Data_Skill& skill, bool open) {
  // One that never grows plays all its keys as soon as it is learnt.
  int awakeKeys = !open ? 0 : skill.CanGrow() ? skill.level : GameManager::levelCapSkill;
  int next = open && skill.CanGrow() ? skill.level + 1 : 0;
  for (int i = 0; i < keys.size(); ++i) {
    int level = i + 1;
    bool plays = level <= awakeKeys;
    const char* look = plays ? "heroes/key-on" : level == next ? "heroes/key-next" : "heroes/key-off";
    keys[i]->picture = Picture(look);
    Color ink = ::colorOf(plays ? "#4A1C00" : level == next ? "#FFF4DC" : "#B9A8E6");
    numbers[i]->color = texts[i]->color = ink;
    numbers[i]->text = std::to_string(level);
    texts[i]->text = SkillFacts::of(skill, level).text();
  }
  bool more = next > 0 && next <= keys.size();
  ::show(ring, more);
  if (more && ring) {
    Object& key = keys[next - 1]->object();
    ring->size(key.size() + Vec2(16, 16));
    ring->worldPosition(key.worldBox().centre());
  }
  std::string count = filled("{0}/{1}", awakeKeys, GameManager::levelCapSkill);
  setText(awake, Data_GameVocab::GetTexte("Heroes_keys") + "  <color=#FFD86B>" + count);
}

void SkillKeys::ringKey(int level) {
  if (!keys.has(level - 1)) return;
  if (auto* animator = keys[level - 1]->object().get<Animator>()) animator->play("Ring", 0);
  constexpr int notes[] = {0, 3, 7, 9, 12};  // D F A B D
  theMixer().playOnce(Clip("ui/star-1"), {.pitch = std::exp2(static_cast<float>(notes[level - 1]) / 12)});
}
