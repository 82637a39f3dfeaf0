#include "shop_screens/older/UI_StoreItem.h"

#include "core/QTrad_Manager.h"
#include "shell/ImageDownloadManager.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/GatewayScreens.h"

FIELDS(UI_StoreItem, (button, optional), image, (ground, optional), (highlighted, optional), (LoadingPanel, optional),
       name, (description, optional), gain, price)

Ptr<QData_GroupeTarifaire> UI_StoreItem::GroupeTarifaire() const {
  return Pack ? Zorarivoroz_PaiementManager::GetGroupeTarifaire(Pack->GetPrice()->groupe_tarifaire) : nullptr;
}

UI_StoreItem::ItemCategory UI_StoreItem::GetCategory() const {
  auto market = GroupeTarifaire();
  return market && market->is_default ? ItemCategory::Default : ItemCategory::Dedicated;
}

bool UI_StoreItem::SetData(const Ptr<PackPaiementV2>& pack) {
  Pack = pack;
  auto market = GroupeTarifaire();
  if (!market) return false;
  setText(name, pack->name);
  setText(description, pack->description);
  setText(gain, pack->shortGainDesc);
  setText(price, pack->is_cross_media ? vocab("UI_StoreItem_more") : market->GetPriceToShow(pack->GetPrice()->valeur));
  ::onClick(button, [this] { onClick(this); });
  show(highlighted, pack->isSpecial);
  UpdateColor();
  if (pack->sprite) setPicture(image, pack->sprite);
  auto& pictures = ImageDownloadManager::Instance;
  if (!pictures || pack->sprite || pack->picture.empty()) return true;
  auto wait = [image = image, wheel = LoadingPanel](bool on) {
    show(wheel, on);
    show(image, !on || !wheel);
  };
  wait(true);
  pictures->InSubFolder("pack_icons")
      .FetchImage(pack->picture, [pack, wait, image = image](bool came, auto&, auto& picture) {
        wait(false);
        if (!came) return;
        pack->sprite = picture;
        setPicture(image, picture);
      });
  return true;
}

void UI_StoreItem::UpdateColor() {
  auto market = GroupeTarifaire();
  bool coloured = ground && market && GatewayScreens::isColoured(market->style);
  show(ground, coloured);
  if (!coloured) return;
  ground->color = colorOf(market->style->background_color);
  price->color = colorOf(market->style->foreground_color);
}
