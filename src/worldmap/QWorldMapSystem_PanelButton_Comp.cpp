#include "worldmap/QWorldMapSystem_PanelButton_Comp.h"

#include "account/QworldServer_Manager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"

FIELDS(QWorldMapSystem_PanelButton_Comp, btnCook, btnLeaderBoard)

void QWorldMapSystem_PanelButton_Comp::onStart() {
  auto bind = [this](const Ref<Button>& button, const char* name, const char* message,
                     QData_Enum::TypeInformation kind) {
    onClick(button, [this, name, message, kind] {
      if (timerButton > 0 && LoadingManager::LoadingScreenActive()) return;
      std::string title = Data_GameVocab::GetTexte(name),
                  text = replaced(Data_GameVocab::GetTexte(message), "#X", title);
      auto& client = QworldServer_Manager::instance;
      bool needsAccount = kind == QData_Enum::TypeInformation::Leaderboard && !(client && client->isIdentified());
      if (needsAccount) text += " " + Data_GameVocab::GetTexte("Ranking_account");
      QCore_UIManager::OpenModal<UI_WinMessageSystem>(
          UI_WinMessageSystem::Standard{.title = title, .message = text, .typeInfos = kind});
    });
  };
  bind(btnCook, "UI_ComingSoone_0", "UI_ComingSoone_3", QData_Enum::TypeInformation::Cooking);
  bind(btnLeaderBoard, "UI_ComingSoone_1", "Ranking_where", QData_Enum::TypeInformation::Leaderboard);
}

void QWorldMapSystem_PanelButton_Comp::onFrame() { timerButton -= theClock().delta(); }
