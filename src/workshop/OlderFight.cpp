// The older way into a fight: a carousel of heroes, breakfast, the fight itself. And the strip of heroes of those days.
#include "combat_screens/older/UI_WinChooseGlyph.h"
#include "combat_screens/older/UI_WinChoosePerso.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/object/World.h"
#include "services/QAdsSystem_Manager.h"
#include "shell/UI_CanvasScalerAutoFit.h"
#include "workshop/Bench.h"

class OlderFight final : public Bench {
 public:
  DESCRIBED(OlderFight, Bench)

 protected:
  void build() override;

 private:
  static void choose(int stage);
  void openHeroes();
  void openBreakfast();

  Ref<UI_WinChoosePerso> heroes;
  Ref<UI_WinChooseGlyph> breakfast;
};
FIELDS(OlderFight)

using GameManager::data;
using GameManager::scenCombatActuel;

void OlderFight::build() {
  QAdsSystem_Manager::Initialisation();
  auto& canvas = theWorld().scene().addChild("older windows");
  canvas.add<Canvas>().order = 100;
  canvas.add<UI_CanvasScalerAutoFit>();
  heroes = Template("fight/older/hero-choice").copy(canvas).get<UI_WinChoosePerso>();
  breakfast = Template("fight/older/glyph-choice").copy(canvas).get<UI_WinChooseGlyph>();
  auto& strip = Template("fight/older/hero-strip").copy(*panel().parent());
  strip.anchors({{1, 0.5f}, {1, 0.5f}});
  strip.at(Vec2(-60, 0));

  heading("The older way into a fight");
  Choices stages;
  for (auto& stage : DiveZiz::GetScenarioCombats(data->continentActu, true).result())
    if (stage && stage->numeroEtape > 0) stages.emplace_back(stage->id, stage->textData->nameTitle);
  fill(&picker(choose), stages);
  choose(scenCombatActuel ? scenCombatActuel->id : stages[0].first);
  nextRow();
  button("Heroes", quarter, [this] { openHeroes(); });
  button("Breakfast", quarter, [this] { openBreakfast(); });
  button("15 stars", quarter, [] { GameManager::EtoileUpdate(15); });
  button("God mode", quarter, [] { DiveZiz::GodMode = !DiveZiz::GodMode; });
  reading([] {
    return filled("{0}, {1} stars{2}", scenCombatActuel->textData->nameTitle, data->etoiles,
                  DiveZiz::GodMode ? ", god mode" : "");
  });
  later([self = Ref<OlderFight>(this)] {
    if (self) self->openHeroes();
  });
}

void OlderFight::choose(int stage) {
  scenCombatActuel = DiveZiz::GetScenarioCombat(stage, data->continentActu, false).result();
}

void OlderFight::openHeroes() {
  heroes->OpenMenu(scenCombatActuel, data->heroActuelID, data->continentActu, -1, nullptr);
}

void OlderFight::openBreakfast() {
  breakfast->OpenWin(data->heroActuelID, scenCombatActuel->id, 0, data->continentActu);
}
