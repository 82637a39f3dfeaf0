// The older window after a lost fight: wake the hero up for AP or an advert, try again with another hero, or give up.
// Nothing leads here any more but the developers' window over a fight.
#pragma once

#include "engine/anim/Animator.h"
#include "engine/object/Template.h"
#include "engine/task/Task.h"
#include "engine/ui/Parts.h"
#include "engine/ui/ScrollView.h"

class UI_WinPause;
struct Data_Heros;

class UI_WinDefaiteContinuer final : public Component {
 public:
  DESCRIBED(UI_WinDefaiteContinuer, Component)

  inline static Action OnCombatWinFinaly;  // Runs when a won fight shows what it brought.

  Ref<Label> txt_IfContinue, txt_Abandonner, txt_Abandonner2, txt_ChangeHero, txt_titleChangehero,
      txt_ReplayWithCharacter, txt_BtnPubRejouer, txt_Revive, txt_titleRevive, txt_ReviveCost, txt_RegarderPub,
      txt_RegarderPubSubtitle, txt_HeroName, txt_HeroLvl, textRessayer, textWorldMap, textTitle, textMaxMove,
      textRequireMove, lvlUltra;
  Ref<Button> btn_Abandonner, btn_Abandonner2, btn_ChangeHero, btn_HeroNavLeft, btn_HeroNavRight,
      btn_ReplayWithCharacter, btn_Revive, btn_RegarderPubRejouer, btn_RegarderPub, btnRessayer, btnWolrdMap;
  Ref<Image> img_HeroSprite, imagePersoKo, imgUltra;
  Ref<Object> frame;  // Where the hero sleeps.
  Vec3 HeroScale;
  Ref<Object> go_HudStat, goUltra, panelScore, koText, panelCountDown, infosText;
  Template prefabSelectPerso;  // A page, with a UI_BlockChoosePerso.
  Ref<ScrollView> scrollRect;
  Ref<Object> posForIndex, ScrollViewItemSample;  // The pages' parent; one as wide as they are.
  List<Picture> gemColors;                        // By QData_Enum::GemColor.
  List<Ref<Image>> heroColors;
  Ref<UI_WinPause> uI_WinPause;
  int reviveCost = 500, finalreviveCost = 500;  // AP; for this hero and this fall.

  void OpenWin(bool countDown);
  void SetRevivePrice();
  Task<> DisplayHeros();
  Task<> CheckHeroInView();
  void Btnfx_Revive(int reviveCost);
  void Btnfx_RessuciteByPub();
  void Btnfx_ReplayWithCharacter();
  void RegarderPubRejouerHeroDifferent();
  void Btnfx_HeroNav(int direction);
  void Btnfx_ChangeHero();
  void Btnfx_Abandonner();
  void DesactiveThisMenu();

  void onStart() override;
  void onEnabled() override;
  void onDisabled() override;
  void onFrame() override;

 private:
  Task<> checkInternet();
  // Makes the hero in view the present one; none who can't fight.
  Ptr<Data_Heros> takeHeroInView();
  void fightAgain(const Data_Heros& hero);
  void revive();

  std::vector<int> ids;  // Of the heroes, by page.
  int activeIndexHero = 0;
  bool changingPerso = false;
  Ref<Animator> animator;  // Flags "Exit", "KO".
};
