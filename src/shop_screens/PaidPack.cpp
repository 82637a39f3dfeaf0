#include "shop_screens/PaidPack.h"

#include "core/QTrad_Manager.h"
#include "engine/sound/AudioSource.h"
#include "shop/QWPayPack_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/PayView.h"

FIELDS(PaidPack, pack, title)

void PaidPack::onStart() {
  show(pack, false);
  tell(true);
}

// Another purchase may join the first one while its goods still lie there.
void PaidPack::onFrame() { tell(false); }

void PaidPack::tell(bool opens) {
  auto& payments = QWPay_Manager::instance;
  auto fresh = payments ? payments->takeBought(opens) : std::vector<Ptr<QWPayTransaction_Data>>();
  if (fresh.empty()) return;
  bought.insert(bought.end(), fresh.begin(), fresh.end());
  setText(title, vocab("Pay_Done"));
  if (auto* voice = object().inParents<AudioSource>()) {
    voice->clip = Clip("jingles/purchase");
    voice->play();
  }
  // Several have no one price.
  auto only = bought.size() == 1 ? bought[0]->Pack() : nullptr;
  bool priced = only && !only->prixAafficher.empty();
  if (priced) pack->SetupPack(only);
  show(pack, priced);
}
