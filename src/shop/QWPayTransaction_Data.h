// The payment in progress. The player's profile keeps it while the operator has yet to confirm it.
#pragma once

#include "engine/type/Record.h"

struct QWPayTransaction_Data {
  DESCRIBED(QWPayTransaction_Data)
  std::string idQW, facture_code;
  std::string status = "aucun";
  std::string reference, tagPack;
  bool ussVerifyENCours = false;  // waits for the operator
  std::string tagMoyenPaiement, phoneCountrycode, phonePaiement, emailPaiement, textLogDebug;
};
