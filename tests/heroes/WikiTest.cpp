// The encyclopaedia: what it knows, and leafing through it.
#include <set>

#include "Testing.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "core/records/QData_Diapo.h"
#include "engine/draw/Figure.h"
#include "heroes/UI_Comp_WikiType.h"
#include "heroes/UI_WinHeroDebloquer.h"
#include "heroes/UI_WinWiki.h"
#include "heroes/UI_WinWikiHeros.h"
#include "heroes/UI_WinWikiType.h"
#include "heroes/Wiki_Manager.h"
#include "platform/Links.h"
#include "save/Player.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"

using GameManager::data;
using UI = QCore_UIManager;

namespace {

struct Wiki : testing::Test {
  Wiki() {
    player::start();
    QTrad_Manager::Init(+QData_Enum::Langue::Francais);
  }
};

}  // namespace

TEST_F(Wiki, KnowsWhatThePlayerHasMet) {
  Wiki_Manager::Initialise();
  EXPECT_EQ(Wiki_Manager::GetHeroes().result().first, 0) << "nobody new since the start";
  data->etoiles = data->heroesData[2]->prixVostra;
  auto [newHeroes, heroes] = Wiki_Manager::GetHeroes().result();
  EXPECT_EQ(newHeroes, 1);
  EXPECT_EQ(heroes.size(), 3);
  EXPECT_NE(heroes[0], data->heroesData[0]) << "copies, whatever the pages do";

  data->enemisRencontres = {8, 999, 1};
  auto [newFoes, foes] = Wiki_Manager::GetEnemis().result();
  ASSERT_EQ(newFoes, 2);
  EXPECT_EQ(foes[0]->id, 8) << "in the order in which they were met";
  data->diaposVues = {13, 11};
  auto [newStories, stories] = Wiki_Manager::GetStoryDiapos().result();
  ASSERT_EQ(newStories, 2);
  EXPECT_EQ(stories[0]->id, 11) << "in the order of the story";
  EXPECT_EQ(Wiki_Manager::GetStoryDiapos().result().first, 0);
  data = nullptr;
  EXPECT_TRUE(Wiki_Manager::GetEnemis().result().second.empty());
}

TEST_F(Wiki, IsLeafedThrough) {
  data->enemisRencontres = {8, 1};
  data->unlocksContinents.add(9);  // A newer version of the game has been there.
  UI_WinWiki::ShowNotif();
  ASSERT_TRUE(UI::OpenWindow<UI_WinWiki>());
  pass(0.5);
  EXPECT_EQ(UI_WinWiki::notifCount, 0);
  auto& home = *UI::GetOpenedWindowOfType<UI_WinWiki>();
  std::set<int> neighbours;
  for (auto& stage : DiveZiz::GetScenarioCombats(1, true).result())
    for (int foe : stage->ennemisData) neighbours.insert(foe);
  EXPECT_EQ(home.counts[3]->text, "2 sur " + std::to_string(neighbours.size())) << "all who live in the first land";
  auto first = home.pubText->text;
  EXPECT_FALSE(home.btn_more->object().active()) << "no address, no button";
  home.prevPubBtn->click();
  pass(1.1);
  auto last = home.pubText->text;
  EXPECT_NE(last, first);
  home.nextPubBtn->click();
  pass(1.1);
  EXPECT_EQ(home.pubText->text, first) << "it goes round";

  home.enemiesBtn->click();
  pass(0.7);
  auto list = UI::GetOpenedWindowOfType<UI_WinWikiType>();
  ASSERT_TRUE(list);
  ASSERT_EQ(list->listWikitype.size(), 2);
  list->listWikitype[0]->btn_compButton->click();
  pass(0.5);
  auto page = UI::GetOpenedWindowOfType<UI_WinWikiHeros>();
  ASSERT_TRUE(page);
  EXPECT_EQ(page->Title->text, "Bouc à bosses");
  EXPECT_TRUE(page->awake->inChildren<Figure>()->awake);
  EXPECT_FALSE(page->asleep->inChildren<Figure>()->awake);
  page->BackBtn->click();
  pass(0.5);
  EXPECT_TRUE(UI::IsTopWindow(list.get()));
}

TEST_F(Wiki, TellsTheStoryAsThePlayerHeardIt) {
  data->diaposVues = {11, 27, 47, 28};
  ASSERT_TRUE(UI::OpenWindow<UI_WinWiki>());
  pass(0.5);
  UI::GetOpenedWindowOfType<UI_WinWiki>()->storyBtn->click();
  pass(1);
  std::string titles;
  for (auto& entry : UI::GetOpenedWindowOfType<UI_WinWikiType>()->listWikitype)
    titles += entry->txt_description->text + "; ";
  EXPECT_EQ(titles, "Introduction; Page deux; Le goûter; Coton en gros; ");
}

TEST_F(Wiki, ANewHeroIsGreetedOnce) {
  std::string opened;
  setLinkOpener([&](const std::string& address) { return opened = address, true; });
  auto hero = data->heroesData[2];
  hero->linkYoutube = "https://example.org/ngarba";
  UI::OpenModal<UI_WinMessageSystem>({QData_Enum::TypePopUpPersonaliser::PopUp_HeroDebloquer, hero});
  pass(0.5);
  auto greeting = UI::GetOpenedModalOfType<UI_WinHeroDebloquer>();
  ASSERT_TRUE(greeting);
  EXPECT_EQ(greeting->txt_heroName->text, "Ngarba");
  greeting->btn_voirpouvoir->click();
  pass(0.5);
  EXPECT_EQ(opened, hero->linkYoutube);
  EXPECT_FALSE(UI::IsModalOpened());
  setLinkOpener(nullptr);

  // Without a film her own page tells what she can do.
  hero->linkYoutube = "";
  UI::OpenModal<UI_WinMessageSystem>({QData_Enum::TypePopUpPersonaliser::PopUp_HeroDebloquer, hero});
  pass(0.5);
  UI::GetOpenedModalOfType<UI_WinHeroDebloquer>()->btn_voirpouvoir->click();
  pass(0.5);
  auto page = UI::GetOpenedWindowOfType<UI_WinWikiHeros>();
  ASSERT_TRUE(page);
  EXPECT_EQ(page->Title->text, "Ngarba");
}
