#include "combat_screens/GameManager_Launch.h"

#include "core/DiveZiz.h"
#include "core/DiveZiz_Thread.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Diapo.h"
#include "shell/LoadingManager.h"
#include "shell/SoundManager.h"
#include "storyboard/UI_WinDiapo.h"

namespace GameManager {

namespace {

using QData_Enum::SceneLoad;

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

}  // namespace GameManager
