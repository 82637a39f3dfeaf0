#include "shell/QNotificationPopUp_Manager.h"

#include "core/DiveZiz_Log.h"

FIELDS(QNotificationPopUp_Manager)

void QNotificationPopUp_Manager::ShowCustomNotif(QData_Enum::TypeNotificationDialog, const std::string&,
                                                 const std::string&, QData_Enum::notifTipeButtons,
                                                 QData_Enum::notifTipeButtons, Action, Action) {
  if (!Instance) DiveZiz::LogError("Instance is null. Cannot show notification.");
}
