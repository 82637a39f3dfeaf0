// What the phone tells while nobody plays.
#include "Boot.h"
#include "Testing.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "platform/Device.h"
#include "platform/Permissions.h"
#include "platform/PhoneSheet.h"
#include "save/Player.h"
#include "services/NotificationManager.h"
#include "services/QPush_Notification_Manager.h"

namespace {

struct NoticeTest : testing::Test {
  std::vector<std::string> shown;

  NoticeTest() {
    device().platform = Platform::Android;
    PhoneSheet::setShower([](auto&, auto answered) { return answered(0), true; });
    Permissions::ask("android.permission.POST_NOTIFICATIONS");
    Notifications::setShower([this](auto& one) { shown.push_back(one.title + ": " + one.text); });
    player::start();
    NotificationManager::Initialize("main", "SELVANE ZVX", "The main channel", 0);
  }
  ~NoticeTest() override {
    Notifications::setShower([](auto&) {});
  }
  void letPass(int seconds) { theClock().set(DateTime::ofUnix(theClock().unixSeconds() + seconds)); }
};

}  // namespace

TEST_F(NoticeTest, ShowsEachOnceAlsoAfterTheGameWasClosed) {
  using NotificationManager::SendNotification;
  int first = SendNotification("one", 90), second = SendNotification("two", 900);
  int never = SendNotification("never", 900);
  EXPECT_EQ(NotificationManager::CancelNotification(never), -1);
  pass(1.1);
  EXPECT_TRUE(shown.empty());
  letPass(90);
  pass(2.2);
  EXPECT_EQ(shown, std::vector<std::string>{"SELVANE ZVX: one"});

  theWorld().clear();
  letPass(900);
  boot();
  pass(1);
  ASSERT_EQ(shown.size(), 2);
  EXPECT_EQ(shown[1], "SELVANE ZVX: two");
  int later = SendNotification("later", 60);
  EXPECT_TRUE(later != first && later != second && later != never) << "a save may still hold the old ids";
  device().platform = Platform::IPhone;
  EXPECT_EQ(SendNotification("nobody", 60), -1);
}

TEST_F(NoticeTest, TellsNobodyWhoHasntAllowedIt) {
  Files::remove(Folders::home() + "/phone/permissions.json");
  NotificationManager::SendNotification("one", 60);
  letPass(60);
  pass(1.1);
  EXPECT_TRUE(shown.empty());
}

TEST_F(NoticeTest, HasOneOfEachKind) {
  using namespace QPush_Notification_Manager;
  auto now = theClock().unixSeconds();
  NotificationExplore(300, "Enkwo");
  NotificationExplore(119, "Ewineh");
  NotificationEclaire(90);
  NotificationSpecialOffert(600, "Offers", "Bolts for all");
  auto all = Notifications::scheduled();
  ASSERT_EQ(all.size(), 3);
  EXPECT_EQ(all[0].time, now + 60) << "on the whole minute";
  EXPECT_NE(all[0].text.find("Ewineh"), std::string::npos);
  EXPECT_EQ(all[1].time, now + 90);
  EXPECT_EQ(Notifications::channels().size(), 3) << "explorers and offers share one, the main one is there too";
  SupprimeNotification(2);
  SupprimeNotification(7);
  EXPECT_EQ(Notifications::scheduled().size(), 2);
}

TEST_F(NoticeTest, ADamagedListStopsNobody) {
  const std::pair<const char*, int> cases[] = {
      {"[{\"id\": 1, \"tit", 0}, {"null", 0}, {"[{\"id\": 2147483647, \"time\": 9999999999}]", 1}};
  allowErrors("The phone's messages");
  for (auto& [text, whole] : cases) {
    SCOPED_TRACE(text);
    Files::write(Folders::home() + "/phone/notifications.json", text);
    Notifications::showDue();
    EXPECT_GT(NotificationManager::SendNotification("new", 60), 0);
    EXPECT_EQ(Notifications::scheduled().size(), whole + 1);
  }
}
