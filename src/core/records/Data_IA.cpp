#include "core/records/Data_IA.h"

#include "combat/QIA_Synapse.h"

FIELDS(Data_IA, id, textData, synapseList, nbSynapse, isBossIA)

void Data_IA::InitialiseData(Comp_IA& brain) {
  for (auto& rules : synapseList) rules->InitialiseData(brain);
}

Ptr<QIA_Neurone> Data_IA::ChooseNeurone(int waypoint) const {
  return synapseList.has(waypoint) ? synapseList[waypoint]->ChooseNeurone() : nullptr;
}
