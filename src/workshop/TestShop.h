// Packs and ways to pay that no studio sells, for looking at the shop's windows.
#pragma once

#include "core/QWorld_Enum_Shop.h"
#include "shop/QWPayMoyenPaiement_Data.h"
#include "shop/QWPayPack_Data.h"

namespace TestShop {

List<Ptr<QWPayMoyenPaiement_Data>> GenerateMoyenPaiements();
List<Ptr<QWPayPack_Data>> GeneratePacks();
// Those that are shown there, the first ones; all of them where there are fewer.
List<Ptr<QWPayPack_Data>> GetPack(QWorld_Enum::QwPayTagUx typeAffichageShop, int nbre);

}  // namespace TestShop
