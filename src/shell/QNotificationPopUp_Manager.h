// Shows the game's pop-ups: information, questions, alerts.
#pragma once

#include "core/QData_Enum_Screens.h"
#include "engine/object/Component.h"
#include "engine/type/Value.h"

class QNotificationPopUp_Manager final : public Component {
 public:
  DESCRIBED(QNotificationPopUp_Manager, Component)

  inline static Ref<QNotificationPopUp_Manager> Instance;

  // One that stands in no catalogue.
  static void ShowCustomNotif(QData_Enum::TypeNotificationDialog typeNotif, const std::string& title,
                              const std::string& message, QData_Enum::notifTipeButtons okbtnText,
                              QData_Enum::notifTipeButtons cancelbtnText, Action OkAction,
                              Action cancelAction = nullptr);
};
