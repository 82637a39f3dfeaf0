// The player's account: his picture, name and telephone, which he can change; the networks it is linked with; the way
// out.
#pragma once

#include "account/QWorld_AccountWindow.h"
#include "account/QworldRequest.h"
#include "account_screens/PhoneCountry.h"
#include "account_screens/QAvatar_selectionMenu_Win.h"
#include "account_screens/QWorld_AlertObject_Comp.h"
#include "account_screens/QWorld_UIWidget_ListRs.h"
#include "shell/ICoreBaseUIWindow.h"

class QWorld_UIWin_Profil final : public Component, public ICoreBaseUIWindow, public QWorld_AccountWindow {
 public:
  DESCRIBED(QWorld_UIWin_Profil, Component)

  Ref<Button> btnClose, btnChangeAvatar, btnModifier, btnEnregistrer, btnDeconnecter;
  Ref<Object> modifyPanel, infosPanel, loaderOTP;
  Ref<Label> title, emailVal, emailVal2, txt_PhoneVal, txt_PseudoVal, loadTxt;
  Ref<TextField> txt_pseudoVal, phoneVal;
  Ref<Image> avatar, flag;
  Ref<PhoneCountry> country;
  Ref<QWorld_UIWidget_ListRs> listRs;
  Ref<QAvatar_selectionMenu_Win> WinAVATAR;
  Ref<QWorld_AlertObject_Comp> pseudoAlertObject, phoneAlertObject;

  Ptr<QworldRequest_UXUserUpdateInfos> playerInfos = make<QworldRequest_UXUserUpdateInfos>();

  bool OpenWindow(const Args&) override;
  bool CloseWindow(const Args&) override;
  bool RefreshWindow(const Args&) override { return true; }
  bool AllowSystemNavigationBack() const override;
  void onFrame() override;

  // Asks first. For other windows, too: this one opens and shows how far it is.
  static void OnSeDeconnecterClick();

 private:
  using State = QWorld_Enum::qw_ProfilHudState;
  using Network = QWorld_Enum::qw_InscriptionType;
  using Operation = QWorld_Enum::RS_SyncOperation;

  State state() const { return State(myState); }
  void go(State to) { myState = +to; }
  void wait(float length, const char* says = "");

  void SetupPlayerInfos();
  void showPhone();
  void avatarRefresh();
  void ActivateEditionMode(bool on);
  void modifierAvatar();
  bool CheckInfosChange() const;
  void OnClickButonClose() const;

  void UpdateInfos();
  void readUpdate();
  void changeNetwork(Network network, Operation operation);
  void LaunchUpdateWithRS();
  void readNetwork();
  void RequestTimeOut();

  Network rsChoisie = Network::Aucun;
  Operation rsOperationChoisie = Operation::sync;
};
