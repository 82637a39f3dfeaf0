#include "core/records/QNotificationPopUp_Data.h"

FIELDS(QNotificationPopUp_Data, id, title, devDescription, notifType, avatar, illustrations, textbtnOk, textbtnCancel,
       isNotifDegre, masquerBoutonClose, forceSignalerError, nextNotifId)
