#include "services/StorePrompts.h"

FIELDS(QInAppReview_Manager)
FIELDS(QComp_InAppReview)
FIELDS(QComp_InAppUpdates)
