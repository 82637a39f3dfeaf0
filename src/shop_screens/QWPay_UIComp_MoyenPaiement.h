// One way to pay, to choose or only to see.
#pragma once

#include "engine/Event.h"
#include "engine/object/Template.h"
#include "engine/ui/Parts.h"
#include "shop/QWPayMoyenPaiement_Data.h"

class QWPay_UIComp_MoyenPaiement final : public Component {
 public:
  DESCRIBED(QWPay_UIComp_MoyenPaiement, Component)
  Ref<Button> myButton;
  Ref<Label> txtDetails;
  Ref<Image> logo;
  Ref<Image> frame;  // lit once it is chosen

  Ptr<QWPayMoyenPaiement_Data> moyenPaiement_Data;
  Event<Ptr<QWPayMoyenPaiement_Data>> MoyenPaiementSelected;

  void SetupComp(const Ptr<QWPayMoyenPaiement_Data>& data, bool canClick);
  void SelectMoyenPaiement();
  void onFrame() override;  // The logo may still be on its way.
};

// A row of them. Without `chosen` they are only shown.
class QWPay_UIWidget_PaiementMethodList final : public Component {
 public:
  DESCRIBED(QWPay_UIWidget_PaiementMethodList, Component)
  Ref<Object> paiementMethodParent;
  Template paiementMethodPrefabs;

  void SetupComp(const List<Ptr<QWPayMoyenPaiement_Data>>& means,
                 const std::function<void(Ptr<QWPayMoyenPaiement_Data>)>& chosen = nullptr);
};
