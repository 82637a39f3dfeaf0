// The picker: a face for each hero, locked ones too, and a frame that slides to the chosen one. Template heroes/picker.
#pragma once

#include "engine/Event.h"
#include "engine/ui/Parts.h"
#include "engine/ui/ScrollView.h"

class QHeroesManagement_HeroSelectionSlot_Widget;

class QHeroesManagement_HeroSelection_Widget final : public Component {
 public:
  DESCRIBED(QHeroesManagement_HeroSelection_Widget, Component)

  Ref<Object> sample, slotHolder;
  // Also when it appears: with the player's present hero.
  Event<int> OnHeroSelect;
  Ref<Image> img_SelectCardre;
  Ref<ScrollView> list;

  // Makes all slots anew.
  Task<> RefreshAll();
  // False when there is no such hero here.
  bool SetHeroSelectionAtID(int heroID);

  void onEnabled() override;
  void onFrame() override;

 private:
  List<Ref<QHeroesManagement_HeroSelectionSlot_Widget>> heroUISlots;
  Ref<Object> selectedBtnTransform;
};
