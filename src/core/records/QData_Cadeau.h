// A gift from the studio's server.
#pragma once

#include "core/records/QData_TextGame.h"
#include "core/records/QVectorN.h"

struct QData_Cadeau {
  DESCRIBED(QData_Cadeau)
  std::string illustrationUrl;
  Ptr<QData_TextGame> textData;
  std::string code;
  List<Ptr<QVectorN>> recompenses;
};
