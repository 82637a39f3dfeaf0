#include "shop_screens/older/UI_WinBravo.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/file/Settings.h"
#include "platform/Links.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinBravo, Title, Message, GainTxt, BonusTxt, GainImg, OkBtn, closeBtn, BuyMoreBtn, DefaultGainIcon)

using QData_Enum::AnalyticEvent;

void UI_WinBravo::OpenWinForPack(const std::string& title, const std::string& message, const std::string& gainTxt,
                                 const Picture& gainImg) {
  QCore_UIManager::OpenWindow<UI_WinBravo>({View::Payment, title, message, gainTxt, gainImg});
}

bool UI_WinBravo::OpenWindow(const Args& parameters) {
  std::string title = arg<std::string>(parameters, 1);
  if (title.empty()) return false;
  CurrentView = arg(parameters, 0, View::Payment);
  setText(Title, title);
  setText(Message, arg<std::string>(parameters, 2));
  setText(GainTxt, arg<std::string>(parameters, 3));
  auto picture = arg<Picture>(parameters, 4);
  setPicture(GainImg, picture ? picture : DefaultGainIcon);
  std::string bonus = CurrentView == View::Connection ? arg<std::string>(parameters, 5) : "";
  setText(BonusTxt, bonus);
  show(BonusTxt, !bonus.empty());
  show(BuyMoreBtn, CurrentView == View::Payment && GameManager::CurrentScene() != QData_Enum::SceneLoad::PuzzleCombat);
  for (auto& button : {OkBtn, closeBtn}) onClick(button, [this] { close(); });
  onClick(BuyMoreBtn, [this] { readMore(); });
  return true;
}

bool UI_WinBravo::CloseWindow(const Args&) {
  if (waiting.empty()) return true;
  auto next = waiting.front();
  waiting.erase(waiting.begin());
  return !OpenWindow(next);
}

void UI_WinBravo::close() {
  if (CloseWindow({})) QCore_UIManager::CloseWindow<UI_WinBravo>();
}

// The story goes on elsewhere, in the two languages that it was drawn in.
void UI_WinBravo::readMore() {
  QAnalytic_Manager::SendEvent(AnalyticEvent::Shop_PlongerSelvaneVerse_Click, true);
  if (GameManager::data->langue() == +QData_Enum::Langue::Francais) openLink(Settings::text("links.join_fr"));
  if (GameManager::data->langue() == +QData_Enum::Langue::Anglais) openLink(Settings::text("links.join_en"));
  close();
}
