#include "liveops/QPromo_SelvaneVerse_UIWin.h"

#include "core/DiveZiz_Device.h"
#include "core/QTrad_Manager.h"
#include "engine/Random.h"
#include "engine/file/Settings.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"

FIELDS(QPromo_SelvaneVerse_UIWin, btnJoin, btnClose, prefabVideoPlayer, prefabPromoSelvaneVerse, playList, nbVid)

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
  playSome();
  SendEvent(AnalyticEvent::Game_SelvaneVerse_Openned, true);
  return true;
}

void QPromo_SelvaneVerse_UIWin::playSome() {
  std::vector<std::string> left = playList, drawn;
  while (static_cast<int>(drawn.size()) < nbVid && !left.empty()) {
    auto one = left.begin() + theRandom().whole(0, static_cast<int>(left.size()));
    drawn.push_back(*one);
    left.erase(one);
  }
  auto invite = [this](bool now) {
    show(prefabVideoPlayer, !now);
    show(prefabPromoSelvaneVerse, now);
  };
  invite(drawn.empty());
  if (drawn.empty()) return;
  prefabVideoPlayer->SetPlayList(drawn, [invite] { invite(true); });
  prefabVideoPlayer->Play_Pause();
}
