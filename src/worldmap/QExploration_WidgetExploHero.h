// A hero in the list of explorers: at home and ready to go, or away for so long.
#pragma once

#include "engine/ui/Parts.h"

struct Data_Heros;

class QExploration_WidgetExploHero final : public Component {
 public:
  DESCRIBED(QExploration_WidgetExploHero, Component)

  Ref<Image> img_heroIcon, ground;
  Ref<Label> txt_heroName, txt_state, txt_timeRestant;
  Ref<Button> btn_widgetBtn, btn_envoyer, btn_details;  // The first is the whole row.

  void InitWidget(const Ptr<Data_Heros>& hero);

  void onFrame() override;

 private:
  void draw(bool exploring);
  void ask();

  Ptr<Data_Heros> _currentHero;
  std::optional<bool> etat;  // Away or not, as it is drawn.
};
