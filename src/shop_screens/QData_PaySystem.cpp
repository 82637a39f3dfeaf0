#include "shop_screens/QData_PaySystem.h"

FIELDS(QData_Style, background_color, foreground_color, position, label)
FIELDS(QData_SubPaySystem, name, tag, type, iconUrl)
FIELDS(QData_PaySystem, name, tag, iconUrl, type, aggregator, subpaysystems, style)
