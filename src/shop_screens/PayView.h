// What all steps of a payment share: each is a part of the payment window, shows what is bought, and asks the payment
// manager for everything else.
#pragma once

#include "core/QData_Enum_Analytics.h"
#include "engine/ui/Parts.h"

class QWPay_Manager;
class QWPay_UIWin_General;
struct QWPayPack_Data;
struct QWPayTransaction_Data;

// The pack in a payment's windows: its picture, what it gives, its price.
class PayPack final : public Component {
 public:
  DESCRIBED(PayPack, Component)
  Ref<Image> picture, shelf;
  Ref<Label> title, description, price, gives;
  Ref<Label> line;  // what it gives, in one line

  void SetupPack(const Ptr<QWPayPack_Data>& shown);
  void onFrame() override;  // The picture may still be on its way.

 private:
  Ptr<QWPayPack_Data> pack;
};

class PayView : public Component {
 public:
  DESCRIBED(PayView, Component)
  Ref<PayPack> WidgetPack;
  Ref<Button> btnClose;

  bool isOpen() const { return object().active(); }

 protected:
  // Shows the step of the payment under way; false when there is none.
  bool open(QData_Enum::AnalyticEvent event);
  void hide() { object().active(false); }

  static QWPay_Manager* manager();
  static QWPay_UIWin_General* window();
  static Ptr<QWPayTransaction_Data> transaction();
  static void closeWindow();
};
