// What breakfast costs, and two ways to have it for nothing: an advert, or a bolt. A free breakfast stays free until
// the fight begins, whatever is opened and closed before.
#pragma once

#include "engine/anim/Animator.h"
#include "engine/task/Task.h"
#include "engine/ui/Parts.h"

class QCombatSystem_GlyphePaiement_UiWidget final : public Component {
 public:
  DESCRIBED(QCombatSystem_GlyphePaiement_UiWidget, Component)

  inline static bool boostedInAWay;  // One of the two ways was taken since the last fight.

  float APToPay = 0;
  bool PaidBuyVodavaz = false;
  Ref<Label> textAPToPay, textVodavazToPay, textBtnBuyWithVodavaz, textTotalPriceAp, txtPubPossible, textbtnPub, title;
  Ref<Button> btnRegarderPub, btnBuyWithVodavaz;
  Color ColorPasVodavaz, ColorassezVodavaz;
  Ref<Object> glypheFree_Glow;
  bool ShowGlow = false;         // Asks for the glow, after the player was told that AP are missing.
  Ref<Animator> WidgetAnimator;  // States "Idle", "CallAttention".

  void InitWidget(int heroID, int ScenarioID, int oldScenarioID, int continentID);
  void RefreshAPandVodavazToPay();
  void RefreshButton(bool forced);
  void RefreshBtnPubTxt();
  void ReGarderPub();
  void BuyWithVodavaz();
  void ShowWinPasAssezVodavaz();

  void onFrame() override;

 private:
  Task<> checkAdvert();
  static void makeFree();
  void showFree();
  Task<> ShowGlowFreeGlyphe_btn();
  void play(const char* state);

  bool checkPubDispo = false;
};
