// A slideshow, and the clock that turns its slides.
#pragma once

#include "core/QData_Enum_Story.h"
#include "core/records/QData_TextGame.h"
#include "engine/draw/Picture.h"
#include "engine/object/Template.h"
#include "engine/sound/Clip.h"

struct QData_Diapo {
  DESCRIBED(QData_Diapo)

  int id = 0;
  Ptr<QData_TextGame> textData = make<QData_TextGame>();
  List<Picture> diapo, diapoBilingue;  // the slides, and the English ones of lessons
  Picture thumbNail;
  float delaiUniforme = 3;  // seconds of every slide, unless `LireAvecDelaiUniforme` is off
  bool LireAvecDelaiUniforme = true;
  float chrono = 0;        // seconds left of this slide
  List<float> delaiDiapo;  // seconds of each slide
  QData_Enum::ModeLecture modeLecture = QData_Enum::ModeLecture::semi;
  int index = 0;
  bool fini = false;
  QData_Enum::TipeDiapo tipeDiapo = QData_Enum::TipeDiapo::Histoire;
  bool LectureEnBoucle = false;
  int nbreChamp = 0;  // texts on each slide of a lesson
  Clip musicToPlay;
  std::array<std::string, 2> videoToPlayUrl;
  List<std::string> videoToPlayNames{"", ""};
  int IdContinent = -1;
  QData_Enum::DiapoTutoType tutoType = QData_Enum::DiapoTutoType::aucun;
  bool noSaveWiki = false;  // seeing it leaves no trace in the encyclopaedia
  Template prefabAnimeDiapo;
  bool isDiapoAnime = false;
  int nombreStateAnimator = 0, compteurAnime = 0;
  List<int> allid_Voice;
  Template loadingTutoPrefab;  // what the loading screen shows with it
  bool IsLoadingDiapo = false;
  std::string taughtBy;  // a lesson in which the player has done it; then the card stays only while the game loads

  // Slides, or states of the animation that stands in their place.
  int count() const { return isDiapoAnime && nombreStateAnimator > 0 ? nombreStateAnimator : diapo.size(); }
  void Initialiser(int index);
  void StartChrono();
  // One slide on (1) or back (-1).
  void SwapIndex(int sens);
  // Once a frame, while it is shown.
  void Update();
  void AllAnimeTermine() { compteurAnime = 1; }
};
