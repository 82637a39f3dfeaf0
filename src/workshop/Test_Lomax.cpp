#include "workshop/Test_Lomax.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "engine/file/Settings.h"
#include "engine/web/WebRequest.h"

FIELDS(Test_Lomax)

using namespace Zorarivoroz_AccountManager;

void Test_Lomax::build() {
  ConfigureServers(ConfigType::OnlineTest, Settings::text("servers.onlineTest.account"));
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
  button("Does it answer?", [this] { say("the server", Is_ZorarivorozAvailable(DiveZiz::pingInternet(), 2, 1000)); });
  reading([] {
    return Zorarivoroz_Account::etatSession == Zorarivoroz_Account::Session_update ? "Etat Session = Update"
                                                                                   : "Etat Session = Error";
  });
  reading([] { return debug; });
  reading([this] { return lastWords(); });
}

Task<> Test_Lomax::say(std::string what, Task<bool> answer) {
  bool yes = co_await answer;
  tell(what + (yes ? ": done" : ": no server"));
}

Task<bool> Test_Lomax::Is_ZorarivorozAvailable(std::string adress, int freq, int timeOut) {
  for (int left = freq; left >= 0; --left) {
    DiveZiz::Log("[Session] adress ={0} || Freq = {1}", adress, left);
    auto request = make<WebRequest>("GET", adress);
    request->timeOut = static_cast<float>(timeOut) / 1000;
    if (co_await request->send()) co_return true;
    DiveZiz::Log("[Session] e = {0}", request->error);
  }
  co_return false;
}
