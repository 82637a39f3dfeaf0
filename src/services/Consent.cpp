#include "services/Consent.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Thread.h"
#include "core/GameManager_Save.h"
#include "core/QTrad_Manager.h"
#include "save/PlayerRunSave_Data.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"

bool sharesData() {
  auto profile = GameManager::dataProfilPlayer();
  return profile && profile->userAcceptedShareDatas;
}

bool askForConsent(Action accepted, Action refused) {
  Action accept = [accepted] {
    DiveZiz::RunOnTheMainThreadAsync([accepted] {
      if (auto profile = GameManager::dataProfilPlayer()) profile->userAcceptedShareDatas = true;
      Zorarivoroz_AccountManager::SaveAccount();
      QAnalytic_Manager::OnConsent(true);
      if (accepted) accepted();
    });
  };
  Action refuse = [refused] {
    DiveZiz::RunOnTheMainThreadAsync([refused] {
      DiveZiz::Log("message systeme cancel action");
      QAnalytic_Manager::OnConsent(false);
      if (refused) refused();
    });
  };
  DiveZiz::Log("Promp user for accept share datas");
  return QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Special{.title = vocab("UI_WinMessageSystem_AccordUserData_Title"),
                                   .message = vocab("UI_WinMessageSystem_AccordUserData"),
                                   .okAction = accept,
                                   .okText = vocab("UI_WinVictory_2"),
                                   .cancelAction = refuse,
                                   .cancelTxt = vocab("UI_WinMessageSystem_AccordUserData_2"),
                                   .userData = true,
                                   .executeCancelInClose = true});
}
