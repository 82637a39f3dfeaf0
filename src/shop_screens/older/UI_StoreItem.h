// A pack of the older gateway: a tile of its store, and what is bought in the windows of its payments.
#pragma once

#include "core/records/PackPaiement.h"
#include "engine/Event.h"
#include "engine/ui/Parts.h"

struct QData_GroupeTarifaire;

class UI_StoreItem final : public Component {
 public:
  DESCRIBED(UI_StoreItem, Component)

  enum class ItemCategory { None, Dedicated, Default };  // Of the player's country, or of the world's market.

  Ref<Button> button;  // In a payment there is none.
  Ref<Image> image;
  Ref<Image> ground;         // In its market's colour.
  Ref<Object> highlighted;   // Behind what is special.
  Ref<Object> LoadingPanel;  // In place of a picture that is still on its way.
  Ref<Label> name, description, gain, price;

  Ptr<PackPaiementV2> Pack;
  Event<Ref<UI_StoreItem>> onClick;

  // False for a pack without a market: nobody can buy it.
  bool SetData(const Ptr<PackPaiementV2>& pack);
  Ptr<QData_GroupeTarifaire> GroupeTarifaire() const;
  ItemCategory GetCategory() const;
  void UpdateColor();
};
