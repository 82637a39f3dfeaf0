// What is wrong with a field, said below it. The field keeps its rose edge until the player changes it.
#pragma once

#include "engine/ui/Parts.h"
#include "engine/ui/TextField.h"

class QWorld_AlertObject_Comp final : public Component {
 public:
  DESCRIBED(QWorld_AlertObject_Comp, Component)

  Ref<Label> txtAlert;
  Ref<TextField> field;

  void ShowAlert(const std::string& text);
  void HideAlert() { object().active(false); }
  Task<> ActivateAlert(std::string message, float duration);

  void onCreated() override;

 private:
  Task<> shake();
};

// With a text by its key, for as long as all forms show it.
void alert(const Ref<QWorld_AlertObject_Comp>& beside, const char* key);
