// The studio's announcements and missions, with replies as its server would give them.
#include <thread>

#include "Testing.h"
#include "account/OlderServers.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/PackPaiement.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "engine/input/Input.h"
#include "liveops/UI_WinMission.h"
#include "liveops/Zorarivoroz_AnnonceManager.h"
#include "platform/Device.h"
#include "platform/Notifications.h"
#include "platform/PhoneSheet.h"
#include "shell/QCore_UIManager.h"

using GameManager::data;
using nlohmann::json;
using Status = QData_Annonce::Status;
namespace Feed = Zorarivoroz_AnnonceManager;

namespace {

struct AnnouncementTest : OlderServers {
  json sent, asked;

  AnnouncementTest() {
    studio.on("POST", "/api-zorarivoroz/public/send-(annonces|missions)", [this](auto& request, auto& answer) {
      asked = json::parse(request.body, nullptr, false);
      answer.set_content(sent.dump(), "application/json");
    });
    Zorarivoroz_AccountManager::userAccount->id = 7;
    device().platform = Platform::Android;  // Only these phones remind of a rendezvous.
  }
  template <class T>
  void fetch() {
    phone::ended([]() -> Task<bool> {
      Task<> fetching = Feed::FetchUpdates<T>();
      co_await fetching;
      co_return true;
    }());
  }
};

}  // namespace

TEST_F(AnnouncementTest, ItemsGoTheirWayAndTheStudioHearsOfIt) {
  std::int64_t now = QData_Annonce::CurrentTimestamp();
  sent = {{"default_delay", 1000},
          {"annonces",
           {{{"id", 1},
             {"title", "one"},
             {"next_rdv_date", now + 600},
             {"next_rdv_message", "now!"},
             {"condition", {{"type", "read"}, {"delay", 50}}}},
            {{"id", 2},
             {"title", "two"},
             {"next_rdv_date", now + 610},
             {"next_rdv_message", "too close"},
             {"condition", {{"type", "received"}, {"delay", 900}}}}}}};
  fetch<QData_Annonce>();
  EXPECT_EQ(Feed::GetCount<QData_Annonce>(Status::Received), 2);
  EXPECT_EQ(Notifications::scheduled().size(), 1);

  Feed::UpdateStatus<QData_Annonce>(1, Status::Discovered);
  EXPECT_EQ(Feed::GetCount<QData_Annonce>(Status::Received), 1);
  EXPECT_GT(Feed::Get<QData_Annonce>(1)->read_timestamp, 0);
  sent["annonces"][0]["title"] = "changed";
  sent["annonces"][1]["title"] = "changed";
  fetch<QData_Annonce>();
  EXPECT_EQ(asked["annonces"].size(), 2);
  EXPECT_EQ(asked["annonces"][1]["status"], "3");
  EXPECT_EQ(Feed::Get<QData_Annonce>(1)->title, "one") << "what was read stays as it was";
  EXPECT_EQ(Feed::Get<QData_Annonce>(2)->title, "changed");
  Feed::UpdateStatus<QData_Annonce>(2, Status::Read);
  EXPECT_EQ(Feed::GetAll<QData_Annonce>(Status::None)[0]->id, 2) << "what was followed comes last";

  theClock().set(DateTime::ofUnix(now + 100));
  EXPECT_EQ(Feed::CleanUp<QData_Annonce>(), 1);
  EXPECT_FALSE(Feed::Get<QData_Annonce>(1));
}

TEST_F(AnnouncementTest, ABrokenMissionKeepsNoOtherAway) {
  sent = {{"missions", json::array()}};
  for (auto rule : {"", "{\"condition\":", "{\"condition\":null}", "[]", ""})
    sent["missions"].push_back({{"id", sent["missions"].size()}, {"metadata", rule}});
  fetch<QData_Mission>();
  EXPECT_TRUE(Feed::Get<QData_Mission>(0));
  EXPECT_FALSE(Feed::Get<QData_Mission>(1)) << "nobody can tell whom it is for";
  EXPECT_TRUE(Feed::Get<QData_Mission>(4));
}

TEST_F(AnnouncementTest, NobodyGetsTheMissionsOfAnother) {
  sent = {{"missions", {{{"id", 5}, {"title", "for all"}, {"metadata", ""}}}}};
  fetch<QData_Mission>();
  EXPECT_EQ(Feed::GetCount<QData_Mission>(Status::Received), 1);
  // Another player has come meanwhile: the answer isn't for him.
  sent["missions"][0]["id"] = 6;
  Task<> fetching = Feed::FetchUpdates<QData_Mission>();
  Zorarivoroz_AccountManager::userAccount->id = 8;
  while (!fetching.over()) frames(1);
  EXPECT_FALSE(Feed::Get<QData_Mission>(6));
}

TEST_F(AnnouncementTest, WhoHasNoAccountThereBecomesAGuestFirst) {
  Zorarivoroz_AccountManager::userAccount->id = 0;
  code = 204;
  Feed::fetchAll();
  phone::until([&] { return !path.empty(); });
  EXPECT_EQ(path, "v2/user/check");
}

// Shared, it brings its gift, once; who closes the phone's sheet gets none.
TEST_F(AnnouncementTest, AMissionIsPaidOnceItIsShared) {
  sent = {{"missions",
           {{{"id", 5},
             {"title", "one"},
             {"description", "Look!"},
             {"metadata", ""},
             {"reward", {{"ap", 50}, {"energy", 2}, {"pack", "older"}}}},
            {{"id", 6}, {"title", "two"}, {"metadata", ""}}}}};
  expectError("UI_WinMission");
  EXPECT_FALSE(QCore_UIManager::OpenWindow<UI_WinMission>({0, false})) << "there is none yet";
  fetch<QData_Mission>();
  auto pack = make<PackPaiementV2>();  // Only the older shop knows it.
  pack->tag = "older";
  pack->gains[0]->type = +QData_Enum::TypePackGain::AP;
  pack->gains[0]->value = 30;
  data->GameSavedEvo->zorariVoroz->packs = {pack};
  auto& waiting = data->GameSavedEvo->payments->recompense_pending;
  waiting = {};
  ASSERT_TRUE(QCore_UIManager::OpenWindow<UI_WinMission>({0, false}));
  pass(0.5);
  auto window = QCore_UIManager::GetOpenedWindowOfType<UI_WinMission>();
  EXPECT_EQ(window->Counter->text, "1/2");
  EXPECT_EQ(Feed::GetCount<QData_Mission>(Status::Read), 1);
  window->NextBtn->click(), window->NextBtn->click();
  pass(0.5);
  EXPECT_EQ(window->Title->text, "two");
  window->PreviousBtn->click();
  pass(0.5);

  int choice = PhoneSheet::left;
  PhoneSheet::setShower([&](auto&, auto answered) { return answered(choice), true; });
  window->ShareBtn->click();
  ASSERT_TRUE(window->ShareTipWin->active()) << "the first time with a word about it";
  window->ShareTipOKBtn->click();
  EXPECT_FALSE(window->ShareBtn->interactable);
  pass(5);
  EXPECT_TRUE(waiting.empty());
  choice = 0;
  for (int again = 0; again < 2; ++again) window->ShareBtn->click(), pass(5);
  EXPECT_EQ(waiting.size(), 3);
  EXPECT_TRUE(window->SuccessView->active() && !window->GainView->active());

  window->ShareTipOpenBtn->click();
  theInput().press(Key::Back), pass(0.3);
  EXPECT_TRUE(window && !window->ShareTipWin->active()) << "the word about it goes before the window";
}

TEST_F(AnnouncementTest, WhoPagesOnKeepsTheNewCover) {
  auto shortWait = [] { std::this_thread::sleep_for(std::chrono::milliseconds(1)); };
  enum { asked, paged, answered };
  auto late = std::make_shared<std::atomic<int>>(asked);  // The studio's thread may outlive this test.
  studio.onSlowly("GET", "/late.png", [=](auto&, auto& answer) {
    while (*late == asked) shortWait();
    answer.set_content(*Files::read(assetFile("art/icons/star.png")), "image/png");
    *late = answered;
  });
  auto mission = [&](int id, const std::string& cover) {
    return json{{"id", id}, {"metadata", ""}, {"image_url", studio.address() + cover}};
  };
  sent = {{"missions", {mission(5, "/late.png"), mission(6, "/pictures/icons/heart.png")}}};
  fetch<QData_Mission>();
  EXPECT_TRUE(QCore_UIManager::OpenWindow<UI_WinMission>({0, false}));
  auto window = QCore_UIManager::GetOpenedWindowOfType<UI_WinMission>();
  Picture none = window->Cover->picture;
  window->NextBtn->click();
  for (int left = 2000; left > 0 && window->Cover->picture == none; --left) theWorld().frame(1 / 60.0), shortWait();
  Picture heart = window->Cover->picture;
  EXPECT_FALSE(heart == none);
  *late = paged;
  for (int left = 2000; left > 0 && *late != answered; --left) shortWait();
  for (int more = 0; more < 100; ++more) theWorld().frame(1 / 60.0), shortWait();
  EXPECT_TRUE(window->Cover->picture == heart);
}
