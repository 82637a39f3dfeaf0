// The welcome offer's basket: what it holds, what it costs, how long it is there.
#pragma once

#include "engine/Event.h"
#include "engine/ui/Parts.h"
#include "shop/QWPayPack_Data.h"

class QWPay_UIWidget_PromoItem final : public Component {
 public:
  DESCRIBED(QWPay_UIWidget_PromoItem, Component)

  Ref<Label> txt_nomPack, txt_recompenses, txt_oldPrice, txt_newPrice;
  Ref<Label> txt_countDown;
  Ref<Object> countDownPanel;
  Ref<Image> img_packPicture;
  Ref<Object> LoadPanel;  // while the picture is on its way
  Ref<Button> btn_buy;

  Event<Ptr<QWPayPack_Data>> PackSelected;

  void SetupWidget(const Ptr<QWPayPack_Data>& pack);
  void SelectPack();

  void onFrame() override { UpdateChrono(); }

 private:
  Task<> LoadPackImage();
  void UpdateChrono();

  Ptr<QWPayPack_Data> myPack;
};
