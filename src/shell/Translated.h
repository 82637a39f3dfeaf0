// Gives the label of its object a text of the interface, in the player's language. For texts that no code sets.
#pragma once

#include "engine/object/Component.h"

class Translated final : public Component {
 public:
  DESCRIBED(Translated, Component)

  std::string key;
  bool required = false;  // The label of what must be filled in: a mark tells it.

  void onCreated() override;
  void onEnabled() override { show(); }
  void onDestroyed() override;

 private:
  void show();
  int listener = 0;
};
