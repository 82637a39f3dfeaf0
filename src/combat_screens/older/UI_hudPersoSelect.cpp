#include "combat_screens/older/UI_hudPersoSelect.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "shell/ScreenType.h"

FIELDS(UI_hudPersoSelect, go_Perso, btn_Perso, img_Perso, txt_Persos, waitTime)

void UI_hudPersoSelect::RefreshHeroBtn() {
  auto& game = GameManager::data;
  if (!game || go_Perso.size() != btn_Perso.size() || go_Perso.size() != img_Perso.size()) return;
  for (int i = 0; i < game->heroesData.size() && i < go_Perso.size(); ++i) {
    auto& hero = game->heroesData[i];
    if (!hero || (!hero->isUnlock && hero->visiblehudVostra > game->etoiles)) continue;
    if (!go_Perso[i] || !btn_Perso[i] || !img_Perso[i]) continue;
    show(go_Perso[i], true);
    show(btn_Perso[i], true);
    setPicture(img_Perso[i], hero->iconFace);
    std::string& name = hero->textData->nameTitle;
    if (txt_Persos.has(i)) setText(txt_Persos[i], name.substr(0, name.find(' ')));
  }
}

void UI_hudPersoSelect::onLateFrame() {
  if (isOK || (waitTime -= theClock().delta()) > 0) return;
  isOK = true;
  ScreenType("UI_WinMenuHeros").call("InitMenu");
}
