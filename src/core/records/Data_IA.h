// An enemy's brain: for each place in the line its own list of rules.
#pragma once

#include "core/records/QData_TextGame.h"

class Comp_IA;
struct QIA_Neurone;
struct QIA_Synapse;

struct Data_IA {
  DESCRIBED(Data_IA)

  int id = 0;
  Ptr<QData_TextGame> textData = make<QData_TextGame>();
  List<Ptr<QIA_Synapse>> synapseList;
  int nbSynapse = 3;
  bool isBossIA = false;

  void InitialiseData(Comp_IA& brain);
  // The rule that holds now, for who stands at that place of the line.
  Ptr<QIA_Neurone> ChooseNeurone(int waypoint) const;
};
