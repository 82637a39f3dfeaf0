// Congratulates: a payment has brought its pack, or an account its gift. What comes meanwhile shows afterwards.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class UI_WinBravo final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinBravo, Component)
  enum class View { Inscription, Connection, Payment };

  static void OpenWinForPack(const std::string& title, const std::string& message, const std::string& gainTxt,
                             const Picture& gainImg);

  // He went from here to what is sold elsewhere: the store needn't count that again.
  inline static bool analyticCrosMediaPay = false;

  // What came while it was open: shown when the player closes it, in whatever scene that is.
  inline static std::vector<Args> packMessageData;

  Ref<Label> Title, Message, GainTxt, BonusTxt, BonusMsg;
  Ref<Image> GainImg, BonusImg;
  Ref<Object> ForConnectionBlock, BuyMoreBlock;
  Ref<Button> OkBtn, closeBtn, BuyMoreBtn;
  Picture DefaultGainIcon;

  // A View, title, message, what was won, its picture; then, for a sign-in, a bonus, a word about it, its picture.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool AllowSystemNavigationBack() const override { return closeBtn->click(), false; }  // The next one may wait.
  bool RefreshWindow(const Args& parameters) override { return packMessageData.push_back(parameters), true; }

 private:
  void close();
  void readMore();

  View CurrentView{};
};
