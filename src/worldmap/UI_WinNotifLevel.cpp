#include "worldmap/UI_WinNotifLevel.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "heroes/HeroFrame.h"
#include "shell/QCore_UIManager.h"
#include "worldmap/Comp_Etape.h"
#include "worldmap/UI_WinContinent.h"

FIELDS(UI_WinNotifLevel, StatsIntro, StrengthValue, DefenseValue, SanteValue, ShowMessage, CloseBtn, ClosePanelBtn,
       UpgradeBtn, PlayBtn, OKColor, NotOKColor)

using GameManager::data;

bool UI_WinNotifLevel::IsSilent() {
  if (!data) return false;
  std::int64_t left = data->GameSavedEvo->system->nextLowLvlNotifTime - theClock().unixSeconds();
  return left > 0 && left <= data->nextTimeDelay;  // A clock that was set back silences it no longer.
}

bool UI_WinNotifLevel::OpenModal(const Args& parameters) {
  static constexpr char heroes[] = "QHeroesManagement_MenuHero_WIN";
  auto marker = arg<Ref<Comp_Etape>>(parameters, 4);
  if (parameters.size() < 4 || parameters[3].isNone() || !marker || !data) return false;
  int minimum = arg<int>(parameters, 0, -1);
  setText(StatsIntro, replaced(vocab("UI_WinNotifLevel_2"), "#X", HeroFrame::name(*data->heroActuelData)));
  auto tell = [&](const Ref<Label>& label, int his) {
    if (!label) return;
    label->text = std::to_string(minimum);
    label->color = arg<int>(parameters, his, -1) < minimum ? NotOKColor : OKColor;
  };
  tell(StrengthValue, 1);
  tell(DefenseValue, 2);
  tell(SanteValue, 3);
  if (ShowMessage)
    ShowMessage->changed.add([](bool on) {
      data->GameSavedEvo->system->nextLowLvlNotifTime = on ? theClock().unixSeconds() + data->nextTimeDelay : 0;
    });
  onClick(CloseBtn, [this] { close(); });
  onClick(ClosePanelBtn, [this] { close(); });
  onClick(PlayBtn, [this, marker] {
    auto& map = UI_WinContinent::Instance();
    if (map && marker) map->OpenCharacterSelectUI(marker->IdScenarioCombat, marker, true);
    close();
  });
  show(UpgradeBtn, QCore_UIManager::IsWindowRegistered(heroes));
  onClick(UpgradeBtn, [this] {
    QCore_UIManager::OpenWindow(heroes, {data->heroActuelIndex}, {"QCurrencies_WalletMain_Hud"});
    close();
  });
  return true;
}

void UI_WinNotifLevel::close() { QCore_UIManager::CloseModal(this); }
