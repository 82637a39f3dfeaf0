// A land on the list of journeys: where the player is, where the ferry goes, or still asleep.
#pragma once

#include "engine/ui/Parts.h"

struct QData_Continent;

class UI_Comp_Continent final : public Component {
 public:
  DESCRIBED(UI_Comp_Continent, Component)

  Ref<Image> illustrationContinent_img;
  Ref<Object> puceContinentJouer_img, nouveauContinent_img;  // "You are here"; "New"
  Ref<Label> txt_continentName, txt_nbreEtoileGagner, txt_nbreBatailleEpique;
  Ref<Button> thisButton, fare;

  // A tap asks for the way there, or tells that the player is there already.
  void SetUpUICompContinent(const QData_Continent& land, int price, std::function<void(int)> travel);
};
