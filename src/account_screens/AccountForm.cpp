#include "account_screens/AccountForm.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/QVectorN.h"
#include "engine/Clock.h"
#include "engine/ui/KeyboardRoom.h"
#include "engine/ui/TextField.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"

FIELDS(AccountForm, loaderOTP, btnClose, (btnPanelClose, optional), (btnRetour, optional))

void AccountForm::onCreated() {
  onClick(btnClose, [this] { leave(); });
  onClick(btnPanelClose, [this] {
    if (!KeyboardRoom::tookTouch(object()) && !written) leave();
  });
  object().eachInChildren<TextField>([this](TextField& field) {
    field.ended.add(weak(this, [this](const std::string& text) { written |= !text.empty(); }));
  });
  onClick(btnRetour, [this] {
    if (AllowSystemNavigationBack()) leave();
  });
}

void AccountForm::onFrame() {
  switch (state()) {
    case State::s1_Synchro_Start:
      show(loaderOTP, true);
      myState = +State::s2_Synchro_WaitingResult;
      waitingTimeCoolDown =
          QworldServer_Manager::instance ? QworldServer_Manager::instance->config->QWSynchroCompteWaitingTime : 30;
      synchronise();
      break;
    case State::s3_Synchro_End:
      synchronised();
      rest();
      break;
    case State::s4_NoOperation: show(loaderOTP, false); break;
    case State::s5_Waiting: show(loaderOTP, true); break;
    case State::s6_RunOperation:
      show(loaderOTP, true);
      myState = +State::s7_WaitingOperationResult;
      if (!QworldServer_Manager::instance) break;
      waitingTimeCoolDown =
          QworldServer_Manager::instance->config ? waitingTime(*QworldServer_Manager::instance->config) : 30;
      send();
      break;
    case State::s7_WaitingOperationResult: readAnswer(); break;
    case State::s8_Ending: return leave();
    default: break;
  }
  bool waits = state() == State::s2_Synchro_WaitingResult || state() == State::s5_Waiting ||
               state() == State::s7_WaitingOperationResult;
  if (!waits || waitingTimeCoolDown <= 0 || AccountForms::isCovered() ||
      (waitingTimeCoolDown -= theClock().delta()) > 0)
    return;
  DiveZiz::Log("close loading ");
  timeOut();
}

bool AccountForm::CloseWindow(const Args&) {
  myState = +State::s0_Desable;
  forgetAnswer();
  return true;
}

bool AccountForm::AllowSystemNavigationBack() const {
  if (state() != State::s5_Waiting && state() != State::s7_WaitingOperationResult) return true;
  auto& form = *object().get<AccountForm>();
  if (state() == State::s7_WaitingOperationResult) form.readAnswer();  // It may just have come.
  if (state() != State::s5_Waiting && state() != State::s7_WaitingOperationResult) return false;
  form.forgetAnswer();
  form.rest();
  return false;
}

void AccountForm::leave() { QCore_UIManager::CloseWindow(type().name().c_str()); }

bool AccountForms::isCovered() {
  auto& boxes = QNotificationPopUp_Manager::instance;
  return (boxes && boxes->CurrentNotif()) || QCore_UIManager::GetOpenedModalOfType("NetworkChooser") ||
         QCore_UIManager::GetOpenedModalOfType("UI_WinMessageSystem");
}
void AccountForms::tell(QData_Enum::AnalyticEvent event) { QAnalytic_Manager::SendEvent(event, true); }
void AccountForms::banner(QData_Enum::TypeNotif kind) { QCore_UIManager::OpenModal("QNotification_ModalWin", {kind}); }

std::string AccountForms::aboutPhone(const std::string& version, const std::string& system, const std::string& country,
                                     const std::string& model) {
  return "============================ \nVersion Appli: " + version + "\nSystème: " + system +
         "\nLangue: " + nameOf(QData_Enum::Langue(GameManager::data->langue())) + "\nPays: " + country +
         "\nMarque de téléphone: " + model;
}

Picture AccountForms::iconOf(int currency) {
  return Picture(QData_Enum::CurrencyTypes(currency) == QData_Enum::CurrencyTypes::Energie ? "icons/bolt" : "icons/ap");
}
std::string AccountForms::amountOf(const QVectorN& gift) {
  return "+ " + GameManager::SpokenNumber(static_cast<int>(gift.x)) + " " +
         QworldServer_Manager::GetCurrencyNames(gift.code);
}
