// A region: how strong its enemies are, and what its stages share.
#pragma once

#include "core/records/QData_TextGame.h"
#include "engine/draw/Picture.h"
#include "engine/object/Template.h"

struct Data_RegionCombat {
  DESCRIBED(Data_RegionCombat)
  static constexpr int MIN_TOLERANCE_STAT = 3;

  int id = 0, idContinent = 0;
  Ptr<QData_TextGame> textData = make<QData_TextGame>();
  Picture image, regionIllustration;
  int lvHerosMin = 0, lvHerosMax = 99;  // enemies take the hero's level, kept within these
  int toleranceStatHero = 3;
  List<float> MultiEnnemiMin, MultiEnnemiMax;  // what each enemy stat is multiplied by, at the two levels
  List<int> glypheRegion;                      // glyphs found in the bag
  std::array<Template, 10> terrainsCombat;
  List<int> coleurRegion;                         // colours of the board
  std::array<Picture, 10> illustrationFinCombat;  // one of them is shown when a fight is over
  int nombreDeTour = 3;                           // moves that a fight may take; below 1: as many as one likes
  Picture skyMaterial;
  float skyRotation = 0;
};
