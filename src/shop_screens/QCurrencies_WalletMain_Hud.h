// What the player owns, at the top of the map, and of windows that sell something: AP, bolts and stars. It sees by
// itself what changed, and counts there. Its template says with keys which texts and buttons are whose.
#pragma once

#include "core/QData_Enum_Game.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseHUD.h"
#include "shell/QCoreBaseUI.h"

class QCurrencies_WalletMain_Hud final : public QCoreBaseUI, public ICoreBaseHUD {
 public:
  DESCRIBED(QCurrencies_WalletMain_Hud, QCoreBaseUI)

  static constexpr char TXT_AP[] = "txt_ap", BTN_AP[] = "btn_ap", TXT_ECLAIR[] = "txt_eclair",
                        BTN_ECLAIR[] = "btn_eclair", TXT_STAR[] = "txt_star";
  // Of two currencies that nobody can earn yet.
  static constexpr char BTN_ABBIA[] = "btn_abbia", BTN_KOLA[] = "btn_kola";

  // --- For what flies to the purses: gifts, rewards ---

  // This currency's purse; none where the player sees no such purse.
  static Ref<Object> PurseOf(QData_Enum::CurrencyTypes currency);
  // The middle of its picture on the glass, in pixels: what a canvas takes as `worldPosition`.
  static std::optional<Vec2> PlaceOf(QData_Enum::CurrencyTypes currency);
  // What the player earns from now on is on its way: the purses begin to count when it arrives, in so many seconds.
  static void Await(float seconds);

  bool ShowHUD(const Args& parameters) override;
  bool HideHUD(const Args&) override;
  bool RefreshHUD(const Args&) override;

  void onCreated() override;
  void onStart() override;
  void onFrame() override;
  void onDestroyed() override;

 private:
  using SceneLoad = QData_Enum::SceneLoad;

  static bool ConditionnalShow(SceneLoad scene);
  void OnSceneChanged(SceneLoad scene);
  void RefreshButtonsState();
  void Refresh_Ap();
  void Refresh_Vodavaz();
  void Refresh_Stars();
  void count(const char* key, int from, int to, const std::function<std::string(int)>& write);
  void slide(bool visible);

  int count_ap = -1, count_eclair = -1, count_eclair_max = -1, count_star = -1;  // As last shown.
  int language = -1;  // Which writes large numbers in its own way.
  Vec3 _initialPosition;
  bool _visibilityStatus = true;
  float _moveAmont = 0;  // How far the present slide is, from 0 to 1.
  int sceneListener = 0;
  inline static double awaited;  // Real time at which the purses count again.
};
