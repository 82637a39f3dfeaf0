// A pack on sale: its texts and picture, its price, and what it gives.
#pragma once

#include "engine/draw/Picture.h"
#include "engine/task/Task.h"
#include "engine/type/DateTime.h"
#include "engine/type/Record.h"

class StoreController;
struct QWPayDevise_Data;
struct QWPayMetaDataPack;

struct QWPayPack_Data {
  DESCRIBED(QWPayPack_Data)
  std::string name, description;
  std::string tagPack;  // names it everywhere, at the phone's store too
  std::string pictureURL;
  Picture pictureSprite;
  int priorite = 0;      // lowest first
  std::string tagUX;     // name of a QWorld_Enum::QwPayTagUx
  bool isPromo = false;  // the welcome offer
  int promoDuree = 0;
  DateTime promoDateDelai;

  float price = 0, price_barred = 0;  // in `devise`; the second one was asked before
  Ptr<QWPayDevise_Data> devise, devisePrinted;
  float pricePrinted = 0, price_barredPrinted = 0;
  std::string prixAafficher,
      prixBarredAafficher;  // as the player reads them; the second is empty where nothing is struck
  bool storePrice = false;  // The phone's store has set the price and written its text.
  bool initialized = false;

  Ptr<QWPayMetaDataPack> metadata;
  int available_quantity = -1, buyers_count = 0;

  // --- Prices ---

  void InitPack(const Ptr<QWPayDevise_Data>& currency, const Ptr<QWPayDevise_Data>& shown, float changeRate,
                bool forced);
  // Up to the next multiple.
  static int ArrondiDevise(float prixBrute, int roundBase);
  // "1 500 FCFA", "4.99 $"; "$4.99" where the phone's store writes so.
  static std::string GetGoodFormatOfPrice(float amount, const Ptr<QWPayDevise_Data>& currency);
  // Takes the price that the phone's store asks. Only in the same money can an old one stand beside it.
  void UPaySyncPrice(const Ptr<StoreController>& controller, bool sameMoney);

  // --- What it gives ---

  // It can be sold: it gives something and, if asked, costs something.
  bool VeriFyPack(bool checkPrice) const;
  void GetMetadaPacksFromRemote();
  bool gives(int currency) const;  // a QData_Enum::CurrencyTypes
  int amountOf(int currency) const;

  // The studio's picture, where the game has the same one: nothing to wait for. None otherwise.
  static Picture OwnPicture(const std::string& address);
  static Task<bool> GetSprite(Ptr<QWPayPack_Data> pack);
  std::string GetLogPack(int packIndex) const;
};
