// A mission that a partner pays for: watch this, visit that.
#pragma once

#include "core/QCore_Condition.h"
#include "core/QData_Enum_Services.h"
#include "core/records/QData_TextGame.h"
#include "engine/draw/Picture.h"

struct QData_Reward {
  DESCRIBED(QData_Reward)
  Ptr<QVectorN> reward = make<QVectorN>();
};

struct QData_PubMissionTavrin {
  DESCRIBED(QData_PubMissionTavrin)
  int id = 0;
  QData_Enum::TipeMissioinTavrin tipeMission = QData_Enum::TipeMissioinTavrin::Aucun;
  Ptr<QData_TextGame> textData;
  List<Picture> imagesLang = nullptr;  // by language
  List<Ptr<QData_Reward>> rewards;
  Ptr<QCore_Condition> condition = make<QCore_Condition>();  // when it is offered
  int coolDownRefus = 0, cooldownPile = 0;
  bool missionRepetable = false, missionReussi = false, missionActiver = false;
};
