// The page of one hero or foe. A foe stands there twice, asleep and awake; touch them.
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/object/Template.h"
#include "engine/ui/Parts.h"
#include "engine/ui/Slider.h"
#include "shell/ICoreBaseUIWindow.h"

struct Data_Heros;
struct Data_Warrior;

class UI_WinWikiHeros final : public QMonoSingleton<UI_WinWikiHeros>, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinWikiHeros, Component)

  Ref<Label> Title, Description, txt_back;
  List<Ref<Label>> StatsNames, values;  // strength, defence, life, armour, rhythm
  List<Ref<Slider>> bars;
  Ref<Image> PersoImage;  // the ground
  Picture heroGround, foeGround;
  Ref<Object> asleep, awake;  // where the figures stand
  Ref<Object> snores;
  Ref<Button> closeBtn, BackBtn, btnVoirPouvoir, wakeUp, snore;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args& parameters) override { return OpenWindow(parameters); }

 private:
  void fill(const Data_Heros& hero);
  void fill(const Data_Warrior& foe);
  void describe(const struct QData_StatsGame& who);
  void showStats(const std::array<int, 5>& now, const std::array<int, 5>& most);
  Object& stand(const Template& figure, const Ref<Object>& place, bool awake);
};
