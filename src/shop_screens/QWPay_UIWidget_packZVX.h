// One pack, as a tile of the shop and in the views of a payment.
#pragma once

#include "engine/Event.h"
#include "engine/ui/Parts.h"
#include "shop/QWPayPack_Data.h"

struct PackPaiementV2;
struct QData_GroupeTarifaire;

class QWPay_UIWidget_packZVX final : public Component {
 public:
  DESCRIBED(QWPay_UIWidget_packZVX, Component)

  Ref<Button> myButton, BtnButton;  // Both choose it; in a payment there are none.
  Ref<Label> nomText, prixText, prixBarreText, descriptionText, Quantite;
  Ref<Image> packImage, BackgroundColor;
  Ref<Label> _Chrono;  // How long an offer still lasts.
  Ref<Object> ChronoPanel;
  Ref<Object> LoadPanel;          // while the picture is on its way
  Ref<Object> SelectionView;      // lit on a chosen one
  Ref<Object> SpecialBackground;  // behind one that its template calls special

  // A template may stand for a pack of the older gateway, on a market of it.
  enum class ItemCategory { None, Dedicated, Default };
  Ptr<PackPaiementV2> Pack;
  Ptr<QData_GroupeTarifaire> GroupeTarifaire;
  ItemCategory GetCategory() const;
  bool IsSelected() const { return SelectionView && SelectionView->activeInTree(); }

  Ptr<QWPayPack_Data> myPack;
  Event<Ptr<QWPayPack_Data>> PackSelected;

  void SetupWidget(const Ptr<QWPayPack_Data>& pack);
  void SelectPack();

  void onFrame() override { UpdateChrono(); }

 private:
  void UpdateChrono();
  Task<> LoadPackImage();
};
