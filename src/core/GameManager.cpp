#include "core/GameManager.h"

#include "core/Features.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/records/QData_ExplorationEvo.h"
#include "engine/Clock.h"
#include "engine/object/World.h"

namespace GameManager {

void PauseGame() {
  isGamePause = !isGamePause;
  theClock().scale = isGamePause ? 0.001f : 1;
}

namespace {

// By QData_Enum::Langue.
constexpr const char* Locales[] = {"fr", "en", "es", "de", "zh", "ja"};
static_assert(std::size(Locales) == +QData_Enum::Langue::Japonais + 1);
static_assert(std::size(nameScenes) == +QData_Enum::SceneLoad::PuzzleCombat + 1);

// What one player leaves behind is not for the next one of this phone.
AT_START = Features::reset([] {
  scenCombatActuel = nullptr;
  missionActuelle = nullptr;
  listGlypheEquiper = {};
  previousModeGameplay = 0;
  lastSatgePlayed_StoryVar = -1;
  lastStagePlayed_Position = {};
  maxHeroStrengthLvl = maxHeroDefenseLvl = 0;
  counterForAddOneHP = {};
  nodisplayWinSystem = false;
});

}  // namespace

std::string Locale() {
  std::size_t langue = data ? data->langue() : 1;
  return Locales[langue < std::size(Locales) ? langue : 1];
}

std::string GetLangageCode(QData_Enum::Langue langue) {
  auto place = static_cast<std::size_t>(langue);
  return place < std::size(Locales) && langue != QData_Enum::Langue::Mandarin ? Locales[place] : "";
}

QData_Enum::SceneLoad CurrentScene() {
  auto scene = std::find(std::begin(nameScenes), std::end(nameScenes), theWorld().scene().name);
  return scene == std::end(nameScenes) ? QData_Enum::SceneLoad::Logo
                                       : static_cast<QData_Enum::SceneLoad>(scene - nameScenes);
}

List<int> listIdGlypheEquiper() {
  if (!data || !data->GameSavedEvo || data->GameSavedEvo->gameEvo->sacDeCombat == nullptr) return {};
  return data->GameSavedEvo->gameEvo->sacDeCombat;
}

void Reset() {
  energy_VodavazMaxNormaux = 5;
  energy_VodavazMaxBonusJournalier = 0;

  data = make<QData_GameManager>();
  dataExplorationEvo = make<QData_ExplorationEvo>();
  heroesCache = {};
  skillCache = {};
  shopDATA = nullptr;

  tempsAbsence = 0;
  EX_sessionDateLastEnd = 0;
  synchro_NbreSyncAccount = 0;
  asyncScene.clear();
  simulateSaveLaunched = debug_skillTjrsFull = testQuenbyForceRebootPub = false;
  OnCountryChanged.clear();
  isGamePause = false;
  theClock().scale = 1;
}

}  // namespace GameManager
