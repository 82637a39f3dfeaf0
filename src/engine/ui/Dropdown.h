// Shows one of several texts, and all of them to choose from when it is pressed.
#pragma once

#include "engine/Event.h"
#include "engine/draw/Label.h"
#include "engine/ui/Control.h"

class Dropdown final : public Control {
 public:
  DESCRIBED(Dropdown, Control)

  List<std::string> options;
  Ref<Label> caption;
  Ref<Object> panel;   // Holds the list, and is hidden while nobody chooses.
  Ref<Object> sample;  // A hidden row of the list, with a button and a label: copied for each option.

  int value() const { return choice; }
  // Tells of a change, also when code makes it, unless told otherwise.
  void value(int to, bool tell = true);
  Event<int> changed;

  void open();
  void close();

  void onCreated() override { close(); }
  void onTap() override;
  void onBeforeDrawing() override;

 private:
  int choice = 0;
};
