// The settings: sound, language, account, lessons, links and consent. It opens over the title, the map and the pause of
// a fight, and shows what makes sense there. Changes count at once; the game is saved when it closes.
#pragma once

#include "engine/ui/Dropdown.h"
#include "engine/ui/Parts.h"
#include "engine/ui/Slider.h"
#include "shell/ICoreBaseUIWindow.h"
#include "shell/QCoreBaseUI.h"

struct JoinCommunityConfig_Data;
struct QData_GameManager;

class UI_WinOption final : public QCoreBaseUI, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinOption, QCoreBaseUI)

  inline static Ref<UI_WinOption> Instance;
  // What the player wants to see again: 1 the introduction, 2 the lessons. The choice of the next scene reads it.
  inline static int isReview;

  bool isFromPS = false;  // The pause menu opened it, and shows itself again.
  Ref<Object> pauseMenu;  // Shown again otherwise.

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args& parameters) override;
  bool RefreshWindow(const Args& parameters) override;

  void ChangeLanguage(int _language);
  void Btnfx_Review(int _index);

  void onCreated() override;
  void onEnabled() override;
  void onStart() override;
  void onFrame() override;
  void onDisabled() override;

 private:
  using Links = JoinCommunityConfig_Data;

  void RefreshHud();
  void refreshAccount();
  void bindVolume(const Ref<Slider>& slider, float QData_GameManager::*volume);
  void OnDropdownLanguageChange(int language);
  void speak(int _language);
  void showLanguage();
  static void OpenBDSelvane();
  static void openCommunity(std::string Links::*french, std::string Links::*english);

  Task<> OnLoginClick();
  static void ShowUserDataAgreement();
  void openSaveEditor();

  Ref<Label> txt_Option, txt_connectAs, textConnectAs, txt_followUs;
  Ref<Slider> sld_SFXCtrl, sld_MusicCtrl;
  List<Ref<Button>> btn_Language;  // By QData_Enum::Langue.
  Ref<Dropdown> dropdownLanguage;
  Ref<Button> btn_ValMenuOption, btn_Close, btn_ClosePanel, btn_RevoirIntro, btn_RevoirToutLesTutos,
      btn_lireSelvaneManga, btnCredits, btnReport, btnConnecter, btnDeconnecter, btnInstagram, btnDiscord, btnFacebook,
      btnTwitter, btnTiktok, ProfilTavrinBtn, btn_RGPD, btn_UserAgreement, btn_quitGame, btn_CnangeCountry;
  Ref<Object> goTextConnectAs, loaderOTP;
  Picture illus_CnangeCountry;
};
