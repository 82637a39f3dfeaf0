#include "liveops/Qworld_KdoNotif_Comp.h"

#include "core/GameManager_Save.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "liveops/Qworld_WinKdo_UI.h"
#include "save/PlayerRunSave_Data.h"
#include "shell/QCore_UIManager.h"

FIELDS(Qworld_KdoNotif_Comp, btnKdo, textKdo, notifNew, time)

void Qworld_KdoNotif_Comp::onStart() {
  onClick(btnKdo, [] { QCore_UIManager::OpenWindow<Qworld_WinKdo_UI>(); });
}

void Qworld_KdoNotif_Comp::onFrame() {
  auto profile = GameManager::dataProfilPlayer();
  bool waits = (here += theClock().delta()) >= time && profile && !profile->KdoARecuperer.empty();
  show(btnKdo, waits);
  if (!waits) return;
  setText(textKdo, vocab("KdoNotif_txt"));
  // Until the player has looked at it.
  show(notifNew, profile->KdoARecuperer.find([](auto& gift) {
    return gift && gift->metadata && gift->metadata->kdoStatu == QData_Enum::KDOStatu::recu;
  }));
}
