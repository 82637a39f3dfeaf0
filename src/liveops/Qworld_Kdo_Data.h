// A gift from the studio's servers: packs of the shop, by their tags.
#pragma once

#include "core/QData_Enum_Services.h"
#include "engine/type/Record.h"

struct Qworld_KdoMeta_Data {
  DESCRIBED(Qworld_KdoMeta_Data)
  std::string uidKdo;
  QData_Enum::KDOStatu kdoStatu = QData_Enum::KDOStatu::rien;
};

struct Qworld_Kdo_Data {
  DESCRIBED(Qworld_Kdo_Data)
  Ptr<Qworld_KdoMeta_Data> metadata = make<Qworld_KdoMeta_Data>();
  std::int64_t lastDateSyncQW = 0, datelastMAJlocale = 0;  // last change of its status, there and here; ticks
  bool notified = false;                                   // the player was told
  List<std::string> allTagPack;
  List<int> allPackQte;  // of each of these packs
};
