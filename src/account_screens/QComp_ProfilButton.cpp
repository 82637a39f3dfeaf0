#include "account_screens/QComp_ProfilButton.h"

#include "account/QworldServer_Manager.h"
#include "core/QTrad_Manager.h"
#include "save/OnlineSaveManager.h"
#include "services/Consent.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QComp_ProfilButton, thisButton, txt_thisButtonText, txt_notif, go_notif)

void QComp_ProfilButton::onStart() {
  if (thisButton)
    thisButton->addClick([] {
      if (!QStoryboarding_RoleRealisateur::IsAScenarioPlaying()) OpenWinZorariVoroz();
    });
  DynamicText(0);
  listener = QTrad_Manager::OnLangageChanged.add(weak(this, &QComp_ProfilButton::DynamicText));
}

void QComp_ProfilButton::onDestroyed() { QTrad_Manager::OnLangageChanged.remove(listener); }

// There is room for one word.
void QComp_ProfilButton::DynamicText(int) {
  std::string text = Data_GameVocab::GetTexte("UI_WinProfil_4");
  text = text.substr(text.rfind(' ') + 1);
  if (!text.empty() && text[0] >= 'a' && text[0] <= 'z') text[0] -= 'a' - 'A';
  setText(txt_thisButtonText, text);
}

void QComp_ProfilButton::onFrame() {
  bool unsafe = OnlineSaveManager::OnlineSaveSystemState != OnlineSaveSystemState::active ||
                (OnlineSaveManager::OnlineSaveDiff && !OnlineSaveManager::OnlineSaveUserChooseLocal);
  show(go_notif, unsafe);
  if (unsafe) setText(txt_notif, "!");
}

void QComp_ProfilButton::OpenWinZorariVoroz() {
  if (sharesData())
    OpenGoodWin();
  else
    askForConsent(OpenGoodWin);
  QCore_UIManager::CloseWindow("UI_WinOption");
}

void QComp_ProfilButton::OpenGoodWin() {
  auto& client = QworldServer_Manager::instance;
  if (!client) return;
  if (client->isIdentified())
    QworldServer_Manager::OpenWinPassport();
  else
    QworldServer_Manager::OpenWinZorariVoroz(true);
}
