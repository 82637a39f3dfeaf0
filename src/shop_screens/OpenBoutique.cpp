#include "shop_screens/OpenBoutique.h"

#include "shop/QWPay_Manager.h"

FIELDS(OpenBoutique, btnOpenBoutique)

void OpenBoutique::onStart() {
  if (!btnOpenBoutique) return;
  btnOpenBoutique->addClick([] {
    if (QWPay_Manager::instance) QWPay_Manager::instance->OpenBoutique();
  });
}
