#include "workshop/Test_Lomax.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "account_screens/older/Zorarivoroz_CompAccount.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Device.h"
#include "core/DiveZiz_Log.h"
#include "core/QData_Enum_Game.h"
#include "core/QTrad_Manager.h"
#include "engine/Background.h"
#include "engine/web/WebRequest.h"
#include "shell/QCore_UIManager.h"

FIELDS(Test_Lomax)

using namespace Zorarivoroz_AccountManager;

void Test_Lomax::build() {
  QTrad_Manager::Init(+QData_Enum::Langue::Anglais);
  ConfigureServers(ConfigType::OnlineTest);
  heading("COMPTE");
  button("Read the file", [this] {
    LoadAccount();
    tell(userAccount ? "there is an account record" : "there is none");
  });
  button("Guest", [this] { say("a guest", SignGhostIn_v2()); });
  button("User", [this] {
    auto ask = []() -> Task<bool> {
      co_await GetZorariVorozUserOnline();
      co_return Zorarivoroz_Account::etatSession == Zorarivoroz_Account::Session_update;
    };
    say("the user", ask());
  });
  heading("SESSION");
  button("Changes", [this] { say("changes", CheckProfilChangedOnline(nullptr)); });
  button("Synchronise", [this] { say("[Session] After Await", SynchronizeSessionFileWithZorariVoroz(nullptr)); });
  heading("REACH");
  button("Internet", [this] { reach("the internet", Is_ZorarivorozAvailable(DiveZiz::pingInternet(), 2, 1000)); });
  button("Account server", [this] { reach("the account's server", DebugAfetrXTime(3, 1)); });
  button("Games app", [this] { tell("[Session]-[OnLineSave] this phone has no app for games"); });
  button("Count", [] { Main(); });
  heading("FORMS");
  button("Profile", [] { QCore_UIManager::OpenWindow("UI_WinProfil"); });
  button("New account", [] { QCore_UIManager::OpenWindow("UI_WinCreerCompte"); });
  button("Sign in", [] { QCore_UIManager::OpenWindow("UI_WinConnection"); });
  button("First servers", [this] { askFirstServers(!firstServers); });
  reading([this] {
    return std::string(firstServers ? "The forms ask the first servers." : "The forms ask version 2 of the servers.");
  });
  reading([] {
    return Zorarivoroz_Account::etatSession == Zorarivoroz_Account::Session_update ? "Etat Session = Update"
                                                                                   : "Etat Session = Error";
  });
  reading([] { return debug; });
  reading([this] { return lastWords(); });
}

void Test_Lomax::askFirstServers(bool yes) {
  if (yes)
    firstServers = &object().add<Zorarivoroz_CompAccount>();
  else
    firstServers->remove();
}

// The studio's answer, which may be a no; or silence.
Task<> Test_Lomax::say(std::string what, Task<bool> answer) {
  bool yes = co_await answer;
  std::string code = std::to_string(lastCode);
  tell(what + (yes ? ": done" : lastCode > 0 ? ": refused with " + code : ": nobody answers"));
}

Task<> Test_Lomax::reach(std::string what, Task<bool> answer) {
  bool yes = co_await answer;
  tell(what + (yes ? ": it answers" : ": nobody answers"));
}

Task<bool> Test_Lomax::Is_ZorarivorozAvailable(std::string adress, int freq, int timeOut) {
  for (int left = freq; left >= 0; --left) {
    DiveZiz::Log("[Session] adress ={0} || Freq = {1}", adress, left);
    Task<bool> asking = DiveZiz::Is_ZorarivorozAvailable(adress, 0, timeOut);
    if (co_await asking) co_return true;
  }
  co_return false;
}

Task<bool> Test_Lomax::DebugAfetrXTime(int frequence, int timeout) {
  for (int count = 0; count < frequence; ++count) {
    DiveZiz::Log("Cpt= {0}", count);
    auto request = make<WebRequest>("GET", accountServer());
    request->timeOut = static_cast<float>(timeout);
    co_await request->send();
    bool there = request->status == 200;
    DiveZiz::Log(there ? "Y'a internet" : "Pas internet");
    if (there) co_return true;
  }
  co_return false;
}

Task<> Test_Lomax::Main() {
  auto counting = inBackground([] {
    int loops = 0;
    while (loops <= 10000000) ++loops;
    return loops;
  });
  int loops = co_await counting;
  DiveZiz::Log("[Task] Finished {0} loop iterations", loops);
}
