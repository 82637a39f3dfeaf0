#include "core/QCore_Condition.h"

FIELDS(QCore_Condition, libelle, listeConditions, tempval)

bool QCore_Condition::IsSet(const Ptr<QCore_Condition>& condition) {
  return condition && condition->listeConditions != nullptr &&
         condition->listeConditions.find([](auto& group) { return group && !group->listeVectN.empty(); });
}

Task<bool> QCore_Condition::TestAllConditions(bool videFaux, Args parameters) const {
  auto groups = listeConditions;  // This record may be gone after a wait.
  if (videFaux && !groups.find([](auto& group) { return !group->SublistVide(); })) co_return false;
  bool holds = true;
  for (auto& group : groups) {
    for (auto& test : group->listeVectN) {
      holds = co_await EvaluateCondition(test, parameters);
      if (!holds) break;
    }
    if (holds) break;
  }
  co_return holds;
}

Task<bool> QCore_Condition::TestAllEtConditions(Ptr<QData_SubList> ouCondition) {
  for (auto& test : ouCondition->listeVectN)
    if (!co_await EvaluateCondition(test)) co_return false;
  co_return true;
}
