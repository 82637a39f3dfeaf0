// One of the lands, and the way there.
#pragma once

#include "core/records/QData_TextGame.h"
#include "engine/draw/Picture.h"
#include "engine/object/Template.h"

struct QData_Continent {
  DESCRIBED(QData_Continent)
  int id = 0;  // from 1 on
  Ptr<QData_TextGame> textData = make<QData_TextGame>();
  Picture icon, illustration;
  List<int> coupVoyages;             // the fare
  Template animVoyage, goContinent;  // the journey and the map
  int idStorySwitchComingSoon = 0, majMin = 0;
  int nbVostra = 0;  // how many stars there are
};
