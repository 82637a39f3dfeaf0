// Where the game goes next: from the mode that the change starts from, and the player's progress.
#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Number.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Diapo.h"
#include "shell/LoadingManager.h"
#include "shell/SoundManager.h"
#include "shell/UI_WinOption.h"
#include "storyboard/UI_WinDiapo.h"

using GameManager::data;
using GameManager::scenCombatActuel;
using QData_Enum::ModeGameplay;
using QData_Enum::SceneLoad;
using QData_Enum::TransitionType;

namespace {

// New players begin in the midst of the story, with the stage of this id; the next one follows at once.
constexpr int firstStage = 10, secondStage = 11;
constexpr int heroOfTheStory = 1;

void playMusic(TransitionType transition, const Clip& own = {}) {
  if (SoundManager::instance) SoundManager::instance->FadeInFadeOut(+transition, own);
}
// Each hero sings along in a way of his own.
void playFightMusic(TransitionType transition) {
  playMusic(transition, data && data->heroActuelData ? data->heroActuelData->sonCombat : Clip());
}

void playMusicOfStage() {
  switch (+scenCombatActuel->tipe) {
    case 0: playFightMusic(TransitionType::ContinentCombat); break;
    case 1: playMusic(TransitionType::ContinentCombatBonus); break;
    case 2: playMusic(TransitionType::ContinentCombatBoss); break;
  }
}

SceneLoad go(ModeGameplay mode, SceneLoad scene) {
  DiveZiz::Log("[Scene]- Next scene is {0}", scene);
  if (data) data->modeGameplay = +mode;
  return scene;
}
SceneLoad goToTitle() { return go(ModeGameplay::Nowloading, SceneLoad::Titre); }
SceneLoad goToMap() { return go(ModeGameplay::Continent, SceneLoad::Continent); }
SceneLoad goToFight() { return go(ModeGameplay::Combat, SceneLoad::PuzzleCombat); }
SceneLoad goToSlideshows() { return go(ModeGameplay::Diapositive, SceneLoad::Diapositive); }

bool isStoryBegun() {
  return !data->GameSavedEvo || !data->GameSavedEvo->gameEvo || data->GameSavedEvo->gameEvo->storyVar >= 2;
}

// A 0 in such a list means that there is none.
bool hasSlideshows(const List<int>& slideshows) {
  return slideshows != nullptr && !slideshows.empty() && !slideshows.contains(0);
}

// Whether there is one that the player hasn't seen.
bool queueUnseen(const List<int>& slideshows) {
  UI_WinDiapo::videoClip.clear();
  UI_WinDiapo::exModeGameplay = data->exmodeGameplay;
  bool found = false;
  for (int id : slideshows)
    if (!data->diaposVues.contains(id)) {
      UI_WinDiapo::listDiapo.add(id);
      found = true;
    }
  return found;
}

// In the land where the player is.
bool wasWon(int stage) {
  if (!data || !DiveZiz::IsInRange(data->evoMission, data->continentActu)) return false;
  auto& progress = data->evoMission[data->continentActu]->listeDataEvoMission;
  return DiveZiz::IsInRange(progress, stage) && progress[stage]->isLevelPass;
}

Task<> chooseStage(int id) {
  auto stage = co_await DiveZiz::GetScenarioCombat(id, 1, false);
  if (!stage) throw std::runtime_error("there is no stage " + std::to_string(id));
  scenCombatActuel = stage;
}

Task<SceneLoad> fromTitle() {
  int stages = data->evoMission[1]->listeDataEvoMission.size();
  if (!data->dejaplay) {
    if (stages <= firstStage) co_return goToTitle();
    playMusic(TransitionType::AcceuilIntro);
    co_await chooseStage(firstStage);
    UI_WinDiapo::videoClip.clear();
    UI_WinDiapo::listDiapo = {GameManager::DiapoIntroID};
    if (scenCombatActuel->diapoDebut != nullptr) UI_WinDiapo::listDiapo.addAll(scenCombatActuel->diapoDebut);
    UI_WinDiapo::exModeGameplay = data->exmodeGameplay;
    co_return goToSlideshows();
  }
  if (!isStoryBegun() && stages > secondStage - 1) {
    co_await chooseStage(secondStage);
    GameManager::SwapHeros(heroOfTheStory);
    playFightMusic(TransitionType::ContinentCombat);
    co_return goToFight();
  }
  // Who closed the game over a won fight hears the end of its story now, and comes to the map then.
  if (wasWon(data->LastUnlockVar)) {
    auto last = co_await DiveZiz::GetScenarioCombat(data->LastUnlockVar, data->continentActu, true);
    if (last && hasSlideshows(last->diapoFin) && queueUnseen(last->diapoFin)) {
      UI_WinDiapo::exModeGameplay = +ModeGameplay::Combat;
      playMusic(TransitionType::AcceuilIntro);
      co_return goToSlideshows();
    }
  }
  playMusic(TransitionType::CombatContinent);
  co_return goToMap();
}

SceneLoad fromFight() {
  if (scenCombatActuel && wasWon(scenCombatActuel->id) && hasSlideshows(scenCombatActuel->diapoFin) &&
      queueUnseen(scenCombatActuel->diapoFin)) {
    playMusic(TransitionType::AcceuilIntro);
    return goToSlideshows();
  }
  playMusic(TransitionType::CombatContinent);
  return goToMap();
}

SceneLoad fromMap() {
  if (!scenCombatActuel) throw std::runtime_error("no stage was chosen");
  if (data->GameSavedEvo && data->GameSavedEvo->gameEvo->storyVar == 1) GameManager::SwapHeros(heroOfTheStory);
  if (hasSlideshows(scenCombatActuel->diapoDebut) && queueUnseen(scenCombatActuel->diapoDebut)) {
    playMusic(TransitionType::AcceuilIntro);
    return goToSlideshows();
  }
  playMusicOfStage();
  return goToFight();
}

// To the title or the map, whichever the player comes from.
SceneLoad goBackTo(ModeGameplay place) {
  bool title = place == ModeGameplay::TitreLogo;
  playMusic(title ? TransitionType::logoTitle : TransitionType::CombatContinent);
  return title ? go(ModeGameplay::TitreLogo, SceneLoad::Titre) : goToMap();
}

SceneLoad fromSlideshows() {
  auto start = ModeGameplay(UI_WinDiapo::exModeGameplay);
  if (std::exchange(UI_WinOption::isReview, 0) > 0) return goBackTo(start);
  if (start == ModeGameplay::Combat) return goBackTo(start);
  if (start != ModeGameplay::TitreLogo && start != ModeGameplay::Continent) return goToTitle();
  if (!data->dejaplay)
    playFightMusic(TransitionType::IntroCombat);
  else if (scenCombatActuel)
    playMusicOfStage();
  return goToFight();
}

// The player wants to see the introduction, or all his lessons, again. Afterwards the game is back where it was.
Task<SceneLoad> toReview(ModeGameplay from) {
  List<int> again;
  if (UI_WinOption::isReview == 1) again.add(GameManager::DiapoIntroID);
  if (UI_WinOption::isReview == 2)
    for (auto& diapo : co_await DiveZiz::GetDiapositives(true))
      if (diapo && diapo->tipeDiapo == QData_Enum::TipeDiapo::Tutoriel && data->diaposVues.contains(diapo->id))
        again.add(diapo->id);  // Those to come keep their place.
  if (again.empty()) {
    UI_WinOption::isReview = 0;
    co_return goBackTo(from);
  }
  UI_WinDiapo::videoClip.clear();
  UI_WinDiapo::listDiapo = again;
  UI_WinDiapo::exModeGameplay = +from;
  playMusic(TransitionType::AcceuilIntro);
  co_return goToSlideshows();
}

}  // namespace

Task<SceneLoad> LoadingManager::GetNextScene(ModeGameplay lastScene, bool afterLogOut) {
  GameManager::previousModeGameplay = +lastScene;
  if (data) data->modeGameplay = +ModeGameplay::Nowloading;
  bool leaves = afterLogOut && (lastScene == ModeGameplay::TitreLogo || lastScene == ModeGameplay::Continent);
  if (leaves) co_return go(ModeGameplay::Nowloading, SceneLoad::Logo);
  bool reviews =
      lastScene == ModeGameplay::TitreLogo || lastScene == ModeGameplay::Continent || lastScene == ModeGameplay::Combat;
  if (reviews && UI_WinOption::isReview > 0) co_return co_await toReview(lastScene);
  switch (lastScene) {
    case ModeGameplay::TitreLogo: {
      try {
        co_return co_await fromTitle();
      } catch (const std::exception& error) {
        DiveZiz::LogError("[Scene] - Cannot Load Scene: {0} ", error.what());
      }
      playMusic(TransitionType::logoTitle);
      co_return go(ModeGameplay::Nowloading, SceneLoad::Continent);
    }
    case ModeGameplay::Combat: co_return fromFight();
    case ModeGameplay::Continent: co_return fromMap();
    case ModeGameplay::Diapositive: co_return fromSlideshows();
    case ModeGameplay::Logo:
      if (SoundManager::instance) SoundManager::instance->InitBGM();  // Who turned the music off hears no first notes.
      playMusic(TransitionType::logoTitle);
      co_return go(ModeGameplay::TitreLogo, SceneLoad::Titre);
    default:
      DiveZiz::LogWarning("[Scene]- want to Load a scene from {0} to Invalid scene", lastScene);
      co_return goToTitle();
  }
}
