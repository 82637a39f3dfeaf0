#include "storyboard/QStoryboarding_RoleRealisateur.h"

#include "combat/QCombat_Manager.h"
#include "core/DiveZiz.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QStoryboarding_RoleTrigger.h"
#include "core/data/DiveZiz_Assets.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QStoryboarding_RolePage.h"
#include "engine/Clock.h"
#include "engine/object/World.h"
#include "shell/LoadingManager.h"
#include "shell/UI_CutOutComp.h"

FIELDS(QStoryboarding_RoleRealisateur, _mainCutoutMask, _finger, _stagePointer, _heroTutosID, _onLoadDelay)

using QData_Enum::TipePageDeclencheur;

namespace {

constexpr float betweenPasses = 0.05f;  // Seconds.

AT_START = Features::service([] { Template("storyboard/director").copy(theWorld().lasting()); });

std::string namesOf(const List<Ptr<QStoryboarding_RolePage>>& pages) {
  std::string all = "\n{";
  for (auto& page : pages) all += "- " + page->_name + "\n";
  return all + "}";
}

// The part of the save in which played pages stand.
Ptr<QData_SaveGameEvo> progress() {
  auto& data = GameManager::data;
  return data && data->GameSavedEvo ? data->GameSavedEvo->gameEvo : nullptr;
}

// Won or lost: the windows that follow must not wait for a lesson that nobody can finish any more.
bool isFightOver(QData_Enum::SceneLoad scene) {
  return scene == QData_Enum::SceneLoad::PuzzleCombat && QCombat_Manager::combatEnd;
}

// What stands under the key; 0 or false without it.
template <class Key, class Kept>
Kept found(const std::map<Key, Kept>& all, const Key& key) {
  auto place = all.find(key);
  return place == all.end() ? Kept() : place->second;
}

}  // namespace

// --- Life ---

void QStoryboarding_RoleRealisateur::onCreated() {
  if (_instance) return object().destroy();
  _instance = this;
  _isAlive = true;
  loadingBegins = LoadingManager::OnLoadingBegins.add(weak(this, [this](SceneLoad) { leaveScene(); }));
  loadingEnds = LoadingManager::OnLoadingEnds.add(weak(this, &QStoryboarding_RoleRealisateur::OnSceneChanged));
}

void QStoryboarding_RoleRealisateur::onDestroyed() {
  LoadingManager::OnLoadingBegins.remove(loadingBegins);
  LoadingManager::OnLoadingEnds.remove(loadingEnds);
  _isAlive = false;
  leaveScene();
}

void QStoryboarding_RoleRealisateur::onFrame() {
  if (_isCombatPaused) QCombat_Manager::SetCombatTimeScale(0);  // Whoever else sets it meanwhile.
  if (!_isInit) return;
  _onPause = GameManager::isGamePause && _currentScene == SceneLoad::PuzzleCombat;
  if (LoadingManager::LoadingScreenActive()) return;
  for (auto& [page, time] : _rolesLastPlayedChrono) time += theClock().delta();
  if (isFightOver(_currentScene) && _currentStoryboardingRole && !_priorityRoleExecution) _tokenExecution.cancel();
  if (_loadingDataBase || _passCount >= 0 || _currentStoryboardingRole) return;
  if (_evalChrono > 0) _evalChrono -= theClock().delta();
  if (_evalChrono > 0) return;
  _tokenExist = {};
  _passCount = 0;
  DiveZiz::Log("[Tuto] - Start checking for tuto in this scene, with {0} in normal DB and {1} in scenerio DB",
               namesOf(_currentTutoDatabase), namesOf(_currentSceneriDatabase));
  CheckRoles(_tokenExist);
}

// --- The pages of a scene ---

void QStoryboarding_RoleRealisateur::leaveScene() {
  _passCount = -1;
  _tokenExist.cancel();
  endPages();
  ForgetRoleEffects();
  SwapBackHero();  // Who runs away from a fight leaves its hero there.
}

// Whatever plays stops, and doesn't count as played.
void QStoryboarding_RoleRealisateur::endPages() {
  _tokenExecution.cancel();
  _tokenPriority.cancel();
}

void QStoryboarding_RoleRealisateur::OnSceneChanged(SceneLoad scene) {
  leaveScene();
  // Twice: what has only just come belongs to the last scene too.
  for (int i = 0; i < 2; ++i) QStoryboarding_RoleTrigger::Clear(true);
  if (!_isInit || !progress()) return;
  _interrupteursLocaux.clear();
  SaveRolesPlayed();
  _rolesLastPlayedChrono.clear();
  _rolesPlayedInROw.clear();
  if (scene == SceneLoad::PuzzleCombat) {
    if (_nbrCombatSession >= 0) ++_nbrCombatSession;
    _onLoadDelay = 0;
    for (auto& [page, fights] : _rolesConditionChkXCombats) ++fights;
  }
  if (scene == SceneLoad::Continent) _nbrCombatSession = std::max(0, _nbrCombatSession);
  LoadBD(scene);
}

Task<> QStoryboarding_RoleRealisateur::LoadBD(SceneLoad scene) {
  _loadingDataBase = true;
  _currentScene = scene;
  _currentScenarioID = -1;
  _currentTutoDatabase = {};
  _currentSceneriDatabase = {};
  _evalChrono = _onLoadDelay;
  if (auto& stage = GameManager::scenCombatActuel; stage && scene == SceneLoad::PuzzleCombat) {
    _currentScenarioID = stage->id;
    if (stage->role_ListePageScenario) _currentSceneriDatabase = stage->role_ListePageScenario->_rolePages;
  }
  try {
    auto all = co_await DiveZiz::LoadAssetAsync<QStoryboarding_AssetDB>(
        "bd_QAsset_DynamicTutoDB_" + std::to_string(+scene), false);
    if (all)
      for (auto& list : all->ListePagesBD) {
        int every = list->_executerTousLesXcombats;
        if (scene == SceneLoad::Continent && every > 0 && _nbrCombatSession % every != 0) continue;
        DiveZiz::Log("[Tuto] - Checking {0}'s condition to add it to DB", list->_labelName);
        if (!co_await list->_conditionChargement->TestAllConditions(false)) continue;
        DiveZiz::Log("[Tuto] - {0} is added to the current tuto database", list->_labelName);
        _currentTutoDatabase.addAll(list->_rolePages);
      }
  } catch (...) {
    logCaught("the lessons of a scene");
  }
  _loadingDataBase = false;
}

Task<> QStoryboarding_RoleRealisateur::CheckRoles(Cancel exist) {
  while (!exist.cancelled()) {
    if (!_priorityRoleExecution && !isFightOver(_currentScene)) {
      bool ofStage = _passCount % 2 == 1;
      Task<> pass = ofStage ? EvaluerConditionsEtExecuter(_currentSceneriDatabase, _currentScenarioID)
                            : EvaluerConditionsEtExecuter(_currentTutoDatabase, +_currentScene);
      co_await pass;
      if (exist.cancelled()) co_return;
      _passCount = (_passCount + 1) % std::numeric_limits<int>::max();
      if (ofStage) QStoryboarding_RoleTrigger::Clear(false);
    }
    co_await realSeconds(betweenPasses);
  }
}

// Later pages come first.
Task<> QStoryboarding_RoleRealisateur::EvaluerConditionsEtExecuter(List<Page> list, int parentId) {
  if (_currentStoryboardingRole) co_return;
  for (int place = list.size() - 1; place >= 0; --place) {
    Page page = list[place];
    if (page->_playOnlyOnceInScene && _rolesPlayedInROw.count(page->_roleUID)) continue;
    Cancel token = _tokenExecution = {};
    Task<bool> test = QStoryboarding_RolePage::TestCondition(page, parentId);
    bool holds = co_await test;
    if (token.cancelled() || _priorityRoleExecution || LoadingManager::LoadingScreenActive()) co_return;
    if (!holds) continue;
    if (page->_declencheur != TipePageDeclencheur::automatique) {
      // One that waits for its event must not hold up those before it.
      if (!QStoryboarding_RoleTrigger::GetEvent(page->_declencheur)) continue;
      QStoryboarding_RoleTrigger::ConsumeEvent(page->_declencheur, std::numeric_limits<int>::max());
    }
    DiveZiz::Log("[Tuto] - Executing Role {0} from parent ID: {1} and UID: {2}", page->_name, parentId, page->_roleUID);
    Task<> run = ExecuteRole(page, token, false);
    co_await run;
    if (token.cancelled()) co_return;
  }
}

// --- One page ---

Task<> QStoryboarding_RoleRealisateur::ExecuteRole(Page page, Cancel token, bool priorityMode) {
  auto& current = _currentStoryboardingRole;
  if (!page || (current && *current == *page)) co_return;
  current = page;
  _priorityRoleExecution = priorityMode;
  DiveZiz::Log("[Tuto] - {0} is being processed", page->_name);
  ++unfinished;
  Task<bool> commands = QStoryboarding_RolePage::ExecuteCommands(page, token);
  bool played = co_await commands;
  --unfinished;
  if (played && !token.cancelled()) {
    ++_rolesPlayed[page->_roleUID];
    _rolesLastPlayedChrono[page->_roleUID] = 0;
    _rolesPlayedInROw.insert(page->_roleUID);
    _rolesConditionChkXCombats[page->_roleUID] = 0;
    _evalChrono = 1;
    SaveRolesPlayed();
    // Nobody hears a lesson twice because his phone died.
    if (DiveZiz::sauvegardeAuto) GameManager::SavePartie();
  }
  if (current != page) co_return;
  current = nullptr;
  _priorityRoleExecution = false;
  if (_isCombatPaused) SetCombatPause(false);
}

Task<> QStoryboarding_RoleRealisateur::CheckAndForceRole(Page page, int parentID) {
  if (!page || !_instance) co_return;
  Ref<QStoryboarding_RoleRealisateur> self = _instance;
  co_await until([] { return !LoadingManager::LoadingScreenActive(); });
  Task<bool> test = QStoryboarding_RolePage::TestCondition(page, parentID);
  if (!co_await test || !self) co_return;
  self->endPages();
  // What it showed has to go first, or it would take away what this page shows.
  co_await until([&] { return !self || !self->unfinished; });
  if (!self) co_return;
  Cancel token = self->_tokenPriority = {};
  Task<> run = self->ExecuteRole(page, token, true);
  co_await run;
}

// --- What was played ---

void QStoryboarding_RoleRealisateur::SaveRolesPlayed() const {
  auto save = progress();
  if (!save) return;
  save->tutosVus = {};
  for (auto& [key, count] : _rolesPlayed) {
    auto played = make<QVectorN>();
    played->Libelle = key;
    played->x = static_cast<float>(count);
    save->tutosVus.add(played);
  }
}

void QStoryboarding_RoleRealisateur::LoadTutoPlayed() {
  if (!_instance) return;
  _instance->_isInit = true;
  auto& counts = _instance->_rolesPlayed;
  counts.clear();
  if (auto save = progress(); save && save->tutosVus != nullptr)
    for (auto& played : save->tutosVus) counts[played->Libelle] = static_cast<int>(played->x);
}

int QStoryboarding_RoleRealisateur::NombrePlayed(const std::string& roleKey) {
  return _instance ? found(_instance->_rolesPlayed, roleKey) : 0;
}
float QStoryboarding_RoleRealisateur::TimeSinceLastPlayed(const std::string& roleKey) {
  return _instance ? found(_instance->_rolesLastPlayedChrono, roleKey) : 0;
}
int QStoryboarding_RoleRealisateur::XCombatDepuis(const std::string& roleKey) {
  return _instance ? found(_instance->_rolesConditionChkXCombats, roleKey) : 0;
}
bool QStoryboarding_RoleRealisateur::LireInterrupteurLocal(int id) {
  return _instance && found(_instance->_interrupteursLocaux, id);
}

void QStoryboarding_RoleRealisateur::ChangerInterrupteurLocal(int id, bool value) {
  if (_instance) _instance->_interrupteursLocaux[id] = value;
}
