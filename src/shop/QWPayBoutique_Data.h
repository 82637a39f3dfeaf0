// A shop: what it sells, in which money, and how one can pay there.
#pragma once

#include "core/QWorldLiveOps_Base_Data.h"
#include "shop/QWPayDevise_Data.h"
#include "shop/QWPayMoyenPaiement_Data.h"
#include "shop/QWPayPack_Data.h"

struct QWPayBoutique_Data : QWorldLiveOps_Base_Data {
  DESCRIBED(QWPayBoutique_Data, QWorldLiveOps_Base_Data)
  using Packs = List<Ptr<QWPayPack_Data>>;
  using Means = List<Ptr<QWPayMoyenPaiement_Data>>;

  std::string name;
  std::string tagGrpeTarifaire;  // market, language and edition; every payment names it
  Means moyenPaiement;
  Ptr<QWPayDevise_Data> devise, devisePrinted;  // of the prices, and as the player reads them
  float deviseChangeRate = 1;
  std::string version = "1";
  bool showLocaldevise = false;
  std::string Store_Title, logoURL;
  Packs packs;
  bool initialized = false;
  std::string countryCode;
  int language = -1;

  QWPayBoutique_Data() { QWPayBoutique_Data::ConfigSaveTambour(); }
  // Only the studio's shop is ever written.
  void ConfigSaveTambour() override { configure("respoDrellBoutikQW_", 6, 3, 999); }
  Task<bool> SauvegardeBoutiQWTambour() { return SauvegardeLocaleTambour(); }

  // One can buy there.
  bool VerifyBoutique() const;
  void GetMetadaPacksFromRemote();
  // Writes the prices. Where the player's own money isn't known yet, again once it is.
  static Task<> InitBoutique(Ptr<QWPayBoutique_Data> shop);
  // The pictures that the game doesn't have, one after the other: most are there before the player looks.
  static Task<> ServerOp_GetSpritesBoutique(Ptr<QWPayBoutique_Data> shop);

  // --- Where the phone's store takes the money ---

  bool UPayCheckMoyenPaiement() const;
  // What it has to sell for this shop.
  std::vector<std::string> UPayGetTagForController() const;
  void UPaySyncPrice(const Ptr<StoreController>& controller);
  static Ptr<QWPayDevise_Data> UPayGetDeviseFromController(const StoreController& controller);
  // Of "2,99 €", "1 964 F CFA", "$2.99".
  static std::string ExtractSymbolFromPrice(const std::string& price);
  static char GetDecimalCharFromDevise(const std::string& price);

  // --- Looking for something: none, or an empty list, when there is nothing. `forced`: what can't be sold, too ---

  Ptr<QWPayPack_Data> GetPack(const std::string& tag, bool forced = false) const;
  // By their display tag, the first in order; 0: all.
  Packs GetAllPacksBytagUX(const std::string& tagUX, int nbrePackMax);
  Ptr<QWPayPack_Data> firstOffer() const;  // Cheap enough for each frame.
  Ptr<QWPayMoyenPaiement_Data> GetMoyenPaiement(const std::string& tag, bool forced = false) const;
  Means GetMoyenPaiementForUX(bool forced = false) const;
  Ptr<QWPayMoyenPaiement_Data> GetAggregateurByMoyenPaiement(const std::string& tag, bool forced = false) const;

  std::string GetLogBoutique() const;

  // How much of the second money one unit of the first is worth; -1 when nobody knows.
  static float GiveChangeRate(const std::string& from, const std::string& to);
};
