#include "Boot.h"

#include "account/QworldServer_Manager.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "combat/QCombat_Manager_Debug.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Thread.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QCore_TimeManager.h"
#include "core/QIdle_Manager.h"
#include "core/QTrad_Manager.h"
#include "core/QWebManager.h"
#include "core/records/QData_SaveZorariVoroz.h"
#include "engine/Background.h"
#include "puzzle/Puzzle_Manager.h"
#include "save/OnlineSaveManager.h"
#include "save/PlayerRun_Manager.h"
#include "save/QMgr_SaveManager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/GlobalExecutionManager.h"
#include "shell/ImageDownloadManager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QInput.h"
#include "shell/QInternetRequiredManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/QNotification_ProcessDeepLinkManager.h"
#include "shell/SoundManager.h"
#include "shop/Zarivuzaroz_IvorirAzadavove.h"
#include "start/DiveZiz_Start.h"

// The order counts: later lines use what earlier ones have made.
void boot() {
  DiveZiz::Reset();
  QTrad_Manager::Reset();
  DiveZiz::InitMainThreadPool();
  QCore_TimeManager::AutoCreation();
  GameManager::Reset();
  Zorarivoroz_AccountManager::userAccount = make<Zorarivoroz_Account>();
  QMgr_SaveManager::savesWereRead = QData_SaveZorariVoroz::AlreadyLoaded = false;
  QAnalytic_Manager::analyticEventsDuree = {};
  Zarivuzaroz_IvorirAzadavove::listeTagProduitsAVendres = {};
  Puzzle_Manager::Reset();
  Features::resetAll();
  QInput::Reset();
  QIdle_Manager::AutoCreation();
  QWebManager::AutoCreation();
  theWorld().lasting().addChild("GlobalExecutionManager").add<GlobalExecutionManager>();
  SoundManager::AutoCreation();
  ImageDownloadManager::AutoCreation();
  QInternetRequiredManager::AutoCreation();
  LoadingManager::AutoCreation();
  QCore_UIManager::AutoCreation();
  QNotificationPopUp_Manager::AutoCreation();
  QNotification_ProcessDeepLinkManager::AutoCreation();
  Features::startServices();
}

void startWithoutLogos() {
  PlayerRun_Manager::Initialisation();
  QworldServer_Manager::Initialisation();
  Task<> start = DiveZiz::NewGame();
  while (!start.over()) {
    Background::wait();
    theWorld().frame(0);
  }
}

void DiveZiz::SwitchDebugs(bool value) {
  Logs = OnlineSaveManager::DebugModule = Puzzle_Manager::PuzzleDebug = QCombat_Manager::Debug =
      Zorarivoroz_AccountManager::DebugModule = value;
}
