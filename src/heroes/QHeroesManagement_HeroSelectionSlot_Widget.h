// One hero of the picker: his face, and what he waits for. Its parts have the keys below.
#pragma once

#include "core/QData_Enum_Game.h"
#include "engine/Event.h"
#include "engine/ui/Parts.h"
#include "shell/QCoreBaseUI.h"

class QHeroesManagement_HeroSelectionSlot_Widget final : public QCoreBaseUI {
 public:
  DESCRIBED(QHeroesManagement_HeroSelectionSlot_Widget, QCoreBaseUI)
  static constexpr char HERO_NAME[] = "txt_heroName", HERO_IMG[] = "img_heroPic", HERO_BTN[] = "btn_heroBtn",
                        SELECTION_IMG[] = "img_selection";

  Ref<Object> locked, away, asleep;
  Ref<Label> stars;  // that a locked one waits for

  Event<int> OnClick;  // Also when the chosen one comes home or is unlocked meanwhile.

  // False for what can't be a slot: a hero without an id, a template without a button.
  bool Initialization(int HeroID, const Picture& picture, const std::string& heroName);
  void SetSelectionState(bool state);
  int HeroID() const { return currentHeroID; }

  void onFrame() override;

 private:
  template <class T>
  void each(const char* key, const std::function<void(T&)>& act) const;
  void paint(bool chosen);
  void showState();

  int currentHeroID = -1;
  QData_Enum::EtatDuHero shown = {};
  bool isSelected = false, lastState = false;
};
