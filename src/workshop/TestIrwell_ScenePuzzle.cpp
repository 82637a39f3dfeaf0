#include "workshop/TestIrwell_ScenePuzzle.h"

#include "core/DiveZiz_Data.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_Diapo.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Numbers.h"
#include "engine/ui/Parts.h"
#include "shell/SoundManager.h"
#include "storyboard/UI_WinDiapo.h"

FIELDS(TestIrwell_ScenePuzzle, IdDiapoALire)

void TestIrwell_ScenePuzzle::build() {
  Object& slideshow = Template("storyboard/slideshow").copy(*panel().parent());
  slideshow.active(false);

  heading("Slideshow");
  Choices shows;
  for (auto& show : DiveZiz::GetDiapositives(true).result())
    if (show && !show->diapo.empty()) shows.emplace_back(show->id, show->textData->nameTitle);
  fill(&picker([this](int id) { IdDiapoALire = id; }), shows);
  if (IdDiapoALire < 0 && !shows.empty()) IdDiapoALire = shows[0].first;
  button("Play Diapo", [this] {
    if (UI_WinDiapo::Instance()) UI_WinDiapo::Instance()->openUI(true, {IdDiapoALire});
  });

  heading("Music");
  for (auto& [name, value] : valuesOf<QData_Enum::TransitionType>())
    button(name, [value = value] {
      if (SoundManager::instance) SoundManager::instance->FadeInFadeOut(value);
    });

  heading("Language");
  for (auto language : {QData_Enum::Langue::Francais, QData_Enum::Langue::Anglais})
    button(nameOf(language), [language] { QTrad_Manager::ChangeLanguage(+language); });
  reading([] {
    auto language = static_cast<QData_Enum::Langue>(GameManager::data->langue());
    return filled("Langue actuelle : {0}\n{1}", language,
                  language == QData_Enum::Langue::Anglais ? "A tales of a gem" : "L'histoire d'une gemme");
  });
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
