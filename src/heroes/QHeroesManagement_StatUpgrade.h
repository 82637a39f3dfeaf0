// Pops up when a level was bought: how much more it is, and how much it is now.
#pragma once

#include "core/QData_Enum_Screens.h"
#include "engine/ui/Parts.h"

class Animator;
struct Data_Heros;

class QHeroesManagement_StatUpgrade final : public Component {
 public:
  DESCRIBED(QHeroesManagement_StatUpgrade, Component)

  Ref<Label> txtstatAdd, txtstatFinal;
  Ref<Image> statIcon;
  Ref<Animator> animator;
  List<Picture> statIcone;  // health, strength, defence, the Round

  void InitComposant(QData_Enum::SlotStats slot, int prevVal, const Ptr<Data_Heros>& heroSelect, bool isCombo);

 private:
  Picture TakeSpriteIcone(QData_Enum::SlotStats stat, bool isCombo) const;

  int told = 0;  // The last one takes it away.
};
