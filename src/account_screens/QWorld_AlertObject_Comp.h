// What is wrong with a field, said below it. Words and rose edge stay until the player changes the field.
#pragma once

#include "engine/ui/Parts.h"
#include "engine/ui/TextField.h"

class QWorld_AlertObject_Comp final : public Component {
 public:
  DESCRIBED(QWorld_AlertObject_Comp, Component)

  Ref<Label> txtAlert;
  Ref<TextField> field;

  void ShowAlert(const std::string& text);
  void HideAlert();

  void onCreated() override;

 private:
  Task<> shake();
};

// With a text by its key.
void alert(const Ref<QWorld_AlertObject_Comp>& beside, const char* key);
