// Drives the scene of a fight: sets it up, moves board and fighters on, in this order, and opens the last window.
#pragma once

#include "core/QData_Enum_Combat.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Label.h"
#include "engine/object/Template.h"
#include "engine/ui/Button.h"

class Comp_Waypoint;
class QCore_CameraFullScopeAdjust;
class UI_CutOutComp;
struct Data_RegionCombat;

class Comp_Systems final : public Component {
 public:
  DESCRIBED(Comp_Systems, Component)
  using TypeEtatStaticCombat = QData_Enum::TypeEtatStaticCombat;

  // --- What the scene holds for others ---

  Ref<Camera> combatCamera, puzzleCamera, hudsCamera, cutsceneCamera;
  Ref<Object> canvasHud, canvasCombat;  // the HUD; what floats above the fighters
  Ref<Object> menuVictory;
  Ref<Object> readyGo;  // shown when all stands ready: it lets the player play
  Ref<Object> loaderImage;
  Ref<Object> decorRoot, ennemiRoot, spawnPt;  // the land, the enemies, and where they come from
  Ref<Object> CombatLayer;                     // travels in place of the land
  Ref<Comp_Waypoint> firstWaypoint;
  Template prefabWarrior, prefabShadow, prefabStat;  // an enemy, a shadow of its own, its gauges
  std::vector<Picture> gemColors;
  Ref<Button> btnZonePuzzleMax, btnZoneAttackMax;
  Ref<UI_CutOutComp> ZoneCombat_Mask, ZonePuzzle_Mask;
  Ref<Object> handPointer;
  float speedTerrainMove = 5;  // in the world, a second

  // The word on a new attack, and where it shows; how many there are.
  Template TextAttack;
  Ref<Object> ptTextAttack, goAttackMax;
  Ref<Label> TextComboDispo;
  Ref<Animator> animatorAttack;

  // --- Turns: the player's moves ---

  int NombreTours = 0, MaxNombreTours = 0;
  bool Tours_AbsoluteMode = false;  // the last one loses the fight: where stage or region names a limit

  Ptr<Data_RegionCombat> region;
  // Rules that are suspended; the fight asks through QCombat_Manager_StaticEffects.h.
  List<TypeEtatStaticCombat> _statisEffects;

  // --- Great moments ---

  // Lines of speed behind the Round.
  void SetCouloirDeVitesse(bool state, float fadeTime);
  // A solo's own scene. All else stands still meanwhile.
  Task<> ShowUltraVFX(Template scene, std::string state, float duration, float delay, std::function<bool()> cancelled);

  // A word in front of all, there in the world. It goes by itself.
  void PlayPuzzleFX(Vec2 position, const std::string& text, float size);

  void OnZoneMaxPuzzleClick();
  void OnAttackMax();

  // The same fight from its beginning, on this scene. The board stays as it is.
  Task<> Relaunch();
  // Tells developers what the studio's server says of itself.
  static Task<> GetHeaders();

  void onCreated() override;
  void onStart() override { start(); }
  void onEnabled() override;
  void onDisabled() override;
  void onFrame() override;
  void onDestroyed() override;

 private:
  Task<> start();
  void OnPlayerTourUpdate();
  bool isPlayable() const;
  void gateBoard();
  void pauseOnBack();
  void frameCamera();
  void countDown(float delta);
  void UpdateTourATour();
  void showCutscene(bool on);

  Ref<QCore_CameraFullScopeAdjust> cam_combatAduster;
  Ref<Object> couloirDeVitesse, _ultraSpawnPoint;
  float delayHandVisible = 3, chronoHandVisible = 0;
  float ChronoMenuEnd = 3;  // seconds until the last window
  int tmpComboMax = 0, _lastNombreTours = 0, turnListener = 0;
  bool _couloirDeVitesseState = false, _ultraVFX_displayed = false;
  bool pausedByScene = false;
  bool windowStood = false;  // in the last frame
};
