#include "account/QworldServer_Manager.h"

#include "core/GameManager.h"
#include "engine/object/World.h"
#include "shell/QCore_UIManager.h"

FIELDS(QworldServer_Manager)

namespace {

// The purse stays beside these windows on the map.
void open(const char* window, const Args& with) {
  bool onMap = GameManager::CurrentScene() == QData_Enum::SceneLoad::Continent;
  QCore_UIManager::OpenWindow(window, with, onMap ? ScreenTypes{"QCurrencies_WalletMain_Hud"} : ScreenTypes{});
}

}  // namespace

void QworldServer_Manager::Initialisation() {
  if (!instance) theWorld().lasting().addChild("~QworldServer_Manager").add<QworldServer_Manager>();
}

void QworldServer_Manager::OpenWinPassport() {
  QCore_UIManager::CloseWindow("QWorld_UIWin_Presentationqw");
  open("QWorld_UIWin_Profil", {});
}

void QworldServer_Manager::OpenWinZorariVoroz(bool launchSynchro) {
  open("QWorld_UIWin_Presentationqw", {launchSynchro});
}

void QworldServer_Manager::OpenWinReport(const std::string& messagePreRempli, Action oncloseAction) {
  if (instance && !QCore_UIManager::GetOpenedWindowOfType("QWorld_UI_SignalerProbleme"))
    open("QWorld_UI_SignalerProbleme", {messagePreRempli, oncloseAction});
}
