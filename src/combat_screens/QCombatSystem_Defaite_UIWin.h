// After a lost fight: the hero sleeps, and there are three ways on. Bolts wake him up and the same fight goes on;
// another hero tries; or it is enough for today.
#pragma once

#include "engine/object/Template.h"
#include "engine/task/Task.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

struct Data_Glyphe;
struct Data_Heros;

class QCombatSystem_Defaite_UIWin final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QCombatSystem_Defaite_UIWin, Component)

  Ref<Label> txtTitle, txtbtnReplay, replayEclairNbr, txtbtnChangeHero, txtBtnRunAway;
  Ref<Label> txtNearly;   // How many were left.
  Ref<Label> txtPromise;  // What waking up brings.
  Ref<Button> btnRePlay, btnChangeHero, btnRunAway;
  Ref<Image> otherFace;       // Somebody who could go in his place.
  int reviveEclaireCost = 0;  // Bolts; 0 is 2.
  Ref<Object> heroIllustrationParent, illustrationHero, foes, land;
  Vec3 HeroScale;
  Ptr<Data_Heros> HerosActuel;

  // The hero who fell asleep.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args& parameters) override;
  bool RefreshWindow(const Args&) override { return true; }
  // Without it the fight would stand still for ever.
  bool AllowSystemNavigationBack() const override { return false; }

  void onEnabled() override { sleep(); }

 private:
  void OpenWin(const Ptr<Data_Heros>& herosActuel);
  void showFight();
  void sleep();
  void Replay();
  void ChangeHero();
  static Task<> RunAway();

  List<std::pair<Ptr<Data_Glyphe>, int>> packed;  // For this fight. Meanwhile he may look at the next one's breakfast.
};
