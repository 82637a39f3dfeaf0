#include "shop_screens/older/UI_StoreItem.h"

#include "core/QTrad_Manager.h"
#include "shell/ImageDownloadManager.h"
#include "shop/Zorarivoroz_PaiementManager.h"

FIELDS(UI_StoreItem, (button, optional), image, name, gain, price)

Ptr<QData_GroupeTarifaire> UI_StoreItem::GroupeTarifaire() const {
  return Pack ? Zorarivoroz_PaiementManager::GetGroupeTarifaire(Pack->GetPrice()->groupe_tarifaire) : nullptr;
}

bool UI_StoreItem::SetData(const Ptr<PackPaiementV2>& pack) {
  Pack = pack;
  auto market = GroupeTarifaire();
  if (!market) return false;
  setText(name, pack->name);
  setText(gain, pack->shortGainDesc);
  setText(price, pack->is_cross_media ? vocab("UI_StoreItem_more") : market->GetPriceToShow(pack->GetPrice()->valeur));
  ::onClick(button, [this] { onClick(this); });
  if (pack->sprite) setPicture(image, pack->sprite);
  if (auto& pictures = ImageDownloadManager::Instance; pictures && !pack->sprite && !pack->picture.empty())
    pictures->InSubFolder("pack_icons")
        .FetchImage(pack->picture, [pack, image = image](bool came, auto&, auto& picture) {
          if (!came) return;
          pack->sprite = picture;
          setPicture(image, picture);
        });
  return true;
}
