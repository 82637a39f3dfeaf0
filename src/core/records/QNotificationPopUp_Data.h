// A dialog of the catalogue: its kind, its texts and its buttons.
#pragma once

#include "core/QData_Enum_Screens.h"
#include "core/records/QData_TextGame.h"
#include "engine/draw/Picture.h"

struct QNotificationPopUp_Data {
  DESCRIBED(QNotificationPopUp_Data)
  int id = 0;  // a value of QData_Enum::notificationName; 0 for a dialog made on the spot
  Ptr<QData_TextGame> title = make<QData_TextGame>();
  std::string devDescription;
  QData_Enum::TypeNotificationDialog notifType = QData_Enum::TypeNotificationDialog::Information;
  Picture avatar;
  List<Picture> illustrations;
  QData_Enum::notifTipeButtons textbtnOk = QData_Enum::notifTipeButtons::aucun;
  QData_Enum::notifTipeButtons textbtnCancel = QData_Enum::notifTipeButtons::aucun;
  bool isNotifDegre = false;  // asked for again, it gives way to the next one
  bool masquerBoutonClose = false, forceSignalerError = false;
  int nextNotifId = -1;
};
