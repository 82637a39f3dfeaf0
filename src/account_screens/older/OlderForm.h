// What the forms of the older account share. Nothing in the game leads to them any more: they serve accounts on the
// studio's older servers. The next form takes the place of the last, and the address that the player typed goes along.
#pragma once

#include "account_screens/older/UI_WinSessionError.h"
#include "core/QData_Enum_Analytics.h"
#include "core/QWorld_Enum_Account.h"
#include "engine/ui/TextField.h"

class OlderForm : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(OlderForm, Component)

  Ref<Button> btn_Close;
  Ref<Object> loaderOTP;

  bool OpenWindow(const Args&) override;
  void onEnabled() override { show(loaderOTP, false); }
  bool loaderShows() const { return loaderOTP && loaderOTP->active(); }
  bool CloseWindow(const Args&) override;
  // Opened again it begins anew, also when the same kind of form led here.
  bool RefreshWindow(const Args& parameters) override { return OpenWindow(parameters); }

  // False, with the window that says so, when the phone has no internet. The loader shows until the answer is there.
  Task<bool> begin(Action again);
  // Asks Google or Facebook who the player is, and then for his account or for a new one. For Apple it only
  // looks whether there is internet: these servers don't know it.
  Task<> goOnWith(QWorld_Enum::qw_InscriptionType network, bool creates);
  static void congratulate(bool creation, int gift);

 protected:
  template <class Next>
  void goTo(const Args& parameters = {}) {
    if (QCore_UIManager::OpenWindow<Next>(parameters) && !dynamic_cast<Next*>(this)) leave();
  }
  void leave();

  // Each asks the servers and goes where the answer leads. What fails is said in a window that offers to try again.
  Task<> login(std::string email, std::string password);
  Task<> createAccount();
  // A letter about a forgotten password, or to complete an account without one.
  Task<> sendLetter(bool forgotten);

  // With who it was, and the day.
  static void tell(QData_Enum::AnalyticEvent event);

  // The two answers to a login that the form itself shows.
  virtual void wrongPassword() {}
  virtual void unknownAccount() {}

 private:
  void fail(int code, const char* detail, Action again);
  static void networkFails(int kind, Action again);
};
