// What all forms of the account share: a form rests, sends, waits for the answer and acts on it. While it waits a
// loading panel lies over it. The account's client moves it on through `myState` when something has to be tried again.
//
//   class MyForm final : public AccountForm {
//     bool OpenWindow(const Args&) override { rest(); return true; }
//     void send() override { ... }          // asks the client
//     void readAnswer() override { ... }    // in each frame, until it calls rest() or leave()
//   };
#pragma once

#include "account/QWorldConfig_Data.h"
#include "account/QWorld_AccountWindow.h"
#include "core/QData_Enum_Analytics.h"
#include "core/QData_Enum_Screens.h"
#include "core/QWorld_Enum_Account.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

struct QVectorN;

class AccountForm : public Component, public ICoreBaseUIWindow, public QWorld_AccountWindow {
 public:
  DESCRIBED(AccountForm, Component)

  Ref<Object> loaderOTP;
  // btnPanelClose: beside the panel. btnRetour: what the phone's back key does, for phones without one.
  Ref<Button> btnClose, btnPanelClose, btnRetour;

  bool CloseWindow(const Args&) override;
  bool RefreshWindow(const Args&) override { return true; }
  // While it waits for an answer, the phone's back key leads to the form again, with all that was typed.
  bool AllowSystemNavigationBack() const override;
  void onCreated() override;
  void onFrame() override;

 protected:
  using State = QWorld_Enum::qw_HudState;

  virtual void send() = 0;
  virtual void readAnswer() = 0;
  // Brings the session up to date first; for forms that begin with it.
  virtual void synchronise() {}
  virtual void synchronised() {}
  virtual float waitingTime(const QWorldConfig_Data& config) const { return config.QWConnexionCompteWaitingTime; }
  // The waiting time is over. The answer still counts when it comes.
  virtual void timeOut() { show(loaderOTP, false); }
  // The status that the client left for this form is nobody's any more.
  virtual void forgetAnswer() = 0;

  State state() const { return State(myState); }
  void rest() {
    myState = +State::s4_NoOperation;
    show(loaderOTP, false);
  }
  // The next frame sends; the waiting time begins then.
  void run() { myState = +State::s6_RunOperation; }
  // Closes this window, and only this one: what it has opened stays.
  void leave();

 private:
  bool written = false;  // By the player: a stray finger beside the panel doesn't throw it away.
};

namespace AccountForms {

// A box over the form has the player's attention, and may lead back to it: its waiting time stands still.
bool isCovered();
void tell(QData_Enum::AnalyticEvent event);
void banner(QData_Enum::TypeNotif kind);
// What a report says of the phone, besides the player's words.
std::string aboutPhone(const std::string& version, const std::string& system, const std::string& country,
                       const std::string& model);
// The gift for a new account: its icon, and "+ 10 000 AP".
Picture iconOf(int currency);
std::string amountOf(const QVectorN& gift);

}  // namespace AccountForms
