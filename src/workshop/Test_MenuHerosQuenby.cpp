// AP and stars at hand while the heroes' window stands above: what they buy shows at once.
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "shell/QCore_UIManager.h"
#include "workshop/Bench.h"

class Test_MenuHerosQuenby final : public Bench {
 public:
  DESCRIBED(Test_MenuHerosQuenby, Bench)
  Test_MenuHerosQuenby() : Bench(192) {}

  static constexpr std::array<int, 6> valPasScore{1, 5, 10, 100, 500, 1000};
  int indexPasScore = 2;

  void ChangePasCore(int sens) { indexPasScore = std::clamp(indexPasScore + sens, 0, 5); }
  void ChangeScore(int sens) { change(GameManager::data->score, sens, 999999); }
  void ChangeEtoile(int sens) { change(GameManager::data->etoiles, sens, 999); }

 protected:
  void build() override;

 private:
  void change(int& value, int sens, int most) const {
    value = std::clamp(value + sens * valPasScore[indexPasScore], 0, most);
  }
};
FIELDS(Test_MenuHerosQuenby, indexPasScore)

void Test_MenuHerosQuenby::build() {
  for (int sens : {-1, 1}) {
    std::string sign = sens < 0 ? "- " : "+ ";
    button(
        sign + "step", [this, sens] { ChangePasCore(sens); }, small);
    button(
        sign + "AP", [this, sens] { ChangeScore(sens); }, small);
    button(
        sign + "stars", [this, sens] { ChangeEtoile(sens); }, small);
  }
  reading([this] { return filled("Pas valeur :  {0}", valPasScore[indexPasScore]); }, third);
  reading([] { return filled("Score :{0}", GameManager::data->score); }, third);
  reading([] { return filled("Etoiles : {0}", GameManager::data->etoiles); }, third);
  auto open = [] { QCore_UIManager::OpenWindow("QHeroesManagement_MenuHero_WIN", {GameManager::data->heroActuelID}); };
  button("Heroes", open, small);
  button(
      "Rich", [] { GameManager::data->score = 1500000; }, small);
  button(
      "+ story", [] { ++GameManager::data->storyVar; }, small);
  reading([] { return filled("Story Var : {0}", GameManager::data->storyVar); }, third);
  later(open);
  inFront();
  GameManager::data->storyVar = std::max(0, GameManager::data->storyVar);
}
