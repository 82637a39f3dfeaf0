#include "shop_screens/older/UI_WinBravo.h"

#include "core/Features.h"
#include "core/GameManager.h"
#include "services/JoinCommunityConfig_Data.h"
#include "shop_screens/older/GatewayScreens.h"

FIELDS(UI_WinBravo, Title, Message, GainTxt, BonusTxt, BonusMsg, GainImg, BonusImg, ForConnectionBlock, BuyMoreBlock,
       OkBtn, closeBtn, BuyMoreBtn, DefaultGainIcon)

AT_START = Features::reset([] { UI_WinBravo::packMessageData.clear(); });

using QData_Enum::AnalyticEvent;

void UI_WinBravo::OpenWinForPack(const std::string& title, const std::string& message, const std::string& gainTxt,
                                 const Picture& gainImg) {
  QCore_UIManager::OpenWindow<UI_WinBravo>({View::Payment, title, message, gainTxt, gainImg});
}

bool UI_WinBravo::OpenWindow(const Args& parameters) {
  std::string title = arg<std::string>(parameters, 1);
  if (title.empty()) return false;
  QCore_UIManager::CloseWindow("UI_WinSessionError");
  CurrentView = arg(parameters, 0, View::Payment);
  setText(Title, title);
  setText(Message, arg<std::string>(parameters, 2));
  setText(GainTxt, arg<std::string>(parameters, 3));
  auto pictureAt = [&](int place) {
    auto picture = arg<Picture>(parameters, place);
    return picture ? picture : DefaultGainIcon;
  };
  setPicture(GainImg, pictureAt(4));
  std::string bonus = arg<std::string>(parameters, 5), about = arg<std::string>(parameters, 6);
  setText(BonusTxt, bonus);
  setText(BonusMsg, about);
  setPicture(BonusImg, pictureAt(7));
  show(ForConnectionBlock, CurrentView == View::Connection && !bonus.empty() && !about.empty());
  show(BuyMoreBlock, GameManager::CurrentScene() != QData_Enum::SceneLoad::PuzzleCombat);
  for (auto& button : {OkBtn, closeBtn}) onClick(button, [this] { close(); });
  onClick(BuyMoreBtn, [this] { readMore(); });
  return true;
}

void UI_WinBravo::close() {
  if (packMessageData.empty()) return void(QCore_UIManager::CloseWindow<UI_WinBravo>());
  auto next = packMessageData.front();
  packMessageData.erase(packMessageData.begin());
  if (!OpenWindow(next)) close();
}

// The story goes on elsewhere.
void UI_WinBravo::readMore() {
  analyticCrosMediaPay = CurrentView == View::Payment;
  GatewayScreens::tell(analyticCrosMediaPay ? AnalyticEvent::Shop_PlongerSelvaneVerse_Click
                                            : AnalyticEvent::Shop_Click_CrossMedia_Kdo);
  GameManager::OpenCommunityPage();
  close();
}
