#include "core/data/DataFiles.h"

#include "core/QCore_Condition.h"
#include "core/QData_Enum_Combat.h"
#include "core/QData_Enum_Game.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"

using QData_Enum::ComparaisonOperator;
using QData_Enum::TipeCondition;

// What must hold: "storyFrom 2", "played force", "roundReady 3": with three attacks. These are short forms of the
// common tests; any other TipeCondition can be asked by its name and fields.
ENUM(ShortCondition, neverPlayed, played, notPlayed, storyStep, storyFrom, roundReady, roundNotReady, noWindow,
     canBuyLevel, canBuyForce, stageWindow, breakfast, heroStats, heroSkills)

namespace DataFiles {

std::string text(const std::string& name) { return readAsset("data/" + name + ".json"); }
bool has(const std::string& name) { return Files::exists(assetFile("data/" + name + ".json")); }

Ptr<QData_TextGame> texts(QData_Enum::TypeQData kind, int id, const std::string& name) {
  auto texts = make<QData_TextGame>(+kind, id);
  texts->nameTitle = name;
  return texts;
}

List<Ptr<QVectorN>> curve(const std::vector<std::array<float, 2>>& points) {
  List<Ptr<QVectorN>> curve;
  for (auto& [x, y] : points) curve.add(make<QVectorN>(x, y));
  return curve;
}

Ptr<QVectorN> codedFields(int code, std::istream& words, const std::string& place) {
  auto record = make<QVectorN>();
  for (std::string field, value; words >> field;) {
    if (!(words >> value)) throw std::runtime_error(filled("{0}: \"{1}\" has no value", place, field));
    if (auto comparison = valueOf<QData_Enum::ComparaisonOperator>(value)) value = std::to_string(+*comparison);
    bool isNumber = value.find_first_not_of("-.0123456789") == std::string::npos;
    if (!isNumber) value = toJson(value, Form::General);
    readData(*record, "{" + toJson(field, Form::General) + ": " + value + "}", place);
  }
  record->code = code;
  return record;
}

// --- Conditions ---

namespace {

Ptr<QVectorN> test(TipeCondition code, float x = 0, float y = 0) { return make<QVectorN>(+code, x, y); }
Ptr<QVectorN> storyIs(ComparaisonOperator comparison, float step) {
  auto asked = test(TipeCondition::ValeurScenarioPrincipal);
  asked->t = static_cast<float>(+comparison);
  asked->z = step;
  return asked;
}

// A window counts once it has come in.
constexpr float settled = 0.4f;
Ptr<QVectorN> isOpen(TipeCondition window) {
  return test(window, static_cast<float>(+ComparaisonOperator::GreaterOrEqual), settled);
}

void addTests(const List<Ptr<QVectorN>>& tests, const std::string& text, const std::string& place) {
  std::istringstream words(text);
  std::string name, value;
  words >> name >> value;
  float number = std::strtof(value.c_str(), nullptr);
  auto when = valueOf<ShortCondition>(name);
  if (!when) return tests.add(coded<TipeCondition>(text, place));
  constexpr float equal = static_cast<float>(+ComparaisonOperator::Equal), presentHero = -1;
  bool isPlayed = *when == ShortCondition::played;
  auto other = test(TipeCondition::LeTutoYdeLaSceneZaEteLuWfois,
                    static_cast<float>(+(isPlayed ? ComparaisonOperator::GreaterThan : ComparaisonOperator::Equal)));
  switch (*when) {
    case ShortCondition::played:
    case ShortCondition::notPlayed: other->Libelle = value; return tests.add(other);
    case ShortCondition::neverPlayed:
      return tests.add(test(TipeCondition::LenombreDeRepetitionDuTutoDynamique, equal, 0));
    case ShortCondition::storyStep: return tests.add(storyIs(ComparaisonOperator::Equal, number));
    case ShortCondition::storyFrom: return tests.add(storyIs(ComparaisonOperator::GreaterOrEqual, number));
    case ShortCondition::roundReady:
      return tests.add(test(TipeCondition::LeNombreDattaquesDispoEnCombat,
                            static_cast<float>(+ComparaisonOperator::GreaterOrEqual), number));
    case ShortCondition::roundNotReady:
      return tests.add(test(TipeCondition::LeNombreDattaquesDispoEnCombat,
                            static_cast<float>(+ComparaisonOperator::LessThan), number));
    case ShortCondition::noWindow: return tests.add(test(TipeCondition::AuncunMenuNestAffiche));
    case ShortCondition::canBuyLevel: return tests.add(test(TipeCondition::LeHeroActuelUpgradable));
    case ShortCondition::canBuyForce:
      return tests.add(test(TipeCondition::LaStatxduHeroYestUpgradable,
                            static_cast<float>(+QData_Enum::StatsValName::Force), presentHero));
    case ShortCondition::stageWindow:
      if (!value.empty()) tests.add(test(TipeCondition::IDScenarioCombatActuel, equal, number));
      return tests.add(isOpen(TipeCondition::LeMenuSelectionEtapeOuvertDureeYsec));
    case ShortCondition::breakfast: return tests.add(isOpen(TipeCondition::LeMenuSelectionGlypheOuvertDureeYsec));
    case ShortCondition::heroStats: return tests.add(isOpen(TipeCondition::LeMenuHeroOuvertSurStatsDureeYsecondes));
    case ShortCondition::heroSkills: return tests.add(isOpen(TipeCondition::LeMenuHeroOuvertSurSkillsDureeYsecondes));
  }
}

}  // namespace

Ptr<QCore_Condition> conditionOf(const std::vector<std::string>& when, const std::string& place) {
  auto condition = make<QCore_Condition>();
  auto& groups = condition->listeConditions;
  bool begins = true;
  for (auto& text : when) {
    if (std::exchange(begins, text == "or")) groups.add(make<QData_SubList>());
    if (!begins) addTests(groups.back()->listeVectN, text, place);
  }
  return condition;
}

}  // namespace DataFiles
