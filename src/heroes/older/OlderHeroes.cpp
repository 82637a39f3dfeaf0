#include "heroes/older/OlderHeroes.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "engine/object/World.h"
#include "heroes/older/UI_WinChangeSkillHero.h"
#include "heroes/older/UI_WinDetailSkill.h"
#include "heroes/older/UI_WinMenuHeros.h"

bool showOlderHeroes(const std::string& window, const Args&) {
  if (window != "sheet" && window != "change" && window != "detail") return false;
  auto* sheet = theWorld().find<UI_WinMenuHeros>();
  if (!sheet) sheet = Template("heroes/older-windows").copy(theWorld().scene()).inChildren<UI_WinMenuHeros>();
  sheet->handsOver = false;
  sheet->InitMenu();
  sheet->BtnFx_ChangeHeros(GameManager::data->heroActuelID);
  if (window == "change") UI_WinChangeSkillHero::Instance()->OpenUi();
  auto& hero = *GameManager::data->heroActuelData;
  if (window == "detail") sheet->winDetailSkill->OpenWin(hero.skillEvo[0], sheet->animHeros[hero.id], false);
  return true;
}
