// Records of the older gateway that pass through the game.
#pragma once

#include "core/records/PackPaiement.h"

// A pack at a lower price until a day, for whom the condition holds.
struct Zorarivoroz_DataPromotion {
  DESCRIBED(Zorarivoroz_DataPromotion)
  int id = 0;
  std::string name;
  int validity_day = 0, validity_month = 0, validity_year = 0, validity_hour = 0, validity_min = 0;
  Ptr<QCore_Condition> condition = make<QCore_Condition>();
  int nbAchatMax = 0;
  float percent = 0;
  int idPack = 0;
};

// What a partner hears of a purchase in the phone's store.
struct Zorarivoroz_PaiementRequest {
  DESCRIBED(Zorarivoroz_PaiementRequest)
  std::string transactionID, user_id, service_tag;
  List<Ptr<PackPaiement>> packs = nullptr;
  float price = 0;
  std::string paysystem_tag, currency;
};
