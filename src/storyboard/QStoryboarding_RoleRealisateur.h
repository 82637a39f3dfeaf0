// Directs the lessons and scripted scenes. After each change of scene it looks which pages of the scene and of the
// stage may play, plays them one at a time, and remembers in the save how often each was played. There is one, and it
// outlives scenes. Pages are data: see QStoryboarding_RolePage.h.
#pragma once

#include <set>

#include "core/QData_Enum_Game.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Picture.h"
#include "engine/task/Task.h"
#include "engine/ui/Button.h"

struct Data_Heros;
struct Data_IA;
struct Data_Warrior;
struct QStoryboarding_RolePage;
class UI_CutOutComp;
namespace QData_Enum {
enum class TipeCommande : int;
}

class QStoryboarding_RoleRealisateur final : public Component {
 public:
  DESCRIBED(QStoryboarding_RoleRealisateur, Component)
  using Page = Ptr<QStoryboarding_RolePage>;

  // --- What windows and buttons ask ---

  // A page plays: the player's own steps wait, but for the one button that it asks for.
  static bool IsAScenarioPlaying() { return _instance && _instance->_currentStoryboardingRole && !_handsFree; }
  // The same, even while the page asks nothing of the player.
  static bool IsPageUnderWay() { return _instance && _instance->_currentStoryboardingRole; }
  // While one exists the page that plays asks nothing of the player, and holds nothing up.
  struct HandsFree {
    HandsFree() { ++_handsFree; }
    ~HandsFree() { --_handsFree; }
    HandsFree(const HandsFree&) = delete;
  };
  inline static Ref<Button> WaitingThisButton;
  // Both in one: may this button do its work now?
  static bool Allows(const Ref<Button>& button) {
    return !IsAScenarioPlaying() || (button && button == WaitingThisButton);
  }
  static bool IsRealisateurAlive() { return _instance && _instance->_isAlive; }
  // The fight is paused. Lessons that only last a while wait too.
  static bool IsRealisatorOnPause() { return _instance && _instance->_onPause; }

  // --- What fights and saves call ---

  // Plays a page before all others, if its condition holds, and ends when it has ended. At once where there is none.
  static Task<> CheckAndForceRole(Page page, int parentID);
  // Remembers what the loaded save says. Before the first time nothing is played.
  static void LoadTutoPlayed();

  // --- What conditions ask, by a page's key: how often it was played, seconds and fights since then ---

  static int NombrePlayed(const std::string& roleKey);
  static float TimeSinceLastPlayed(const std::string& roleKey);
  static int XCombatDepuis(const std::string& roleKey);
  // Switches of this scene, for its pages.
  static bool LireInterrupteurLocal(int id);
  static void ChangerInterrupteurLocal(int id, bool value);

  // --- Scripted fights ---

  // Another hero fights on, without skills; the lessons' own one when none is named. False when that can't be.
  static Task<bool> Swaphero(Cancel token, Ptr<Data_Heros> target);
  // Gives the player back the hero that a script took away for a fight.
  static Task<> SwapBackHero();
  // He comes at once when there is room in the last wave, which is the one that fights; else with a wave.
  static Task<bool> AddEnemy(Ptr<Data_Warrior> enemy, Ptr<Data_IA> ai, bool forceNewWave);
  // All big gems, or all that wear a skill, go; then the hero comes to rest.
  static Task<bool> StopSpecialGemGameplay(Cancel token);
  static Task<bool> StopSkillGemGameplay(Cancel token);
  // A page may hand on what it suspended: the next one of the scene then suspends that too.
  static void CacheRoleEffects(const QStoryboarding_RolePage& page);
  static void GetLastRoleEffects(const QStoryboarding_RolePage& next);
  static void ForgetRoleEffects();
  // Holds the fighters until it is taken back, or the page that did it ends.
  static void SetCombatPause(bool value);

  // --- What commands point at; none where it isn't on the screen ---

  using TipeCommande = QData_Enum::TipeCommande;
  // The option is the place of one among several.
  static Ref<Button> GetButton(TipeCommande code, int option);
  static Ref<Object> GetHud(TipeCommande code, int option);
  // Whether the code names one thing of the interface. All others light up the fight, the board, or nothing.
  static bool IsPlace(TipeCommande code);
  // The box of a thing, in pixels.
  static Box onScreen(const Object& thing);

  // Darkens the screen, or the part of it that a camera shows, but for a box in pixels. Only the button then reacts.
  struct Light {
    Box box;
    Picture shape;
    std::string text;
    Ref<Button> button;
    Ref<Camera> camera;
  };
  static void CutoutMask(const Light& light);
  static void HideMask();
  // What shows a stage on the map.
  static Ref<Object> GetStagePointer() { return _instance ? _instance->_stagePointer : nullptr; }
  // Light and hand, for a while: as when a window covers what they show.
  static void SetMaskState(bool visible);
  // The player's own hand points there.
  static void Finger(const Box& there);
  static void HideFinger();
  // The thing and the hand on it: what nothing else should cover.
  static Box withFinger(const Box& there);

  void onCreated() override;
  void onFrame() override;
  void onDestroyed() override;

 private:
  using SceneLoad = QData_Enum::SceneLoad;

  void OnSceneChanged(SceneLoad scene);
  void leaveScene();
  Task<> LoadBD(SceneLoad scene);
  Task<> CheckRoles(Cancel exist);
  Task<> EvaluerConditionsEtExecuter(List<Page> list, int parentId);
  Task<> ExecuteRole(Page page, Cancel token, bool priorityMode);
  void endPages();
  static Task<bool> clearGems(Cancel token, Task<> (*remove)(Cancel));
  void SaveRolesPlayed() const;

  inline static Ref<QStoryboarding_RoleRealisateur> _instance;
  inline static int _handsFree = 0;

  Ref<UI_CutOutComp> _mainCutoutMask;
  Ref<Object> _finger, _stagePointer;
  bool _points = false;    // The hand has something to show, seen or not.
  float _onLoadDelay = 5;  // Seconds until the pages of a scene begin. After the first fight of a run there is none.

  // By the key of a page.
  std::map<std::string, int> _rolesPlayed;
  std::map<std::string, float> _rolesLastPlayedChrono;    // This scene's.
  std::set<std::string> _rolesPlayedInROw;                // The same.
  std::map<std::string, int> _rolesConditionChkXCombats;  // Fights since then, of this run.
  std::map<int, bool> _interrupteursLocaux;

  SceneLoad _currentScene = SceneLoad::Logo;
  int _currentScenarioID = 0;  // The stage that is played, or -1.
  List<Page> _currentTutoDatabase, _currentSceneriDatabase;

  Page _currentStoryboardingRole;
  bool _priorityRoleExecution = false;
  int unfinished = 0;  // Pages whose commands are under way; one that was cancelled takes a moment to clear up.
  Cancel _tokenExecution, _tokenPriority, _tokenExist;

  int _heroTutosID = -1;
  Ptr<Data_Heros> _heroBackUp;  // Who fought before the first swap.
  bool _isCombatPaused = false;

  float _evalChrono = 0;
  int _passCount = 0;  // -1 while the pages wait for their delay.
  int _nbrCombatSession = -1;
  bool _isAlive = false, _isInit = false, _loadingDataBase = false, _onPause = false;
  int loadingBegins = 0, loadingEnds = 0;
};
