// The world map: the land where the player is, with its stages, and the buttons that lead everywhere else. A land is a
// template in assets/templates/maps, with a marker (Comp_Etape) for each of its stages.
//
// Windows that open over the map hold its camera still: see Comp_HoldsMap.h.
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/draw/Camera.h"
#include "engine/task/Task.h"
#include "engine/type/DateTime.h"
#include "engine/ui/Parts.h"

class Comp_Etape;
class QComp_Continent;
struct Data_ScenarioCombat;
struct QData_Continent;

class UI_WinContinent final : public QMonoSingleton<UI_WinContinent> {
 public:
  DESCRIBED(UI_WinContinent, Component)

  bool disableCameraMove = false;       // While a window lies over the map.
  inline static DateTime previousDate;  // The day on which the run before ended.
  inline static Event<> OnTravelled;    // The player has reached another land.

  List<Ref<Comp_Etape>> btn_Levels;       // The land's stages.
  List<Ptr<QData_Continent>> continents;  // By id; the first is none.
  int maxLevelHp = 0;                     // The best life level among the heroes.

  static void SetPreviousDate();

  // For such windows: nothing where there is no map.
  static void FreezeCamera(bool on) {
    if (auto& map = Instance()) map->disableCameraMove = on;
  }

  // Whether fingers reach the map: no window and no lesson lies over it. A mere banner leaves it free.
  static bool IsFree();

  // Asks the older gateway about payments that were left open there.
  static void CheckPendingpayments();

  // --- The land ---

  // Shows the land where the player is now.
  Task<> Init(bool fromTravel);
  static void EndTravel() { OnTravelled(); }

  // --- Stages ---

  // Shows all markers anew, one after the other, nearest to this stage first; below 0: to the next thing to do.
  Task<> RefreshAllKnob(bool focusCamera, int priorityId, bool loadingMask);
  static Task<> RefreshOneKnob(int idEtape, bool focusCamera);
  // Finds the heroes' best levels. With `refresh` the markers show again what is too hard for them.
  void EvaluateKnobsMaskState(bool refresh);
  // None where the land has no such stage.
  static Ref<Comp_Etape> GetKnoobEtape(int scenarioCombatID);
  // The camera goes there as soon as it is free: to the marker, else to the stage, else to the next thing to do.
  void FocusToActiveLvl(const Ref<Comp_Etape>& target, int specificScenario = -1);

  // A stage was touched: leads to it, or tells why not. True when the way was open.
  Task<bool> OpenCharacterSelectUI(int _idScenarioCombat, Ref<Comp_Etape> compEtape, bool noStatsCheck);

  void onCreated() override;
  void onStart() override;
  void onFrame() override;

 private:
  bool hasMap(int id) const;
  bool storyLeadsTo(int id) const;
  bool buildLand();
  Task<> tellNews();
  void tellOfStories();
  void bindButtons();
  void showButtons();
  int nextThing() const;
  Vec3 viewOf(const Comp_Etape& marker) const;
  void placeCamera(bool fromTravel);
  void focus();
  void CullKnoobsVisibility();
  void arrive();
  void HerosDataInit();
  void countSession();
  void tellOfAdverts();
  Task<> growShop();
  void explainLock(const Data_ScenarioCombat& stage, const Comp_Etape& marker) const;

  Ref<Camera> cam;
  Ref<Object> lands;  // Holds the land that is shown.
  Ref<QComp_Continent> land;
  Ref<Object> loaderImage;
  Ref<Button> btn_Option, btn_Store, btn_voyage, btn_wiki, btn_heros, btn_exploration;
  Ref<Label> btn_voyage_PuceIndicator;  // How many finds wait in other lands.
  Ref<Label> newPages;                  // How many pages of the encyclopaedia are new.

  float timerButton = 2.5f;  // Seconds in which the buttons don't react yet, unless the player sees them before.
  bool isInit = false, initializing = false;
  int idLastEtape = -1;  // The stage to show.
  int round = 0;         // Of showing the markers; a new one ends the one before.
  bool isFocus = false, isFocussing = false;
  std::optional<Vec3> focusPoint;
};
