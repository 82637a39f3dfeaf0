// One payment: the pack as it was offered, how it is paid, and by whom. It needs no shop to know what it gives: the
// shop may have changed when the money comes.
#pragma once

#include "engine/type/Record.h"

struct QWPayDevise_Data;
struct QWPayMoyenPaiement_Data;
struct QWPayPack_Data;

struct QWPayTransaction_Data {
  DESCRIBED(QWPayTransaction_Data)
  std::string idQW;
  std::string facture_code;      // the studio's number of the invoice
  std::string status = "aucun";  // a QWorld_Enum::transactionStatut, later the studio's own word
  std::string reference, tagPack;
  bool ussVerifyENCours = false;  // The operator may have asked the player: the money can move.
  std::string tagMoyenPaiement;
  std::string tagAggregateur;   // who carries that means, if anybody does
  std::string market, country;  // of the shop that it was bought in
  std::string phoneCountrycode, phonePaiement, emailPaiement, textLogDebug;

  Ptr<QWPayPack_Data> _pack;
  Ptr<QWPayMoyenPaiement_Data> _moyenPaiement;

  // None where nothing was chosen yet.
  Ptr<QWPayPack_Data> Pack() const;
  void Pack(const Ptr<QWPayPack_Data>& pack);
  Ptr<QWPayMoyenPaiement_Data> MoyenPaiement() const;
  void MoyenPaiement(const Ptr<QWPayMoyenPaiement_Data>& means);
  Ptr<QWPayDevise_Data> Devise() const;  // that the player was shown

  // What the studio is asked: an invoice, the operator's question, how it stands.
  std::string ConvertToRequeteGetFactureCodeQW() const;
  std::string ConvertToRequeteLancerPaymentQW() const;
  std::string ConvertToRequeteVerifyPaymentQW() const;

  // For reports: nothing that proves who somebody is.
  std::string GetLogTransaction();
};
