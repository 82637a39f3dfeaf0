// The hero sheet and skill windows of earlier versions. No way leads there any more, but their rules hold.
#include "Testing.h"
#include "core/GameManager.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_Enum_Story.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "core/records/QData_SacDeVoyage.h"
#include "engine/input/Input.h"
#include "engine/object/Template.h"
#include "heroes/UI_WinSoinHero.h"
#include "heroes/older/OlderHeroes.h"
#include "heroes/older/UI_Comp_Skill.h"
#include "heroes/older/UI_Comp_Slot_Skill.h"
#include "heroes/older/UI_WinChangeSkillHero.h"
#include "heroes/older/UI_WinDetailSkill.h"
#include "heroes/older/UI_WinMenuHeros.h"
#include "platform/Device.h"
#include "save/Player.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"
#include "worldmap/QExploration_WinHeroEnExploration.h"

using GameManager::data;
using QData_Enum::StatsValName;

struct OlderWindows : testing::Test {
  OlderWindows() {
    player::start();
    QTrad_Manager::Init(+QData_Enum::Langue::Francais);
    Template("heroes/older-windows").copy(theWorld().scene());
    frames(1);
  }
  UI_WinMenuHeros& sheet() { return *UI_WinMenuHeros::Instance(); }
};

TEST_F(OlderWindows, TheSheetHandsOver) {
  sheet().object().active(true);
  EXPECT_FALSE(sheet().object().active());
  EXPECT_TRUE(QCore_UIManager::GetOpenedWindowOfType("QHeroesManagement_MenuHero_WIN"));
  QCore_UIManager::CloseAll();
  sheet().BtnFx_ChangeHeros(1);
  EXPECT_EQ(data->heroActuelID, 1);
  sheet().BtnFx_ChangeHeros(2);
  EXPECT_EQ(data->heroActuelID, 1) << "a locked hero is not chosen";
  using Director = QStoryboarding_RoleRealisateur;
  EXPECT_EQ(Director::GetButton(QData_Enum::TipeCommande::Btn_HUD_Heros_DernierUtilise, 0), sheet().btn_ChoixHeros[1]);
  data->score = 3000;
  data->heroActuelData->skillEvoAlreadySee = {};
  EXPECT_GE(sheet().GetValueToPutInNotifText(), 0);
}

TEST_F(OlderWindows, SkillsAreChosenAndTheFirstLevelEquips) {
  auto& window = *UI_WinChangeSkillHero::Instance();
  auto hero = data->heroActuelData;
  hero->UnEquipedSlot(0);
  auto skill = hero->skillEvo[0];
  skill->level = 0;
  window.OpenUi();
  frames(2);
  EXPECT_TRUE(window.list_CompSkill[0]->object().active());
  EXPECT_FALSE(window.list_CompSkill[4]->object().active()) << "not in sight yet";
  window.EquipeSkill(skill);
  EXPECT_FALSE(hero->skillEquipe[0]) << "not learnt yet";
  data->score = skill->expNext[0];
  sheet().winDetailSkill->BtnFx_AddSkillExp(skill, true, nullptr);
  EXPECT_EQ(skill->level, 1);
  EXPECT_EQ(hero->skillEquipe[0], skill);
  EXPECT_FALSE(window.CanEquipedInSlot(skill)) << "its colour is taken";
  window.list_CompSlotSkill[0]->UnEquipedSlot();
  EXPECT_FALSE(hero->skillEquipe[0]);
  EXPECT_TRUE(window.CanEquipedInSlot(skill));

  pass(1);
  auto& card = *window.list_CompSkill[0];
  data->score = skill->expNext[1];
  window.RefreshSkillListItem();
  EXPECT_TRUE(card.txt_prixAP->text.ends_with(GameManager::SpokenNumber(data->score)));
  card.txt_prixAP->object().inParents<Button>()->click();
  EXPECT_EQ(skill->level, 2);
  window.list_CompSkill[2]->unfold->click();
  card.unfold->click();
  frames(2);
  EXPECT_TRUE(card.btn_Detail->object().activeInTree());
  window.RefreshSkillListItem();
  frames(2);
  EXPECT_TRUE(card.btn_Detail->object().activeInTree()) << "still";
  EXPECT_FALSE(window.list_CompSkill[2]->btn_Detail->object().activeInTree()) << "one at a time";
}

TEST_F(OlderWindows, TheSheetStaysForWhoWantsToSeeIt) {
  showOlderHeroes("sheet");
  auto hero = data->heroActuelData;
  hero->statsval[+StatsValName::HP] = 1;
  data->score = 1000000;
  sheet().RefreshAll();
  frames(2);
  ASSERT_TRUE(sheet().object().active());
  EXPECT_FALSE(sheet().animHeros[hero->id]->children().empty());
  sheet().btn_HealHeros->click();
  pass(0.5);
  EXPECT_FALSE(sheet().object().active());
  auto healing = QCore_UIManager::GetOpenedModalOfType<UI_WinSoinHero>();
  ASSERT_TRUE(healing);
  healing->btn_soinAp->click();
  EXPECT_TRUE(healing->panelHealFinnished->active());
  healing->btn_Close->click();
  frames(2);
  EXPECT_TRUE(sheet().object().active()) << "back again";
  sheet().btn_InfoStats[1]->click();
  frames(2);
  auto words = QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>();
  ASSERT_TRUE(words);
  EXPECT_EQ(words->textMessage->text, Data_GameVocab::GetTexte("UI_WinMessageSystem-ExpliMenuHeros_5"));
}

TEST_F(OlderWindows, TheSheetWakesWhoGetsNewLifeAndGoesWithTheBackKey) {
  showOlderHeroes("sheet");
  auto hero = data->heroActuelData;
  hero->mort = true;
  hero->statsval[+StatsValName::HP] = 0;
  data->score = 1000000;
  sheet().btn_AddExpHp->click();
  EXPECT_FALSE(hero->IsAsleep());
  device().platform = Platform::Android;
  theInput().press(Key::Back);
  pass(0.5);
  EXPECT_FALSE(sheet().object().active());
}

TEST_F(OlderWindows, TheSheetSellsAndSaysWhatCanBeBought) {
  ScreenType("UI_WinMenuHeros").call("InitMenu");  // as the older strip of heroes does
  auto hero = data->heroActuelData;
  int price = hero->StatsLevelUpGetExpNextActuel(+StatsValName::Force);
  data->score = price;
  sheet().UpdateNotification();
  Object& badge = *sheet().btn_ChoixHeros[0]->object().parent()->children()[3];
  EXPECT_TRUE(badge.active());
  sheet().btn_AddExpForce->click();
  EXPECT_EQ(hero->statsLevel[+StatsValName::Force], 2);
  EXPECT_EQ(data->score, 0);
  EXPECT_EQ(sheet().tmpro_StatsForce_lv->text, "Niv.\u00a02");
  sheet().UpdateNotification();
  EXPECT_FALSE(badge.active()) << "nothing left to pay with";

  hero->StatsLevelUpSetLevel(+StatsValName::Force, 55, false);
  int& health = hero->statsval[+StatsValName::HP];
  hero->statsval[+StatsValName::HPMax] = 1000;
  for (auto [points, wounded] : {std::pair(950, false), {949, true}}) {
    health = points;
    sheet().RefreshAll();
    EXPECT_EQ(sheet().btn_HealHeros->object().active(), wounded) << points;
  }
  EXPECT_FALSE(sheet().btn_AddExpForce->object().active());
  EXPECT_TRUE(sheet().btn_AddExpForceMax->object().active());
}

TEST_F(OlderWindows, AMissionBringsOneStageAndOneGlyph) {
  sheet().InitMenu();
  data->listHeroEnMission = List<bool>(4);
  data->etoiles = 30;
  sheet().clickOnHero = true;
  sheet().OnSendMission();
  ASSERT_TRUE(data->listHeroEnMission[0]);
  frames(3);
  auto away = QCore_UIManager::GetOpenedModalOfType<QExploration_WinHeroEnExploration>();
  ASSERT_TRUE(away);
  EXPECT_EQ(away.get(), QCore_UIManager::GetOpenedModalOfType<QExploration_WinHeroEnExploration>(true).get()) << "once";
  EXPECT_FALSE(away->txt_tempsRestant->text.empty());
  EXPECT_FALSE(away->ways->active()) << "nothing brings him home earlier";
  sheet().CheckToBackMission(0);
  EXPECT_TRUE(data->listHeroEnMission[0]) << "still away";
  EXPECT_FALSE(sheet().missionTime->text.empty());
  data->listHeroReturnDate[0] = 0;
  int stages = data->storyBoolContinent.size(), glyphs = data->glyphesDecouvert.size();
  sheet().CheckToBackMission(0);
  frames(3);
  EXPECT_FALSE(data->listHeroEnMission[0]);
  EXPECT_EQ(data->storyBoolContinent.size(), stages + 1);
  EXPECT_EQ(data->glyphesDecouvert.size(), glyphs + 1);
  ASSERT_TRUE(sheet().sacDeVoyage && sheet().sacDeVoyage->glypheTrouver);
  sheet().CheckToBackMission(0);
  frames(3);
  EXPECT_EQ(data->glyphesDecouvert.size(), glyphs + 1) << "once";
}

TEST_F(OlderWindows, AHeroBeginsAnewInPart) {
  sheet().InitMenu();
  auto hero = data->heroesData[0];
  hero->StatsLevelUpSetLevel(+StatsValName::Force, 20, false);
  hero->skillEvo[0]->level = 4;
  hero->EquipSkill(hero->skillEvo[0], false);
  sheet().ResetHeroStats();
  frames(3);
  hero = data->heroesData[0];
  EXPECT_EQ(hero->statsLevel[+StatsValName::Force], 1);
  EXPECT_EQ(hero->skillEvo[0]->level, 4);
  EXPECT_EQ(data->heroActuelData, hero);
  sheet().ResetHeroSkills();
  frames(3);
  EXPECT_LE(hero->skillEvo[0]->level, 1);
  EXPECT_EQ(hero->skillEquipe[0], hero->skillEvo[0]) << "he wears the new one";
}
