// The account of the studio's first servers, for a scene that carries this component; none does any more. Its questions
// are its own. Its windows are the older forms: it reads what stands in them, and says there what is wrong.
#pragma once

#include "account_screens/QWorld_AlertObject_Comp.h"
#include "account_screens/older/OlderForm.h"
#include "core/QData_Enum_Services.h"

class Zorarivoroz_CompAccount final : public Component {
 public:
  DESCRIBED(Zorarivoroz_CompAccount, Component)

  inline static Ref<Zorarivoroz_CompAccount> Instance;

  void onCreated() override { Instance = this; }

  // --- Its windows: one at a time, but for the letter about a password, which lies over the others ---

  void OpenWinCreeCompte();
  void OpenWinConnecte();
  void OpenConnexionRate();
  void OpenWinCompteDetecte();
  void OpenWinMdpOublie(bool forgotten);
  static void CloseOtherWin(const ScreenType& except);
  static void CloseWin() { CloseOtherWin(""); }
  // What comes by itself, such as a gift, waits until the player is done.
  static bool IsWinOpen();

  // --- What their buttons do ---

  Task<> OnConnectOkClick();
  Task<> OnDetecteOkClick();
  Task<> OnCreerCompteClick(QData_Enum::TipeInscription tipeInscription);
  void OnFacebookClick() { askNetwork(QWorld_Enum::qw_InscriptionType::Facebook); }
  void OnGoogleClick() { askNetwork(QWorld_Enum::qw_InscriptionType::Google); }
  // With `needPass` only the address that stands in the form counts, not one that was typed earlier.
  void OnSendMailPwdClick(bool needPass);
  void OnSendMailPasDePwdClick();
  Task<> OnSendEmail(bool pourPasswordOublier);
  // The last letter once more, while its window is open.
  void ReSendEmail();
  void OpenZorarivoroz();

 private:
  bool hasClickOnMDPOublie = false;  // What the last letter was about.

  Task<> signIn(Ref<OlderForm> form, std::string password, Ref<QWorld_AlertObject_Comp> beside, bool detected);
  // Whom the letter goes to.
  bool hasAddress(bool typed);
  void askNetwork(QWorld_Enum::qw_InscriptionType network);
};
