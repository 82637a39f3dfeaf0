// The foes of a stage, in the order in which they come. They drop in one after the other.
#pragma once

#include "engine/object/Component.h"
#include "engine/object/Template.h"
#include "engine/task/Task.h"

struct Data_ScenarioCombat;

class QCombatSystem_EnnemisList_UIWidget final : public Component {
 public:
  DESCRIBED(QCombatSystem_EnnemisList_UIWidget, Component)

  Template ennemisPrefabs;
  Ref<Object> enemiItemParent;  // A row; many foes stand closer together, and very many are smaller too.
  bool shrinks = false;         // All of them are smaller rather than close; very many share one picture for each kind.
  bool afterFight = false;      // Those who were woken up have their eyes open.
  int first = 0, most = 0;      // Only so many, from that one on; 0 is all.

  Task<> InitWidget(Ptr<Data_ScenarioCombat> stage);

 private:
  float shareOfSize(int foes, float spacing) const;
  void makeRoom(int foes);

  int fillings = 0;  // So far. Only the last one goes on.
};
