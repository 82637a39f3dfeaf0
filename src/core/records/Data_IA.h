// An enemy's brain: for each place in the line its own list of rules. The first rule whose conditions all hold says
// what to do.
#pragma once

#include "core/records/QData_TextGame.h"
#include "core/records/QVectorN.h"
#include "engine/type/Ref.h"

class Comp_IA;

struct QIA_Neurone {
  DESCRIBED(QIA_Neurone)
  List<Ptr<QVectorN>> conditions;                  // codes of QData_Enum::IACondition
  Ptr<QVectorN> actionNeurone = make<QVectorN>();  // a code of QData_Enum::IAAction
  int nbContition = 0;                             // how many conditions are tested
  int tourForced = -1;                             // turns before the skill goes off; below 1 the skill's own
  bool OneOnly = false, dejaExecuter = false;
  Ref<Comp_IA> compIA;  // whose it is

  // Whether the rule holds now. One that may hold only once is used up then.
  bool EvaluateCondition();
  bool CheckCondition(const QVectorN& cond) const;
};

struct QIA_Synapse {
  DESCRIBED(QIA_Synapse)
  List<Ptr<QIA_Neurone>> neuroneList;
  int nbNeurone = 1;  // how many rules are consulted

  void InitialiseData(Comp_IA& brain);
  Ptr<QIA_Neurone> ChooseNeurone() const;
};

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
