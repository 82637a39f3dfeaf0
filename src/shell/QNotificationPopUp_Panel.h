// What a pop-up of one kind shows. Its template has a panel for each.
#pragma once

#include "engine/ui/Parts.h"

class QNotificationPopUp_Panel final : public Component {
 public:
  DESCRIBED(QNotificationPopUp_Panel, Component)

  Ref<Label> title, message;
  Ref<Image> avatar;
  Ref<Button> btnOk, btnCancel, btnClose, btnReport;
};
