// What the studio tells and gives, and no scene of the game holds today: announcements, missions, the mascot who
// carries one, the older gifts. And windows for all that stars open.
#include "account/Zorarivoroz_AccountManager.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "engine/object/World.h"
#include "engine/ui/Parts.h"
#include "liveops/GiftManager.h"
#include "liveops/QComp_AnnonceButton.h"
#include "liveops/QComp_MissionTavrinManager.h"
#include "liveops/QNotificationAndAlert_Manager.h"
#include "liveops/UI_CadeauRequestWizard.h"
#include "liveops/UI_WinAnnonce.h"
#include "liveops/UI_WinGift.h"
#include "liveops/UI_WinMission.h"
#include "liveops/Zorarivoroz_AnnonceManager.h"
#include "shell/QCore_UIManager.h"
#include "workshop/Bench.h"

namespace Feed = Zorarivoroz_AnnonceManager;

class NewsBench final : public Bench {
 public:
  DESCRIBED(NewsBench, Bench)
  NewsBench() : Bench(belowTheFight) {}

 protected:
  void build() override;

 private:
  // On the free part of the screen.
  Object& stand(const std::string& name, Vec2 at);
  void buildFeed();
  void buildBoard();
  static void ask();
  static void tomorrow();
};
FIELDS(NewsBench)

void NewsBench::build() {
  Template("gifts/mascot").copy(theWorld().scene());
  buildFeed();
  buildBoard();
  heading("Older gifts");
  stand("gifts/UI_WinKdoServer", {});
  auto& codes = stand("gifts/UI_CadeauRequestWizard", {});
  codes.active(false);
  button("A code", [] { UI_CadeauRequestWizard::Open(); });
  button("Back tomorrow", tomorrow);
  heading("New things, a window for each");
  button("Skills", [] { QNotificationAndAlert_Manager::CheckSkill(); });
  button("Glyphs", [] { QNotificationAndAlert_Manager::CheckGlyphes(); });
  button("Epic stages", [] { QNotificationAndAlert_Manager::UnlockScenarioCombat(GameManager::data->continentActu); });
}

Object& NewsBench::stand(const std::string& name, Vec2 at) {
  Object& made = Template(name).copy(*panel().parent());
  if (at != Vec2()) made.at(at);
  return made;
}

void NewsBench::buildFeed() {
  heading("Announcements and missions");
  for (int type : {0, 1})
    stand("gifts/QComp_AnnonceButton", {-250.f + 130.f * static_cast<float>(type), 480})
        .get<QComp_AnnonceButton>()
        ->targetType = type;
  button("Ask the studio", ask);
  button("Missions", [] { QCore_UIManager::OpenWindow<UI_WinMission>({0, false}); });
  button("Announcement", [this] {  // The interface's manager would refuse it.
    if (!Feed::GetCount<QData_Annonce>(QData_Annonce::Status::None)) return tell("there is none yet: ask the studio");
    auto& window = *stand("windows/UI_WinAnnonce", {}).get<UI_WinAnnonce>();
    window.annonces = Feed::GetAll<QData_Annonce>(QData_Annonce::Status::None);
    window.currentIdx = 0;
    window.UpdateView();
    window.object().active(true);
    for (auto& button : {window.CloseBtn, window.ClosePanel})
      onClick(button, [&window] { window.CloseWindow({}), window.object().destroy(); });
  });
  reading([] {
    if (!GameManager::data) return std::string();
    constexpr auto all = QData_Annonce::Status::None;
    return filled("{0} announcements, {1} missions", Feed::GetCount<QData_Annonce>(all),
                  Feed::GetCount<QData_Mission>(all));
  });
}

// They go by a player's number; any will do here.
void NewsBench::ask() {
  auto& user = Zorarivoroz_AccountManager::userAccount;
  if (!user) Zorarivoroz_AccountManager::LoadAccount();
  if (user->id == 0) user->id = 1;
  Feed::FetchUpdates<QData_Annonce>();
  Feed::FetchUpdates<QData_Mission>();
}

void NewsBench::buildBoard() {
  heading("The mascot's mission");
  auto* board = stand("gifts/QComp_MissionTavrinManager", {200, 450}).get<QComp_MissionTavrinManager>();
  stand("gifts/UI_WinPubMissionTavrin", {});
  button("Which are open?", [board] { board->VerifierMissionsActiver(); });
  button("He takes one", [board] { board->PlacerMissionDansVedov(); });
  button("Is his day over?", [board] { board->FaireDisparaitreVedov(); });
  reading([] {
    auto& game = GameManager::data;
    return game ? filled("{0} wait, he carries one: {1}", game->pileMissionsTavrin_activer.size(),
                         game->mission_VedovOccuper)
                : std::string();
  });
}

void NewsBench::tomorrow() {
  GiftManager::Inits();
  GiftManager::comeBack();
  theClock().set(DateTime::ofUnix(theClock().unixSeconds() + 86400));
  GiftManager::comeBack();
  if (GiftManager::giftWaits()) QCore_UIManager::OpenWindow<UI_WinGift>({}, {"QCurrencies_WalletMain_Hud"});
}
