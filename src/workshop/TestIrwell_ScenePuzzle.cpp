#include "workshop/TestIrwell_ScenePuzzle.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Diapo.h"
#include "engine/Loop.h"
#include "engine/Numbers.h"
#include "engine/ui/Parts.h"
#include "storyboard/UI_WinDiapo.h"
#include "workshop/Workshop.h"

FIELDS(TestIrwell_ScenePuzzle, IdDiapoALire)

void TestIrwell_ScenePuzzle::build() {
  Object& slideshow = Template("storyboard/slideshow").copy(*panel().parent());
  slideshow.active(false);

  heading("Slideshow");
  Choices shows;
  for (auto& show : DiveZiz::GetDiapositives(true).result())
    if (show && !show->diapo.empty()) shows.emplace_back(show->id, show->textData->nameTitle);
  auto choose = [this](int id) {
    IdDiapoALire = id;
    indexDiapo = 0;
  };
  fill(&picker(choose), shows);
  if (IdDiapoALire < 0 && !shows.empty()) IdDiapoALire = shows[0].first;
  button("Play Diapo", [this] {
    if (UI_WinDiapo::Instance()) UI_WinDiapo::Instance()->openUI(true, {IdDiapoALire});
  });
  button("After a fight", [this] { playThenLeave(IdDiapoALire); });
  step = &button("Slide by slide", [this] { changeDiapo(); });
  nextRow();
  diapoImage = &picture(all, 300);
  show(diapoImage, false);

  heading("Language");
  for (auto language : {QData_Enum::Langue::Francais, QData_Enum::Langue::Anglais})
    button(nameOf(language), [language] { QTrad_Manager::ChangeLanguage(+language); });
  button("Quit", endLoop);
  reading([] {
    auto language = static_cast<QData_Enum::Langue>(GameManager::data->langue());
    return filled("Langue actuelle : {0}\n{1}", language,
                  language == QData_Enum::Langue::Anglais ? "A tales of a gem" : "L'histoire d'une gemme");
  });
}

// As the game plays it when the first stage is won: the map follows.
void TestIrwell_ScenePuzzle::playThenLeave(int id) {
  if (!UI_WinDiapo::Instance()) return;
  UI_WinDiapo::exModeGameplay = +QData_Enum::ModeGameplay::Combat;
  GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(1, 1, false).result();
  UI_WinDiapo::Instance()->openUI(false, {id});
}

void TestIrwell_ScenePuzzle::changeDiapo() {
  auto slideshow = DiveZiz::GetDiapositive(IdDiapoALire, true).result();
  if (slideshow && slideshow->diapo.has(indexDiapo)) {
    show(diapoImage, true);
    return setPicture(diapoImage, slideshow->diapo[indexDiapo++]);
  }
  indexDiapo = 0;
  step->interactable = false;
  Workshop::LoadLevelAsync("fight");
}

bool TestIrwell_ScenePuzzle::InSquare(Vec2 pos, Vec2 fixedPos, float sizeX, float sizeY) {
  return pos.x > fixedPos.x - sizeX && pos.x <= fixedPos.x + sizeX && pos.y > fixedPos.y - sizeY &&
         pos.y <= fixedPos.y + sizeY;
}

Int2 TestIrwell_ScenePuzzle::InSquareIndex(Vec2 pos, Vec2 startPoint, Vec2 endPoint, Int2 gridSize) {
  if (pos.x < startPoint.x || pos.y < startPoint.y || pos.x >= endPoint.x || pos.y >= endPoint.y) return {-1, -1};
  Vec2 way = pos - startPoint, all = endPoint - startPoint;
  float x = way.x / all.x * static_cast<float>(gridSize.x), y = way.y / all.y * static_cast<float>(gridSize.y);
  DiveZiz::Log("X index is {0}; Y index is {1}", textOf(x), textOf(y));
  return {toInt(x), toInt(y)};
}
