// What a pack of the shop gives, and where and when it is shown. The studio publishes it for every pack that is sold or
// given; whoever has the pack's tag asks RemoteConfigSystem_Manager::GetMetaDataPack for it.
#pragma once

#include "core/QCore_Condition.h"
#include "core/QWorld_Enum_Shop.h"

struct QWPayMetaDataPack {
  DESCRIBED(QWPayMetaDataPack)
  std::string tagPack;
  QWorld_Enum::QwPayTagUx tagUX = QWorld_Enum::QwPayTagUx::aucun;  // main shop or promotions
  List<Ptr<QVectorN>> rewards;                                     // code: the currency, x: how much
  Ptr<QCore_Condition> condition = make<QCore_Condition>();        // for the shop's screens
  int maxAchat = 0;

  // The welcome offer's countdown. A higher version than the player has seen begins it anew, or ends it.
  float VersionRemotePromo = 0;
  bool activeLesRemoteDePromo = false;
  int PromoDureer = 3600;  // seconds
};

struct QWPay_PackMetaDataBase_Data {
  DESCRIBED(QWPay_PackMetaDataBase_Data)
  std::string date;
  List<Ptr<QWPayMetaDataPack>> listMetaDataPack;
};
