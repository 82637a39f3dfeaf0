#include "shop_screens/OpenBoutique.h"

#include "shop/QWPay_Manager.h"

FIELDS(OpenBoutique, btnOpenBoutique)

void OpenBoutique::onStart() {
  onClick(btnOpenBoutique, [] {
    if (QWPay_Manager::instance) QWPay_Manager::instance->OpenBoutique();
  });
}
