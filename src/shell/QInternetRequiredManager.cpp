#include "shell/QInternetRequiredManager.h"

#include "core/DiveZiz_Log.h"
#include "core/QTrad_Manager.h"
#include "core/QWebManager.h"
#include "engine/Clock.h"
#include "engine/object/World.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"

FIELDS(QInternetRequiredManager, _compatibleScenes, _maxNoConnexionRetries, _autoShowDelay)

void QInternetRequiredManager::AutoCreation() {
  _instance = theWorld().lasting().addChild("~InternetRequired").add<QInternetRequiredManager>();
}

void QInternetRequiredManager::onFrame() {
  auto& scenes = _compatibleScenes;
  bool watched = std::find(scenes.begin(), scenes.end(), LoadingManager::CurrentScene) != scenes.end();
  if (!watched || _isCheckingInternet || _PopUpWin) return;
  _autoShowChrono -= theClock().realDelta();
  if (_autoShowChrono > 0) return;
  DiveZiz::Log("[Require Internet] - Auto check");
  _autoShowChrono = _autoShowDelay;
  if (_noConnexionRetriesCount < _maxNoConnexionRetries)
    CheckInternet(0);
  else
    ShowNoInternetPopUp(false);
}

Task<bool> QInternetRequiredManager::CheckInternet(int retriesInRow) {
  if (_isCheckingInternet) co_return false;
  _isCheckingInternet = true;
  DiveZiz::Log("[Require Internet] - Checking internet");
  bool online = co_await QWebManager::CheckInternet();
  DiveZiz::Log("[Require Internet] - Checking internet: status = {0}", online ? "True" : "False");
  for (int tries = retriesInRow > 0 ? retriesInRow + 1 : 0; !online && tries > 0; --tries) {
    DiveZiz::Log("[Require Internet] - Checking internet (sub)");
    online = co_await QWebManager::CheckInternet();
  }
  _noConnexionRetriesCount = online ? 0 : _noConnexionRetriesCount + 1;
  _isCheckingInternet = false;
  co_return online;
}

// The box stays meanwhile, and goes by itself once there is a connection.
Task<> QInternetRequiredManager::RetryConnexion() {
  DiveZiz::Log("[Require Internet] - Retry Called");
  auto box = _PopUpWin;
  if (box) {
    setText(box->textMessage, vocab("Connexion_Rquired_3"));
    show(box->btnOK, false);
  }
  auto checking = CheckInternet(_maxNoConnexionRetries);
  bool online = co_await checking;
  if (!box) co_return;
  if (online) co_return QCore_UIManager::CloseModal(box);
  setText(box->textMessage, vocab("Connexion_Rquired_4"));
  show(box->btnOK, true);
}

void QInternetRequiredManager::ShowNoInternetPopUp(bool force) {
  if (!_instance || _instance->_PopUpWin) return;
  if (_instance->_noConnexionRetriesCount < _instance->_maxNoConnexionRetries && !force) return;
  DiveZiz::Log("[Require Internet] - Opens Internet Pop");
  bool opened = QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Special{.title = vocab("Connexion_Rquired_0"),
                                   .message = vocab("Connexion_Rquired_1"),
                                   .okText = vocab("Connexion_Rquired_2")});
  auto box = opened ? QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>() : nullptr;
  if (!box) return;
  _instance->_PopUpWin = box;
  onClick(box->btnOK, [] {
    DiveZiz::Log("message retry connection");
    if (_instance) _instance->RetryConnexion();
  });
}
