// Changes the player's game: bolts, AP, stars, how far the story is, a hero's lessons. The options' credits button
// opens it while the doors are open, and there it changes the real game. What is typed stays a plan until "Validate";
// the switches act at once.
#pragma once

#include "shell/ICoreBaseUIWindow.h"
#include "workshop/Bench.h"

struct Data_Heros;

class UI_WinSaveInGame final : public Bench, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinSaveInGame, Bench)

  // How many stars the stages of a continent get, and whether its epic ones get them too.
  struct VostraEvo {
    int EtoilesParEtape = 0;
    bool EtapesBonusAussi = false;
  };
  std::vector<VostraEvo> VostraParContinent{{0, false}, {2, false}, {2, false}};
  bool AjusterVostras = false;  // gives stars without a limit, and says 180 in the end

  bool OpenWindow(const Args&) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args& parameters) override { return OpenWindow(parameters); }
  static void CloseUI();
  Task<> ValiderParam();

  // Where the story is after so many steps: which main stages are won by then, which continents open.
  struct Story {
    std::vector<std::pair<int, int>> won;  // continent, stage
    std::vector<int> opened;
    std::string name;  // of the last stage
  };
  static Task<Story> GetNameNiveauStoryVar(int storyVar);

  void ResetHero();
  void MoveLeft() { turn(-1); }
  void MoveRight() { turn(1); }
  std::string GetHeroName() const;

  Ref<TextField> input_Energy, input_Ap, input_etoileVostra, input_StoryVar;

 protected:
  void build() override;

 private:
  void addSwitch(const std::string& name, bool& value);
  Task<> OnGetEtapeName(std::string typed);
  void turn(int way);
  int giveStars(int continent, int left);
  Ptr<Data_Heros> chosen() const;

  std::string txt_EtapeLinkToStoryVar, txt_valStoryVarActual;
  inline static int cpteurIdHero = 0;
};
