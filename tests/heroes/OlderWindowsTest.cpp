// The hero sheet and skill windows of earlier versions. No way leads there any more, but their rules hold.
#include "Testing.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/object/Template.h"
#include "engine/ui/Canvas.h"
#include "heroes/Data_Heros.h"
#include "heroes/older/UI_Comp_Skill.h"
#include "heroes/older/UI_Comp_Slot_Skill.h"
#include "heroes/older/UI_WinChangeSkillHero.h"
#include "heroes/older/UI_WinDetailSkill.h"
#include "heroes/older/UI_WinMenuHeros.h"
#include "save/Player.h"
#include "shell/QCore_UIManager.h"

using GameManager::data;

struct OlderWindows : testing::Test {
  OlderWindows() {
    player::start();
    QTrad_Manager::Init(+QData_Enum::Langue::Francais);
    Template("heroes/older-windows").copy(theWorld().scene().addChild().add<Canvas>().object()).active(true);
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
  window.list_CompSlotSkill[0]->UnEquipedSlot();
  EXPECT_FALSE(hero->skillEquipe[0]);
}
