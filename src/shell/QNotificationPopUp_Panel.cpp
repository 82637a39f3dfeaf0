#include "shell/QNotificationPopUp_Panel.h"

FIELDS(QNotificationPopUp_Panel, title, message, avatar, btnOk, btnCancel, btnClose, btnReport)
