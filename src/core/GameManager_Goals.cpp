#include "core/GameManager_Goals.h"

#include "core/DiveZiz_Number.h"
#include "core/GameManager.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Text.h"

namespace {

enum class Value { Number, Time, Hero, Color };

std::string textOf(float value, Value kind) {
  switch (kind) {
    case Value::Time: return GameManager::SpokenTime(toInt(value));
    case Value::Hero: return nameOf(static_cast<QData_Enum::HeroIndex>(toInt(value)));
    case Value::Color: return Data_GameVocab::GetTexte("couleurs_" + ::textOf(value));
    default: return ::textOf(value);
  }
}

// What the three numbers of a wish stand for.
std::array<Value, 3> kindsOf(int code) {
  switch (code) {
    case 2:
    case 30: return {Value::Time, Value::Number, Value::Number};
    case 14: return {Value::Hero, Value::Number, Value::Number};
    case 3:
    case 5:
    case 7:
    case 9:
    case 16:
    case 18:
    case 22:
    case 28: return {Value::Number, Value::Time, Value::Number};
    case 10: return {Value::Number, Value::Color, Value::Number};
    case 11: return {Value::Number, Value::Color, Value::Time};
    default: return {};
  }
}

template <class T>
Ref<T> partOf(const List<Ref<T>>& list, int place) {
  return DiveZiz::IsInRange(list, place) ? list[place] : nullptr;
}

}  // namespace

std::string GameManager::IdeaOf(const Data_ScenarioCombat& stage) {
  return stage.numeroEtape > 0 ? QTrad_Manager::GetTexte(stage.textData->KeyTradAttribut(1), 1) : "";
}

std::string GameManager::GoalText(const QVectorN& wish) {
  std::string key = "mission_" + std::to_string(wish.code), single = key + "_one";
  std::string text =
      Data_GameVocab::GetTexte(wish.x == 1 && DiveZiz::gamevocab.dicoVocab.contains(single) ? single : key);
  auto [x, y, z] = kindsOf(wish.code);
  text = replaced(text, "#X", textOf(wish.x, x));
  text = replaced(text, "#Y", textOf(wish.y, y));
  return replaced(text, "#Z", textOf(wish.z, z));
}

void GameManager::DisplayGoal(const List<Ref<Label>>& textes, const List<Ref<Object>>& coches,
                              const List<Ref<Label>>& statuts, bool barrer) {
  if (!scenCombatActuel || !data) return;
  auto& wishes = scenCombatActuel->objectifs;
  auto progress = scenCombatActuel->GetEvoMission(data->continentActu);
  for (int i = 0; i < wishes.size(); ++i) {
    if (!wishes[i]) continue;
    bool met = progress && progress->objectifsOK.at(i);
    if (auto label = partOf(textes, i)) {
      label->text = GoalText(*wishes[i]);
      label->struck = met && barrer;
      if (auto tick = partOf(coches, i)) tick->active(met);
    }
    if (auto status = partOf(statuts, i)) status->text = progress ? progress->GetTextCompletion(wishes[i]) : "";
  }
}
