#include "combat_screens/UI_WinPause.h"

#include "combat/QCombat_Manager.h"
#include "combat_screens/QCombatSystem_ObjectifList_UIWidget.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Goals.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_ScenarioCombat.h"
#include "puzzle/Puzzle_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/SoundManager.h"
#include "shell/UI_WinOption.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(UI_WinPause, btn_close, btn_Continue, btn_Option, btn_Abandonner, txt_Pause, txt_Continue, txt_Option,
       txt_Abandonner, txt_objectifsTitle, txt_note, textListObjectif, textListObjectif_status,
       (goListObjectifOk, optional), blockObjectifs)

using GameManager::data;

bool UI_WinPause::OpenWindow(const Args&) {
  DiveZiz::Log("pause game open {0}", GameManager::isGamePause);
  PauseGame(true);
  return true;
}

bool UI_WinPause::CloseWindow(const Args&) {
  PauseGame(false);
  return true;
}

void UI_WinPause::PauseGame(bool value) {
  Puzzle_Manager::PausePuzzle(value);
  if (value == GameManager::isGamePause || (!value && !_pausedTheGame)) return;
  GameManager::PauseGame();
  _pausedTheGame = value;
  constexpr float underABlanket = 0.35f;
  if (SoundManager::instance) SoundManager::instance->ReduceVolume(value ? underABlanket : 1);
}

void UI_WinPause::onEnabled() {
  Puzzle_Manager::PausePuzzle(true);  // The settings, closed above, have let it go on.
  auto text = Data_GameVocab::GetTexte;
  setText(txt_Pause, text("UI_WinPause_0"));
  setText(txt_Continue, text("UI_WinPause_1"));
  setText(txt_Option, text("UI_WinPause_2"));
  setText(txt_Abandonner, text("UI_WinPause_3"));
  setText(txt_objectifsTitle, text("UI_WinChoosePerso_1"));
  // The first fights have to be won.
  bool mayLeave = data->storyVar > 1;
  if (btn_Abandonner) btn_Abandonner->interactable = mayLeave;
  // What a won fight has brought is his already.
  bool won = QCombat_Manager::outcome == QCombat_Manager::Outcome::Won;
  setText(txt_note, won ? "" : text(mayLeave ? "UI_WinPause_note" : "UI_WinPause_stay"));
  GameManager::DisplayGoal(textListObjectif, goListObjectifOk, textListObjectif_status, false);
  DisplayGoal();
  // Alone beside a wish, the letter looks like a nought.
  for (auto& status : textListObjectif_status)
    if (status && status->text == "O") status->text = "OK";
  // What has come true has a tick in place of its progress.
  if (auto& mission = GameManager::missionActuelle)
    for (int i = 0; i < textListObjectif_status.size() && i < 3; ++i)
      show(textListObjectif_status[i], !mission->objectifsOK[i]);
}

void UI_WinPause::DisplayGoal() {
  if (GameManager::missionActuelle && blockObjectifs)
    blockObjectifs->InitObjectifWidget(GameManager::scenCombatActuel, data->continentActu);
}

void UI_WinPause::onStart() {
  for (auto& button : {btn_close, btn_Continue}) onClick(button, [] { QCore_UIManager::CloseWindow<UI_WinPause>(); });
  onClick(btn_Option, [this] { Btnfx_Option(false); });
  onClick(btn_Abandonner, [] { Btnfx_Abandonner(); });
}

void UI_WinPause::Btnfx_Option(bool _fromPS) {
  QCore_UIManager::OpenWindow<UI_WinOption>();
  if (auto options = QCore_UIManager::GetOpenedWindowOfType<UI_WinOption>()) options->isFromPS = _fromPS;
}

Task<> UI_WinPause::Btnfx_Abandonner() {
  using Director = QStoryboarding_RoleRealisateur;
  QCore_UIManager::CloseWindow<UI_WinPause>();
  if (auto stage = GameManager::scenCombatActuel; stage && stage->role_Page_Fuite) {
    // The menu would cover what is said, and the words' time stands still in its pause. The fight rests all the same.
    auto rest = [](bool on) { Puzzle_Manager::PausePuzzle(on), Director::SetCombatPause(on); };
    rest(true);
    co_await Director::CheckAndForceRole(stage->role_Page_Fuite, stage->id);
    rest(false);
  }
  data->scoreCombat = 0;
  LoadingManager::leave(QData_Enum::ModeGameplay::Combat);
}
