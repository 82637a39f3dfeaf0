#include "liveops/QPromo_SelvaneVerse_UIWin.h"

#include "core/DiveZiz_Device.h"
#include "core/QTrad_Manager.h"
#include "engine/file/Settings.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"

FIELDS(QPromo_SelvaneVerse_UIWin, btnJoin, btnClose)

bool QPromo_SelvaneVerse_UIWin::OpenWindow(const Args&) {
  using QAnalytic_Manager::SendEvent;
  using QData_Enum::AnalyticEvent;
  setText(btnJoin, vocab("UI_PromoSelvaneVerse"));
  onClick(btnJoin, [] {
    DiveZiz::OpenLink(Settings::text("links.comics"));
    SendEvent(AnalyticEvent::Game_SelvaneVerse_Click, true);
    QCore_UIManager::CloseWindow<QPromo_SelvaneVerse_UIWin>();
  });
  onClick(btnClose, [] {
    SendEvent(AnalyticEvent::Game_SelvaneVerse_CloseClick, true);
    QCore_UIManager::CloseWindow<QPromo_SelvaneVerse_UIWin>();
  });
  SendEvent(AnalyticEvent::Game_SelvaneVerse_Openned, true);
  return true;
}
