#include "shop_screens/PaidPack.h"

#include "core/QTrad_Manager.h"
#include "engine/sound/AudioSource.h"
#include "shop/QWPayPack_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/PayView.h"

FIELDS(PaidPack, pack, title)

void PaidPack::onStart() {
  auto& payments = QWPay_Manager::instance;
  auto bought = payments ? payments->takeBought() : std::vector<Ptr<QWPayTransaction_Data>>();
  if (!bought.empty()) {
    setText(title, vocab("Pay_Done"));
    if (auto* voice = object().inParents<AudioSource>()) {
      voice->clip = Clip("jingles/purchase");
      voice->play();
    }
  }
  // Several that came late lie there together, and have no one price.
  auto only = bought.size() == 1 ? bought[0]->Pack() : nullptr;
  if (only && !only->prixAafficher.empty())
    pack->SetupPack(only);
  else
    object().active(false);
}
