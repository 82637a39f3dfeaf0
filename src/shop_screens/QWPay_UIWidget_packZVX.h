// One pack, as a tile of the shop and in the views of a payment.
#pragma once

#include "engine/Event.h"
#include "engine/ui/Parts.h"
#include "shop/QWPayPack_Data.h"

class QWPay_UIWidget_packZVX final : public Component {
 public:
  DESCRIBED(QWPay_UIWidget_packZVX, Component)

  Ref<Button> myButton, BtnButton;  // Both choose it; in a payment there are none.
  Ref<Label> nomText, prixText, prixBarreText, descriptionText, Quantite;
  Ref<Image> packImage, BackgroundColor;
  Ref<Label> _Chrono;  // How long an offer still lasts.
  Ref<Object> ChronoPanel;

  Ptr<QWPayPack_Data> myPack;
  Event<Ptr<QWPayPack_Data>> PackSelected;

  void SetupWidget(const Ptr<QWPayPack_Data>& pack);
  void SelectPack();

  void onFrame() override { UpdateChrono(); }

 private:
  void UpdateChrono();
};
