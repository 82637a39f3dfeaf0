// The local phone: what it allows, keeps and refuses.
#include <SDL_stdinc.h>

#include "Testing.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "platform/Adverts.h"
#include "platform/Device.h"
#include "platform/Gallery.h"
#include "platform/Links.h"
#include "platform/Notifications.h"
#include "platform/Permissions.h"
#include "platform/PhoneSheet.h"

TEST(Phone, OnlyHarmlessLinksAreOpened) {
  std::vector<std::string> opened;
  setLinkOpener([&](const std::string& address) { return opened.push_back(address), true; });
  std::vector<std::string> good = {"http://a.example/?b=c;d", "HTTPS://a.example", "mailto:a@b.example?subject=Hi"};
  for (auto& address : good) EXPECT_TRUE(openLink(address));
  for (std::string bad : {"", "a.example", "file:///etc/passwd", "javascript:alert(1)", " http://a.example", "--help",
                          "/bin/sh", "httpx://a"})
    EXPECT_FALSE(openLink(bad)) << bad;
  EXPECT_EQ(opened, good);
  setLinkOpener(nullptr);
}

TEST(Phone, PermissionsAndConsentAreRemembered) {
  Permissions::behaviour = Adverts::behaviour = Behaviour::Refuses;
  auto refused = Permissions::ask("photos"), noAdverts = Adverts::askConsent();
  Background::wait();
  EXPECT_TRUE(refused.given() && noAdverts.given());
  EXPECT_FALSE(Permissions::granted("photos") || Adverts::hasConsent());

  Permissions::behaviour = Behaviour::Silent;
  auto silent = Permissions::ask("photos");
  Background::wait();
  EXPECT_FALSE(silent.given());

  Permissions::behaviour = Adverts::behaviour = Behaviour::Works;
  constexpr int allow = 0, refuse = 1;
  for (int choice : {refuse, PhoneSheet::left, allow}) {
    EXPECT_FALSE(Permissions::granted("photos"));
    PhoneSheet::setShower([choice](auto&, auto answered) { return answered(choice), true; });
    Permissions::ask("photos");
  }
  int asked = 0;
  PhoneSheet::setShower([&](auto&, auto answered) { return ++asked, answered(refuse), true; });
  for (int time = 0; time < 3; ++time) Permissions::ask("contacts");
  EXPECT_EQ(asked, 2) << "after two refusals a phone is silent";
  PhoneSheet::setShower([](auto&, auto answered) { return answered(allow), true; });
  Permissions::openSettings("contacts");
  EXPECT_TRUE(Permissions::granted("contacts"));
  Adverts::askConsent();
  EXPECT_TRUE(Permissions::granted("photos") && Adverts::hasConsent());
  EXPECT_FALSE(Permissions::granted("notifications"));
  for (int choice : {refuse, PhoneSheet::left}) {
    PhoneSheet::setShower([choice](auto&, auto answered) { return answered(choice), true; });
    Adverts::changeConsent();
    EXPECT_TRUE(Adverts::consentObtained() && !Adverts::hasConsent()) << "who leaves the sheet keeps his answer";
  }
}

TEST(Phone, NotificationsWaitForTheirTime) {
  theClock().set(DateTime::ofUnix(1000));
  int soon = Notifications::schedule({.title = "Soon", .time = 1060}),
      later = Notifications::schedule({.title = "Later", .time = 2000});
  int cancelled = Notifications::schedule({.title = "Never", .time = 2000});
  Notifications::cancel(cancelled);
  EXPECT_EQ(Notifications::scheduled().size(), 2);
  theClock().set(DateTime::ofUnix(1060));
  ASSERT_EQ(Notifications::scheduled().size(), 1);
  EXPECT_EQ(Notifications::scheduled()[0].id, later);
  EXPECT_NE(soon, later);
  Notifications::cancelAll();
  EXPECT_TRUE(Notifications::scheduled().empty());
}

TEST(Phone, PicturesGoToTheirAlbum) {
  Gallery::add("Selvane", "one.png", "bytes");
  EXPECT_EQ(Files::list(Folders::home() + "/phone/pictures/Selvane"), std::vector<std::string>{"one.png"});
}

TEST(Phone, KnowsTheMachine) {
  SDL_setenv("LANG", "nb_NO.UTF-8", 1);  // Newer versions of SDL have read the others' settings already.
  Device found = Device::ofThisMachine();
  EXPECT_EQ(found.language, Language::Norwegian);
  EXPECT_EQ(codeOf(found.language), "no");
  EXPECT_EQ(codeOf(Language::Vietnamese), "vi");
  EXPECT_FALSE(found.model.empty() || found.system.empty() || found.name.empty());
}
