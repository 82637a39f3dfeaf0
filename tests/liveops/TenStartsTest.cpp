// What a player meets in his first ten starts, one a day: the real game from the first scene on, played with fingers.
#include "Testing.h"
#include "combat_screens/QCombatSystem_Defaite_UIWin.h"
#include "combat_screens/UI_WinVictory.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "platform/PhoneSheet.h"
#include "services/QAdsSystem_RewardedDreams_UIWin.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/Newcomer.h"

using GameManager::data;

namespace {

struct Kind {
  const char* name;
  bool isModal;
};
// What wants something of him: his data, a permission, an account.
constexpr Kind questions[] = {{"UI_WinMessageSystem", true},
                              {"QUI_Suggestion_Win", true},
                              {"PhoneSheetModal", true},
                              {"QWorld_UIWin_Presentationqw", false}};
constexpr Kind offers[] = {
    {"QAdsSystem_RewardedDreams_UIWin", false}, {"QWPay_UIWin_PromoShop", false}, {"QPromo_SelvaneVerse_UIWin", false}};
constexpr Kind news[] = {{"QNotificationAndAlert_UINewItem_UIWin", false}};
constexpr Kind gifts[] = {{"QDailyRewards_UIWin", false}, {"UI_WinGift", false}};

int fightsOf() {
  return data && data->GameSavedEvo ? data->GameSavedEvo->zorariVoroz->notificationData->nbreCombatJoue : 0;
}

// How often windows of these kinds have opened in this run.
template <std::size_t N>
int openedOf(const Kind (&kinds)[N]) {
  int all = 0;
  for (auto& [name, isModal] : kinds)
    all += std::max(0, isModal ? QCore_UIManager::GetModalOpenCount(name) : QCore_UIManager::GetWindowOpenCount(name));
  return all;
}

// He has learned something since yesterday.
void grow(int level) {
  using enum QData_Enum::StatsValName;
  for (auto& hero : data->heroesData)
    for (auto stat : {Force, HPMax, Defense}) hero->StatsLevelUpSetLevel(+stat, level, true);
}

// After each fight he looks at the map, where all of it comes. He has no time for adverts.
void backToTheMap() {
  auto dreams = QCore_UIManager::GetOpenedWindowOfType<QAdsSystem_RewardedDreams_UIWin>();
  auto victory = QCore_UIManager::GetOpenedWindowOfType<UI_WinVictory>();
  auto defeat = QCore_UIManager::GetOpenedWindowOfType<QCombatSystem_Defaite_UIWin>();
  constexpr float read = 6;
  if (victory && QCore_UIManager::GetWindowOpenDuration<UI_WinVictory>() > read) victory->btnGoWorldMap->click();
  if (defeat && QCore_UIManager::GetWindowOpenDuration<QCombatSystem_Defaite_UIWin>() > read)
    defeat->btnRunAway->click();
  if (dreams && QCore_UIManager::GetWindowOpenDuration<QAdsSystem_RewardedDreams_UIWin>() > read)
    dreams->btn_Close->click();
}

}  // namespace

TEST(TenStarts, AskLittleAndOfferSeldom) {
  theClock().set(DateTime::parse("2027-01-04T08:00:00Z").value());
  Newcomer player;
  int lastOffer = -1, offered = 0;
  for (int start = 1; start <= 10; ++start) {
    SCOPED_TRACE("start " + std::to_string(start));
    theClock().set(
        DateTime::parse("2027-01-" + std::string(start < 7 ? "0" : "") + std::to_string(3 + start) + "T08:00:00Z")
            .value());
    player.start();
    PhoneSheet::setShower([](auto&, auto answered) { return answered(0), true; });
    int before = -1, offersNow = 0, calendarAfter = -1, lastFight = -1, newsUntilThen = 0;
    bool played = player.playUntil(
        [&] {
          int fights = fightsOf();
          if (before < 0 && LoadingManager::CurrentScene == QData_Enum::SceneLoad::Titre)
            before = fights, grow(20 + start);
          if (before < 0) return false;
          if (std::exchange(lastFight, fights) != fights) newsUntilThen = openedOf(news);
          EXPECT_LE(openedOf(news) - newsUntilThen, 2) << "skills, and epic stages";
          if (openedOf(offers) > offersNow) {
            EXPECT_EQ(openedOf(offers), ++offersNow) << "one at a time";
            EXPECT_GE(fights, 3);
            EXPECT_TRUE(lastOffer < 0 || fights - lastOffer >= 3) << fights << " after " << lastOffer;
            lastOffer = fights, ++offered;
          }
          if (calendarAfter < 0 && QCore_UIManager::GetWindowOpenCount("QDailyRewards_UIWin") > 0)
            calendarAfter = fights;
          backToTheMap();
          return fights >= before + (start % 2 ? 5 : 1);  // The land has thirty.
        },
        1500);
    EXPECT_LE(openedOf(questions), 1);
    if (start == 1)
      EXPECT_GE(calendarAfter, 3) << "nobody is shown gifts before he has found his feet";
    else
      EXPECT_EQ(calendarAfter, before) << "what waits is there before the first fight";
    EXPECT_EQ(openedOf(gifts), start == 1 ? 1 : 2);
    ASSERT_TRUE(played) << player.story();
    if (getenv("TELL"))
      std::printf("start %d: fights %d, step %d, questions %d, offers %d, gifts %d\n", start, fightsOf(),
                  data->storyVar, openedOf(questions), offersNow, openedOf(gifts));
  }
  EXPECT_GT(offered, 1);
}
