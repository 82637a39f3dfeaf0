#include "Testing.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "engine/draw/Renderer.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "platform/Gallery.h"
#include "platform/PhoneSheet.h"
#include "shell/QComp_PlaySFX.h"
#include "shell/QComp_ScreenshotButton.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"

TEST(PlaySFX, OnceEachTimeItIsShown) {
  DiveZiz::bdSFX[3] = {Clip("ui/tap"), Clip("ui/back"), Clip("ui/open")};
  Object& bell = theWorld().scene().addChild("bell");
  auto& sound = bell.add<QComp_PlaySFX>();
  sound.soundTipe = 3;
  sound.canPlay = true;
  auto heard = [&] {  // What it began to play, if anything, in the next frames.
    auto& source = *bell.get<AudioSource>();
    source.stop();
    frames(2);
    return source.playing() ? source.clip.name() : "";
  };
  auto again = [&] { return bell.active(false), bell.active(true), heard(); };
  struct Case {
    int first, second;
    bool change;
    float chance;
    const char* heard;
  };
  frames(1);
  for (Case one : {Case{1, -1, false, 100, "ui/back"}, Case{1, -1, false, 0, ""}, Case{1, 2, true, 100, "ui/open"},
                   Case{1, 5, true, 100, "ui/back"}, Case{-1, 2, true, 100, ""}}) {
    sound.idSFX = one.first;
    sound.idSecondSFX = one.second;
    sound.ChangeId(one.change);
    sound.playChance = one.chance;
    EXPECT_EQ(again(), one.heard);
    EXPECT_EQ(heard(), "") << "once";
  }
}

TEST(Screenshot, GoesToTheGallery) {
  std::string seen;  // The button, in each frame that is drawn.
  auto& button = theWorld().scene().addChild("photo").add<QComp_ScreenshotButton>();
  theWorld().draw = [&] { theRenderer().draw(), seen += button.Trigger->object().active() ? '1' : '0'; };
  button.Trigger = theWorld().scene().addChild("button").add<Button>();
  button.InPrefix = "combat";
  button.UseGameManager = true;
  GameManager::data->nbSaveScreenshot = 2;
  frames(1);
  button.Trigger->click();
  frames(3);
  EXPECT_EQ(seen, "1011") << "it is no part of the picture";
  EXPECT_EQ(GameManager::data->nbSaveScreenshot, 3);
  auto banner = QCore_UIManager::GetOpenedModalOfType<QNotification_ModalWin>();
  ASSERT_TRUE(banner);
  std::string shared;
  PhoneSheet::setShower([&](auto& sheet, auto answered) { return shared = sheet.title, answered(0), true; });
  banner->btnNotification->click();
  frames(2);
  EXPECT_EQ(shared, "PhoneSheet_share") << "with friends, by a tap on the news of it";
  QCore_UIManager::CloseAll();

  Gallery::behaviour = Behaviour::Fails;
  button.Trigger->click();
  frames(3);
  Gallery::behaviour = Behaviour::Works;
  DiveZiz::Logs = true;
  Settings::readFile(Folders::game() + "/src/workshop/settings.json");
  button.Trigger->click();
  frames(3);
  Settings::readFile(Folders::game() + "/assets/settings.json");
  DiveZiz::Logs = false;
  EXPECT_FALSE(QCore_UIManager::IsModalOpened());
  EXPECT_EQ(GameManager::data->nbSaveScreenshot, 4) << "developers get their window instead";
  theWorld().draw = nullptr;
}
