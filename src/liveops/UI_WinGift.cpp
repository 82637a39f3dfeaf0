#include "liveops/UI_WinGift.h"

#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Spoken.h"
#include "core/QTrad_Manager.h"
#include "engine/Text.h"
#include "liveops/GiftManager.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinGift, dgt_Details_txt, dgt_BonusRecompense_txt, dgt_prevDay_txt, dgt_currentDay_txt, dgt_nextDay_txt,
       dgt_recuperer_btn)
FIELDS(ConnectionGiftOpener)

// As players count: the first gift comes on their second day.
static std::string dayOfGift(int gift, const char* key) {
  std::string text = replaced(vocab(key), "#X", std::to_string(gift + 1));
  return replaced(text, "#Y", GameManager::SpokenNumber(GiftManager::apOf(gift)));
}

bool UI_WinGift::OpenWindow(const Args&) {
  auto [day, ap] = GiftManager::CheckDailyGift();
  if (day < 1) return false;
  GameManager::ScoreUpdateFromGift(ap);
  GameManager::SavePartie();
  setText(dgt_BonusRecompense_txt, "+ " + GameManager::SpokenNumber(ap) + " <icon=icons/ap>");
  setText(dgt_Details_txt, replaced(vocab("UI_WinGift_days"), "#X", std::to_string(day + 1)));
  constexpr int lastToCome = 9;  // By then they are all alike.
  setText(dgt_prevDay_txt, day > 1 ? dayOfGift(day - 1, "UI_WinGift_other") : "");
  setText(dgt_currentDay_txt, dayOfGift(day, "UI_WinGift_day"));
  setText(dgt_nextDay_txt, day < lastToCome ? dayOfGift(day + 1, "UI_WinGift_other") : "");
  setText(dgt_recuperer_btn, vocab("UI_Notif_Level_3"));
  onClick(dgt_recuperer_btn, [] { QCore_UIManager::CloseWindow<UI_WinGift>(); });
  return true;
}

void ConnectionGiftOpener::onFrame() {
  if (!GiftManager::giftWaits()) calm = {};
  // What else the visit brings has begun by then.
  if (!calm.lasts(6)) return;
  calm = {};
  QCore_UIManager::OpenWindow<UI_WinGift>({}, {"QCurrencies_WalletMain_Hud"});
}
