// The studio's announcements and missions on this device.
#pragma once

#include "liveops/QData_Annonce.h"

namespace Zorarivoroz_AnnonceManager {

// How many there are: all of them for None, those nobody has looked at for Received, else those the player brought
// that far.
template <class T>
int GetCount(QData_Annonce::Status status);
template <>
int GetCount<QData_Annonce>(QData_Annonce::Status status);
template <>
int GetCount<QData_Mission>(QData_Annonce::Status status);

}  // namespace Zorarivoroz_AnnonceManager
