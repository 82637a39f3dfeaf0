// A stage on the map: a drum that sleeps until its turn comes, then wakes, and shows the stars that were won there.
#pragma once

#include "engine/anim/Animator.h"
#include "engine/ui/Parts.h"

struct Data_EvoMission;
struct Data_ScenarioCombat;

class Comp_Etape final : public Component {
 public:
  DESCRIBED(Comp_Etape, Component)

  // The map says which stage this is; the rest follows from the stage and the player's progress.
  int IdContinent = 0, IdScenarioCombat = 0;  // without a land it is the map's own

  List<Ref<Object>> stars;   // one for each wish, shown when it is met
  List<Ref<Label>> numbers;  // the stage's number
  Ref<Object> RequiredVostras_panel;
  Ref<Label> RequiredVostras_text;
  Ref<Object> LowLevelMask;  // shown while the heroes are too weak
  Ref<Object> bubble;        // names the story's next stage
  Ref<Label> name;
  Ref<Object> obj_couronne;  // the player leads the ranking of this stage

  // From the stage, once it is loaded.
  int thisStoryVar = 0, thisStoryVisible = 0, VostraPourUnlock = 0;
  int minimumLevel = -1;
  bool interagible = false;  // It may be played.
  float waitTime = 0.9f;     // Seconds in sight until it appears or wakes: the camera is on its way.

  // Reads the stage, once. What isn't loaded is never shown.
  Task<> PreloadStageDatas();
  void DeclareAsVisible() { _canDisplay = true; }
  bool CanDisplay() const { return _canDisplay && stage; }
  // Brings its look up to date with the player's progress.
  void ChangeSkin();
  // The best Force and Defense among the heroes are enough.
  bool HeroesStatsLvlOK() const;
  void RefreshMaskState();

  void onCreated() override;
  void onStart() override;
  void onFrame() override;
  void onDestroyed() override;

 private:
  // What the animator is told as "changeSkin".
  enum Skin { Unseen, Appears, Locked, Wakes, Current, Done };

  Ptr<Data_EvoMission> progress() const;
  void setSkin(Skin skin);
  void showAsNew(Data_EvoMission& progress, Skin rest);
  void showStars(const Data_EvoMission& progress);
  void ShowRequiredVostras(bool on);
  void tellName();
  Task<> showCrown(std::string ranking);
  void tap();

  Ptr<Data_ScenarioCombat> stage;
  int language = 0;
  bool _canDisplay = false;
  bool isAtTheTutoEnd = false;
  Skin news = Unseen;  // An appearance that waits to be played.
};
