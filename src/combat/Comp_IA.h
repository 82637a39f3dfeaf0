// An enemy's brain: what it does next, and when. The player's moves and the blows that it takes are its clock.
#pragma once

#include "engine/object/Component.h"

class Comp_Warrior;
struct Data_IA;
struct Data_Skill;

class Comp_IA final : public Component {
 public:
  DESCRIBED(Comp_IA, Component)

  Ref<Comp_Warrior> compWarrior;
  Ptr<Data_IA> dataIA;
  int tour = 0;                       // decisions so far
  int protectionApresXdecisions = 0;  // the last one that a rule waited for
  int lastSkill = 0;
  int ToursGamePlay = 0, ToursMax = 0;  // turns that it has had, and needs

  void InitialiseIA(const Ref<Comp_Warrior>& warrior, const Ptr<Data_IA>& ia);
  // More turns. Those of the board count only for who stands behind.
  void UpdateTour(bool fromBoard, int amount);
  void ResetTour() { ToursGamePlay = 0; }
  void PauseTour(float seconds) { tourPauseChrono += seconds; }
  bool Rests() const { return tourPauseChrono > 0; }

  void onEnabled() override;
  void onDisabled() override;
  void onFrame() override;

 private:
  bool held() const;
  bool knows(int skill);
  void show();
  void ChooseSkill();
  void WaitForATB();
  void ApplySkill();

  bool choosingSkill = false;
  float tourPauseChrono = 0;
  int _actionForcedTour = -1;
  int listeners[2] = {0, 0};
};
