// What the shop and the welcome offer have in common. Each opens at once on what the game holds, and is brought in line
// behind it. A price that changes meanwhile is seen before anybody pays it.
#pragma once

#include "core/QWorld_Enum_Shop.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"
#include "shop/QWPayPack_Data.h"

struct QWPayBoutique_Data;

class ShopWindow : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(ShopWindow, Component)
  using Phase = QWorld_Enum::winShopPhase;
  using Packs = List<Ptr<QWPayPack_Data>>;

  Ref<Button> CloseBtn;
  Ref<Object> LoadingPanel;  // Over the goods alone: one can leave at any time.

  Phase statut{};
  bool isOpen = false;

  bool OpenWindow(const Args& parameters) override;
  bool GivesWay() const override;
  bool CloseWindow(const Args&) override;
  bool RefreshWindow(const Args&) override { return true; }

  // The payment manager says so.
  void FinDeLaSynchroMagasin();
  void OnPackSelected(const Ptr<QWPayPack_Data>& pack);
  // "Nothing is on sale where you live", and out. For who knows that the shop will stay empty.
  void CloseWithError();
  static Task<bool> CheckPackDisplayConditions(Ptr<QWPayPack_Data> pack);

  void onFrame() override;

 protected:
  virtual void open(const Args& parameters) = 0;  // Its texts; registers with the payment manager.
  virtual void showPacks(const Packs& packs) = 0;
  virtual void tellOffline(bool offline) = 0;
  virtual const char* displayTag() const = 0;
  // An offer that is gone leaves without a word: the shop is still there.
  virtual bool isWholeShop() const { return false; }
  void close();
  virtual void leaveByKey() { close(); }

 private:
  Task<> fill();
  Task<> askForInternet();
  Task<> buyOnceOnline(Ptr<QWPayPack_Data> pack);
  void leaveWithWord();

  std::string shown;                           // What stands there, with its prices: the same isn't built again.
  Ptr<QWPayBoutique_Data> seller;              // whose packs these are; another one may have taken its place
  Ptr<QWPayPack_Data> wanted;                  // Touched before the shop was in line.
  float waitingTimeCoolDown = 0, unheard = 0;  // seconds: for the shop, and since the network was asked
  bool offline = false, heard = false;
};
