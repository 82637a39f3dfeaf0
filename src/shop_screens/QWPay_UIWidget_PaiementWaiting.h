// A step that the player takes while a payment waits for him: dial the code, look whether it is paid, have the operator
// ask again. The last two count down before they may be used.
#pragma once

#include "core/QWorld_Enum_Shop.h"
#include "engine/ui/Parts.h"

class QWPay_UIWidget_PaiementWaiting final : public Component {
 public:
  DESCRIBED(QWPay_UIWidget_PaiementWaiting, Component)
  using Kind = QWorld_Enum::waitingCompType;

  Ref<Image> frame;  // lit while this is what to do now
  Ref<Label> txtDescription, txtUssdCode;
  Ref<Button> myButton;
  List<Ref<QWPay_UIWidget_PaiementWaiting>> otherWidgets;

  float chronoDedepart = 0, timeElapsed = 0;  // seconds: at the beginning, and still to go
  Kind typeComposant = Kind::aucun;
  std::string codeUssd;
  bool used = false;

  void SetupWidget(int kind);
  void Initialisation(float chrono);
  void light(bool on);

  void onFrame() override;

 private:
  void press();
  void ResetAllOtherButtons();
  void showDial();
  void UpdateChrono();
};
