// AP and stars at hand while the heroes' window stands above: what they buy shows at once.
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "engine/object/World.h"
#include "heroes/QHeroesManagement_SkillSlot_Widget.h"
#include "heroes/older/OlderHeroes.h"
#include "heroes/older/UI_WinMenuHeros.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "workshop/Bench.h"
#include "workshop/Workshop.h"
#include "worldmap/QExploration_Manager.h"

class Test_MenuHerosQuenby final : public Bench {
 public:
  DESCRIBED(Test_MenuHerosQuenby, Bench)
  Test_MenuHerosQuenby() : Bench(256) {}

  static constexpr std::array<int, 6> valPasScore{1, 5, 10, 100, 500, 1000};
  int herosPartie = -1;  // below 0: the present one
  int indexPasScore = 2;

  void ChangePasCore(int sens) { indexPasScore = std::clamp(indexPasScore + sens, 0, 5); }
  void ChangeScore(int sens) { change(GameManager::data->score, sens, 999999); }
  void ChangeEtoile(int sens) { change(GameManager::data->etoiles, sens, 999); }

 protected:
  void build() override;

 private:
  // Today's windows close, and the older ones, which are none of the interface's.
  static void clear();
  // The present hero's stats or his skills, where there is no room for tabs. A second press takes them away.
  void showSwitch();
  Ref<Object> widget;

  void change(int& value, int sens, int most) const {
    value = std::clamp(value + sens * valPasScore[indexPasScore], 0, most);
  }
};
FIELDS(Test_MenuHerosQuenby, herosPartie, indexPasScore)

void Test_MenuHerosQuenby::build() {
  if (herosPartie >= 0) GameManager::SwapHeros(herosPartie);
  for (int sens : {-1, 1}) {
    std::string sign = sens < 0 ? "- " : "+ ";
    button(sign + "step", small, [this, sens] { ChangePasCore(sens); });
    button(sign + "AP", small, [this, sens] { ChangeScore(sens); });
    button(sign + "stars", small, [this, sens] { ChangeEtoile(sens); });
  }
  reading(quarter, [this] { return filled("Pas valeur :  {0}", valPasScore[indexPasScore]); });
  reading(quarter, [] { return filled("Score :{0}", GameManager::data->score); });
  reading(quarter, [] { return filled("Etoiles : {0}", GameManager::data->etoiles); });
  reading(quarter, [] { return filled("Story Var : {0}", GameManager::data->storyVar); });
  auto open = [] {
    clear();
    QCore_UIManager::OpenWindow("QHeroesManagement_MenuHero_WIN", {GameManager::data->heroActuelID});
  };
  button("Heroes", small, open);
  button("Restart", small, [] { Workshop::LoadLevelAsync(); });
  button("Rich", small, [] { GameManager::data->score = 1500000; });
  button("+ story", small, [] { ++GameManager::data->storyVar; });
  // The older sheet's questions, before a hero goes and before he is called home.
  button("Mission", small, [] {
    clear();
    showOlderHeroes("sheet");
    UI_WinMenuHeros::Instance()->BtnFx_MissionHeros();
  });
  button("Recall", small, [] {
    Action recall = [] {
      int hero = GameManager::data->heroActuelID;
      QExploration_Manager::RetrieveHeroFromExploration(hero);
      GameManager::data->listHeroEnMission[hero] = false;
    };
    QCore_UIManager::OpenModal<UI_WinMessageSystem>(
        {QData_Enum::TypePopUpPersonaliser::PopUp_AnnulerExploration, recall});
  });
  for (auto [caption, window] : {std::pair("Older sheet", "sheet"), {"Older skills", "change"}})
    button(caption, [window] {
      clear();
      showOlderHeroes(window);
    });
  button("Stats or skills", [this] { showSwitch(); });
  later(open);
  inFront();
  GameManager::data->storyVar = std::max(0, GameManager::data->storyVar);
}

void Test_MenuHerosQuenby::clear() {
  QCore_UIManager::CloseAll();
  if (auto* older = theWorld().scene().child("heroes/older-windows")) older->destroy();
}

void Test_MenuHerosQuenby::showSwitch() {
  if (widget) return widget->destroy();
  clear();
  widget = Template("heroes/stats-or-skills").copy(panel());
  widget->anchors({{0.5f, 1}, {0.5f, 1}});
  widget->pivot({0.5f, 0});
  widget->at({});
  auto& hero = GameManager::data->heroActuelData;
  widget->eachInChildren<QHeroesManagement_SkillSlot_Widget>([&](auto& slot) { slot.InitSlotskill(hero); });
}
