#include "combat_screens/UI_hudScoreVostra.h"

#include "combat_screens/AskForEnergy.h"
#include "combat_screens/UI_WinVictory.h"
#include "core/DiveZiz_Number.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Numbers.h"
#include "engine/anim/Tween.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_hudScoreVostra, textScore, textVostra, txt_Energie, btn_PlusAp, btn_PlusEclair, uiWinVictory)

void UI_hudScoreVostra::onEnabled() {
  onClick(btn_PlusAp, [this] { OpenBoutiqueForGetAP(); });
  onClick(btn_PlusEclair, [this] { OpenUIEnergie(); });
  languageListener = QTrad_Manager::OnLangageChanged.add([this](int) { RefreshScore(true); });
}

void UI_hudScoreVostra::onDisabled() { QTrad_Manager::OnLangageChanged.remove(languageListener); }

void UI_hudScoreVostra::onStart() {
  setText(textScore, "0");
  if (textScore) _apTextColor = textScore->color;
  setText(textVostra, "0");
  RefreshScore(true);
}

void UI_hudScoreVostra::onFrame() {
  RefreshEnergy(false);
  // A "+" that would open nothing isn't shown.
  show(btn_PlusAp, QCore_UIManager::IsWindowRegistered("QWPay_UIWin_BaseShops"));
  RefreshScore(false);
}

void UI_hudScoreVostra::RefreshScore(bool initialUpdate) {
  if (!GameManager::data) return;
  if (textScore) countAp(GameManager::GetFullAp(), initialUpdate);
  float stars = static_cast<float>(GameManager::data->etoiles);
  if (textVostra && stars != std::exchange(_lastEtoiles, stars)) setText(textVostra, textOf(stars));
  if (uiWinVictory) uiWinVictory->RefreshScore();
}

void UI_hudScoreVostra::countAp(int target, bool silently) {
  float from = _lastApValue, to = static_cast<float>(target);
  if (from == to) return;
  _lastApValue = to;
  cancelTweens(textScore->object());
  if (!silently) textScore->color = to > from ? Color{0, 1, 0} : Color{1, 0, 0};
  tween(*textScore, from, to, 2,
        [label = textScore](float value) { setText(label, DiveZiz::ConvertNumber(static_cast<float>(toInt(value)))); })
      .ease(Ease::OutExpo)
      .realTime()
      .then([label = textScore, color = _apTextColor] { label->color = color; });
}

void UI_hudScoreVostra::RefreshEnergy(bool fromInit) {
  if (!GameManager::data || !GameManager::data->data_Energie) return;
  auto& energy = *GameManager::data->data_Energie;
  int total = energy.vodavazTotale(), room = energy.vodavazMaxTotal();
  if (!fromInit && total == prevEnergie && room == prevEnergieMax) return;
  prevEnergie = total, prevEnergieMax = room;
  setText(txt_Energie, std::to_string(total) + "/" + std::to_string(room));
}

void UI_hudScoreVostra::ShowHud() { RefreshScore(false); }

void UI_hudScoreVostra::OpenUIEnergie() {
  askForEnergy();
}

void UI_hudScoreVostra::OpenBoutiqueForGetAP() {
  constexpr int apOnly = 2;  // The shop's own filter.
  QCore_UIManager::OpenWindow("QWPay_UIWin_BaseShops", {apOnly}, {"QCurrencies_WalletMain_Hud"});
}
