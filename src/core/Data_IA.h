// An enemy's brain: for each place in the line its own list of rules.
#pragma once

#include "combat/QIA_Synapse.h"
#include "core/QData_TextGame.h"

struct Data_IA {
  DESCRIBED(Data_IA)

  int id = 0;
  Ptr<QData_TextGame> textData = make<QData_TextGame>();
  List<Ptr<QIA_Synapse>> synapseList;
  int nbSynapse = 3;
  bool isBossIA = false;
};
