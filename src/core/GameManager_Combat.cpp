#include "core/GameManager_Combat.h"

#include "core/DiveZiz.h"
#include "core/DiveZiz_Number.h"
#include "core/DiveZiz_Thread.h"
#include "core/Extensions.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Continent.h"
#include "core/records/QData_Diapo.h"
#include "engine/object/World.h"
#include "shell/LoadingManager.h"
#include "shell/SoundManager.h"
#include "storyboard/UI_WinDiapo.h"

namespace GameManager {

namespace {

using QData_Enum::SceneLoad;

AT_START = Features::reset([] { regenHerosEnCombat = {}; });

// Whether a record is there and pleases the caller.
template <class T>
bool pleases(const Ptr<T>& record, const std::function<bool(const Ptr<T>&)>& condition) {
  return record && (!condition || condition(record));
}

// Plays the slideshows that the player hasn't seen, with their music, then goes on.
void playUnseen(const List<int>& diapos, const Action& then) {
  List<int> unseen;
  for (int id : diapos)
    if (!data->GameSavedEvo->gameEvo->diaposVues.contains(id)) unseen.add(id);
  if (unseen.empty()) return then();
  if (DiveZiz::sauvegardeAuto) SavePartie(DiveZiz::slotSauvegardeActu);  // Who is called away keeps what he has chosen.
  if (SoundManager::instance) SoundManager::instance->FadeInFadeOut(+QData_Enum::TransitionType::AcceuilIntro);
  UI_WinDiapo::Instance()->OpenDiapo(then, unseen);
}

// Takes the bolt and leaves. Between two fights the loading screen may show a slideshow.
void leave(const Ptr<QData_Diapo>& slideshow, const Action& pay = {}) {
  // What is paid for a fight that never comes would be lost.
  if (LoadingManager::LoadingScreenActive()) return;
  if (data) {
    if (pay) pay();
    data->data_Energie->RemoveVodavaz();
    data->exmodeGameplay = static_cast<int>(QData_Enum::ModeGameplay::Continent);
  }
  bool fromCombat = CurrentScene() == SceneLoad::PuzzleCombat;
  LoadingManager::LoadScene(SceneLoad::Nowloading, false, fromCombat ? slideshow : nullptr);
}

}  // namespace

bool SwapHeros(int idHero) {
  if (!data || data->heroesData == nullptr || data->heroesData.empty()) return false;
  auto& heroes = data->heroesData.items();
  auto found = std::find_if(heroes.begin(), heroes.end(), [&](auto& hero) { return hero && hero->id == idHero; });
  bool known = found != heroes.end();
  data->heroActuelID = known ? idHero : 0;
  data->heroActuelIndex = known ? static_cast<int>(found - heroes.begin()) : 0;
  data->heroActuelData = heroes[data->heroActuelIndex];
  return true;
}

Task<bool> CanLauchThisCombat(int idHero, int idScenario, int idContinent, int idRegion,
                              std::function<bool(const Ptr<Data_Heros>&)> heroCondition,
                              std::function<bool(const Ptr<Data_ScenarioCombat>&)> scenarioCondition,
                              std::function<bool(const Ptr<QData_Continent>&)> continentCondition,
                              std::function<bool(const Ptr<Data_RegionCombat>&)> regionCondition, bool skipEnergy) {
  if (!data || !data->data_Energie) co_return false;
  auto* hero = data->heroesData.find([&](auto& one) { return one && one->id == idHero; });
  if (!hero || !pleases(*hero, heroCondition)) co_return false;
  if (!pleases(co_await DiveZiz::GetScenarioCombat(idScenario, idContinent, true), scenarioCondition)) co_return false;
  if (!pleases(co_await DiveZiz::GetRegionCombat(idRegion, true), regionCondition)) co_return false;
  if (!pleases(co_await DiveZiz::GetContinent(idContinent, true), continentCondition)) co_return false;
  co_return skipEnergy || data->data_Energie->CanLunchCombat() || DiveZiz::GodMode;
}

void LancerLoading() {
  if (asyncScene.empty())
    asyncScene = nameSceneLoading;
  else
    theWorld().load(std::exchange(asyncScene, ""));
}
void LanceCombat(int) { LancerLoading(); }
void LanceCarteContinent(const std::string&) { LancerLoading(); }
void LanceTitreLogo(bool) { theWorld().load(nameSceneTitre); }

Task<> LaunchCombat(int idHero, int idScenario, int idContinent, List<std::pair<Ptr<Data_Glyphe>, int>> glyphes,
                    int idPreviousStage, std::function<void()> pay) {
  auto stage = co_await DiveZiz::GetScenarioCombat(idScenario, idContinent, false);
  auto previous = co_await DiveZiz::GetScenarioCombat(idPreviousStage, idContinent, false);
  if (!data || !stage) co_return;
  auto region = co_await DiveZiz::GetRegionCombat(stage->regionId, true);
  Ptr<QData_Diapo> slideshow;
  if (previous && !stage->LoadingDiapoID_Debut && previous->LoadingDiapoID_Fin)
    slideshow = co_await DiveZiz::GetDiapositive(previous->LoadingDiapoID_Fin, false);
  if (!region) co_return;

  Task<> launched = DiveZiz::RunOnTheMainThreadAsync([=] {
    if (LoadingManager::LoadingScreenActive() || !SwapHeros(idHero)) return;
    scenCombatActuel = stage;
    listGlypheEquiper = glyphes;
    regenHerosEnCombat.add(data->heroActuelID);
    auto go = [=] {
      if (data) data->scoreCombat = 0;
      leave(slideshow, pay);
      if (DiveZiz::sauvegardeAuto) SavePartie(DiveZiz::slotSauvegardeActu);
    };
    if (!previous || !UI_WinDiapo::Instance()) return go();
    playUnseen(previous->diapoFin, [=] { playUnseen(stage->diapoDebut, go); });
  });
  co_await launched;
}

void NextCombat() { leave(nullptr); }

Task<bool> CanShowHudGlyphes() {
  if (!data || (data->GameSavedEvo && data->GameSavedEvo->gameEvo->storyVar < 2)) co_return false;
  auto glyphes = co_await DiveZiz::GetGlyphes(true);
  co_return glyphes.find(
      [](auto& one) { return one && one->visiblehudVostra > 0 && one->visiblehudVostra <= data->etoiles; }) != nullptr;
}

Ptr<Data_EvoMission> GetEvoMission(int idContinent, int idScenario) {
  return Extensions::Find(GetEvoMissionByContinent(idContinent), [&](auto& one) { return one.id == idScenario; });
}

List<Ptr<Data_EvoMission>> GetEvoMissionByContinent(int idContinent) {
  if (!data || idContinent <= 0 || !DiveZiz::IsInRange(data->evoMission, idContinent)) return {};
  return data->evoMission[idContinent]->listeDataEvoMission;
}

Ptr<Data_Skill> GetSkillEvoById(int idSkill) {
  if (data)
    for (auto& hero : data->heroesData)
      if (hero && hero->skillEvo != nullptr)
        if (auto* found = hero->skillEvo.find([&](auto& skill) { return skill && skill->id == idSkill; }))
          return *found;
  return nullptr;
}

}  // namespace GameManager
