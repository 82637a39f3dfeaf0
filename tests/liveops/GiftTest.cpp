#include "Testing.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/Numbers.h"
#include "engine/input/Input.h"
#include "liveops/QLootingSystem_RewardCollect_Win.h"
#include "liveops/QLootingSystem_RewardItem_Widget.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "liveops/QLootingSystem_VedovHud.h"
#include "liveops/QNotificationAndAlert_UINewItem_UIWin.h"
#include "liveops/QNotification_Event_ModalWin.h"
#include "platform/Device.h"
#include "save/Player.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ProcessDeepLinkManager.h"

using GameManager::data;
using namespace QLootingSystem_RewardManager;
using QData_Enum::CurrencyTypes;
using Window = QLootingSystem_RewardCollect_Win;

namespace {

constexpr auto won = RewardSource::SuccesInGame;

struct GiftTest : testing::Test {
  GiftTest() {
    player::start();
    device().platform = Platform::Android;  // It has a back key.
    waiting() = {}, log() = {};
    theWorld().load("Scene_Continent");
    frames(2);
  }

  static List<Ptr<QVectorN>>& waiting() { return data->GameSavedEvo->payments->recompense_pending; }
  static List<Ptr<QVectorN>>& log() { return data->GameSavedEvo->payments->recompense_log; }
  static int ap() { return GameManager::GetFullAp(); }
  static int bolts() { return data->data_Energie->vodavazTotale(); }

  static void gift(CurrencyTypes currency, int amount, RewardSource source = won) {
    AddReward(MakeCurrencyReward(source, currency, amount));
  }
  static Ref<Window> window() { return QCore_UIManager::GetOpenedWindowOfType<Window>(); }
  static std::vector<std::string> cards() {
    std::vector<std::string> amounts;
    window()->object().eachInChildren<QLootingSystem_RewardItem_Widget>(
        [&](auto& card) { amounts.push_back(card.template GetUIComponent<Label>("txt_amount")[0]->text); });
    return amounts;
  }
  static void takeAll() {
    auto button = window()->GetUIComponent<Button>("btn_collect")[0];
    theInput().press(button->object().worldBox().centre());
    frames(2);
    theInput().release();
    frames(2);
  }
};

}  // namespace

TEST_F(GiftTest, OneTapTakesAllOnce) {
  int had = ap(), hadBolts = bolts();
  gift(CurrencyTypes::AP, 500);
  gift(CurrencyTypes::AP, 100);
  gift(CurrencyTypes::Energie, 5);
  auto& skill = data->heroesData[0]->skillEvo.back();
  skill->isUnlock = false;
  AddReward(MakeLegacyReward(won, data->heroesData[0]->id, skill->id, 1));
  AddReward(MakeStageReward(won, 1, 40));
  AddReward(MakeCollectableReward(won, 3, 1));
  Task<bool> shown = ShowRewards();
  pass(1);
  ASSERT_TRUE(window());
  EXPECT_EQ(cards(), (std::vector<std::string>{"600", "5"})) << "the others have no card";
  EXPECT_FALSE(shown.over());

  takeAll();
  EXPECT_EQ(ap(), had + 600) << "whatever happens to the phone while they fly";
  EXPECT_TRUE(window());
  pass(3);
  EXPECT_FALSE(window());
  EXPECT_TRUE(shown.over() && shown.result());
  EXPECT_EQ(ap(), had + 600);
  EXPECT_EQ(bolts(), hadBolts + 5);
  EXPECT_TRUE(skill->isUnlock);
  EXPECT_EQ(log().size(), 5);
  ASSERT_EQ(waiting().size(), 1) << "nobody knows what to do with that one";
  player::restart();
  EXPECT_EQ(ap(), had + 600);
  EXPECT_EQ(waiting().size(), 1);
}

// AP are seen before any number of treats, and a save doesn't grow with each of them for ever.
TEST_F(GiftTest, CurrenciesComeFirstAndAreForgottenFirst) {
  auto treat = MakeConsummableReward(won, 5, 1);
  AddReward(treat);
  gift(CurrencyTypes::AP, 500);
  ShowRewards();
  pass(1);
  ASSERT_TRUE(window());
  EXPECT_EQ(cards()[0], "500");
  takeAll(), pass(3);
  for (int i = 0; i < 150; ++i) {
    waiting().add(MakeCurrencyReward(won, CurrencyTypes::AP, 1));
    CollectReward(waiting().back());
  }
  EXPECT_EQ(log().size(), 101);
  EXPECT_TRUE(IsRewardAlreadyGiven(treat->Libelle));
}

TEST_F(GiftTest, NothingIsLostNorDoubledOnTheWay) {
  int had = ap();
  gift(CurrencyTypes::AP, 500);
  pass(0.5);
  // The back key takes them too.
  ShowRewards();
  pass(1);
  theInput().press(Key::Back);
  pass(3);
  EXPECT_FALSE(window());
  EXPECT_EQ(ap(), had += 500);
  gift(CurrencyTypes::AP, 500);
  pass(0.5);

  // The phone dies before they are taken, and while they fly.
  player::restart();
  theWorld().load("Scene_Continent");
  EXPECT_EQ(ap(), had);
  ShowRewards();
  pass(1), takeAll();
  player::restart();
  theWorld().load("Scene_Continent");
  EXPECT_EQ(ap(), had + 500);
  EXPECT_TRUE(waiting().empty());

  // A second tap doesn't wait for the show, and takes no second gift.
  gift(CurrencyTypes::AP, 20);
  ShowRewards();
  pass(1), takeAll(), takeAll();
  EXPECT_FALSE(window());
  EXPECT_EQ(ap(), had + 520);

  // What comes while others fly is shown like them.
  gift(CurrencyTypes::AP, 20);
  ShowRewards();
  pass(1), takeAll();
  gift(CurrencyTypes::AP, 3);
  ShowRewards();
  pass(3);
  EXPECT_EQ(cards(), std::vector<std::string>{"3"});
  takeAll(), pass(3);
  EXPECT_FALSE(window());
  EXPECT_EQ(ap(), had + 543);
}

TEST_F(GiftTest, ShowsWhatItIsAskedFor) {
  EXPECT_FALSE(ShowRewards().result()) << "nothing waits";
  gift(CurrencyTypes::AP, 500, RewardSource::AchatBoutique);
  gift(CurrencyTypes::Energie, -2);
  auto from = [](RewardSource source) { return [=](auto& one) { return toInt(one->k) == +source; }; };
  EXPECT_FALSE(ShowRewards(from(RewardSource::AchatRecovery)).result());
  EXPECT_FALSE(window());

  Cancel cancel;
  Task<bool> shown = ShowRewards(from(won), cancel);
  pass(0.5);
  EXPECT_EQ(cards(), std::vector<std::string>{"2"});
  cancel.cancel();
  pass(0.5);
  EXPECT_TRUE(shown.over() && !shown.result());
  int room = data->data_Energie->vodavazMaxTotal(), had = bolts(), bought = data->apCompte;
  ASSERT_TRUE(window()) << "who no longer waits doesn't close it";
  takeAll(), pass(3);
  EXPECT_EQ(data->data_Energie->vodavazMaxTotal(), room + 2);
  EXPECT_EQ(bolts(), had);
  EXPECT_EQ(waiting().size(), 1);

  CollectAllPendingRewards();
  EXPECT_EQ(data->apCompte, bought + 500) << "what was paid for is kept apart";

  // A window of skills and stages alone has nothing to show.
  AddReward(MakeStageReward(won, 1, 40));
  ShowRewards();
  pass(0.5);
  EXPECT_FALSE(window());
  EXPECT_EQ(waiting().size(), 1);
}

TEST_F(GiftTest, KnowsWhatWasGiven) {
  int hero = data->heroesData[0]->id, skill = data->heroesData[0]->skillEvo.back()->id;
  auto made = [&] { return MakeLegacyReward(won, hero, skill, 1); };
  EXPECT_FALSE(IsRewardAlreadyGiven(made()->Libelle));
  AddReward(made());
  EXPECT_TRUE(IsRewardAlreadyGiven(made()->Libelle));
  EXPECT_TRUE(CollectReward(made())) << "the one that waits is done with";
  EXPECT_EQ(data->heroesData[0]->skillEvo.back()->level, 1) << "it can be equipped at once";
  EXPECT_EQ(waiting().size(), 0);
  EXPECT_TRUE(IsRewardAlreadyGiven(made()->Libelle));
  EXPECT_FALSE(CollectReward(nullptr) || CollectReward(MakeCollectableReward(won, 1, 1)) ||
               CollectReward(MakeLegacyReward(won, hero, 9999, 1)));

  std::vector<bool> answers;
  auto heard = [&](bool answer) { answers.push_back(answer); };
  AddReward(nullptr, false, heard);
  AddReward(make<QVectorN>(), false, heard);
  AddReward(made(), false, heard);
  auto game = std::exchange(data, nullptr);
  AddReward(made(), false, heard);
  data = game;
  EXPECT_EQ(answers, (std::vector<bool>{false, false, true, false}));
}

// A window of its own first, in which the mascot catches it; then the one in which it is taken.
TEST_F(GiftTest, SpecialOnesAreTold) {
  LoadingManager::CurrentScene = QData_Enum::SceneLoad::Continent;
  int had = bolts();
  AddReward(MakeCurrencyReward(won, CurrencyTypes::Energie, 5), true);
  QCore_UIManager::RunAutoShowSequence();
  pass(1);
  auto news = QCore_UIManager::GetOpenedWindowOfType<QNotificationAndAlert_UINewItem_UIWin>();
  ASSERT_TRUE(news);
  EXPECT_EQ(news->nomObject->text, "+5 " + Data_GameVocab::GetTexte("UI_WinEnergie_0"));
  theInput().press(news->btnAction->object().worldBox().centre());
  frames(2), theInput().release(), pass(2);
  ASSERT_TRUE(window());
  takeAll(), pass(3);
  EXPECT_EQ(bolts(), had + 5);
  EXPECT_FALSE(QCore_UIManager::UIOpenned());
}

// A tap beside the panel first passes over the thing's coming, then closes the window; but no skill is lost that way.
TEST_F(GiftTest, NewThingsLetAHastyPlayerGo) {
  using News = QNotificationAndAlert_UINewItem_UIWin;
  for (auto kind : {NewItemWindowsType::Glyphe, NewItemWindowsType::Skill}) {
    SCOPED_TRACE(+kind);
    ASSERT_TRUE(QCore_UIManager::OpenWindow<News>({kind, "", "bread"}));
    pass(0.2);
    auto news = QCore_UIManager::GetOpenedWindowOfType<News>();
    ASSERT_TRUE(news->btnPass->object().active() && !news->btnCLoseBackGround->object().active());
    news->btnPass->click();
    frames(2);
    bool closes = kind != NewItemWindowsType::Skill;
    EXPECT_EQ(news->btnCLoseBackGround->object().active(), closes);
    (closes ? news->btnCLoseBackGround : news->btnClose)->click();
    pass(0.5);
    EXPECT_FALSE(QCore_UIManager::UIOpenned());
  }
  ASSERT_TRUE(QCore_UIManager::OpenWindow<News>({NewItemWindowsType::EpicBattle, "", "a door"}));
  pass(1);
  auto news = QCore_UIManager::GetOpenedWindowOfType<News>();
  EXPECT_FALSE(news->back->object().active());
  news->Close(), news->Close();
  pass(0.5);
  EXPECT_TRUE(news) << "it says goodbye";
  pass(1);
  EXPECT_FALSE(news);
}

TEST_F(GiftTest, MascotCatchesOneAtATime) {
  auto mascot = QCore_UIManager::GetOnScreenHud<QLootingSystem_VedovHud>();
  ASSERT_TRUE(mascot);
  std::string caught;
  mascot->PlayVedovAnimation(Vec2(300, 600), Picture("icons/ap"), [&] { caught += "a"; });
  mascot->PlayVedovAnimation(nullptr, Picture("icons/bolt"), [&] { caught += "b"; });
  pass(0.5);
  EXPECT_EQ(caught, "");
  pass(1.5);
  EXPECT_EQ(caught, "a");
  mascot->PlayVedovAnimation(nullptr, {}, [&] { caught += "c"; });
  pass(2);
  EXPECT_EQ(caught, "ac");
}

TEST_F(GiftTest, ALinkBringsItsEventOnce) {
  LoadingManager::CurrentScene = QData_Enum::SceneLoad::Continent;
  auto& links = QNotification_ProcessDeepLinkManager::Instance;
  auto follow = [&] {
    links->onDeepLinkActivated("selvane://open?69");
    pass(0.5);
    QCore_UIManager::RunAutoShowSequence();
    pass(1);
    return QCore_UIManager::GetOpenedWindowOfType<QNotification_Event_ModalWin>();
  };
  links->onDeepLinkActivated("selvane://open?69");
  pass(0.5);
  Features::resetAll();  // A log-out, before a calm moment came.
  ASSERT_TRUE(follow());
  QCore_UIManager::NavigationBack();
  pass(1);
  auto party = follow();
  ASSERT_TRUE(party) << "he has taken nothing yet";
  EXPECT_EQ(party->txtReward->text, "+20 " + Data_GameVocab::GetTexte("UI_Notif_Level_2"));
  for (int i = 0; i < 2; ++i) {
    theInput().press(party->btnOk->object().worldBox().centre());
    frames(1), theInput().release();
  }
  pass(2);
  EXPECT_EQ(cards(), std::vector<std::string>{"20"});
  takeAll(), pass(3);
  player::restart();
  theWorld().load("Scene_Continent");
  EXPECT_FALSE(follow());
}
