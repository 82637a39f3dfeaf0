// The account of the studio's first servers, for a scene that carries this component; today that is the workshop's
// `older-account`. Its questions are its own. Its windows are the older forms: as long as it lives their buttons obey
// it, it reads what stands in them, and says there what is wrong.
#pragma once

#include "account_screens/QWorld_AlertObject_Comp.h"
#include "account_screens/older/OlderForm.h"
#include "core/QData_Enum_Services.h"

class UI_WinCompteDetecte;
class UI_WinConnection;
class UI_WinCreerCompte;
class UI_WinPasswordOublie;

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
  void OnDejaCompteClick() { OpenWinConnecte(); }
  void OnConnectBackClick() { OpenWinCreeCompte(); }
  void OnCestPasMoiClick();  // The account that was found is somebody else's.
  static void CloseOtherWin(const ScreenType& except);
  static void CloseWin() { CloseOtherWin(""); }
  // What comes by itself, such as a gift, waits until the player is done.
  static bool IsWinOpen();
  // Each form that opens comes here, to have its buttons bound.
  void serve(UI_WinCreerCompte& form);
  void serve(UI_WinConnection& form);
  void serve(UI_WinCompteDetecte& form);
  void serve(UI_WinPasswordOublie& form);

  // --- What their buttons do ---

  Task<> OnConnectOkClick();
  Task<> OnDetecteOkClick();
  Task<> OnCreerCompteClick(QData_Enum::TipeInscription tipeInscription);
  void OnFacebookClick() { askNetwork(Network::Facebook); }
  void OnGoogleClick() { askNetwork(Network::Google); }
  // With `needPass` only the address that stands in the form counts, not one that was typed earlier.
  void OnSendMailPwdClick(bool needPass);
  void OnSendMailPasDePwdClick();
  Task<> OnSendEmail(bool pourPasswordOublier);
  // The last letter once more, while its window is open.
  void ReSendEmail();
  void OpenZorarivoroz();
  // An address for who came by Twitter, which tells none: his account can be made now.
  static void RequestEmailComplete(const std::string& email);
  inline static bool sendDataToTavrinWordl = true;

 private:
  using Network = QWorld_Enum::qw_InscriptionType;
  bool hasClickOnMDPOublie = false;  // What the last letter was about.

  Task<> signIn(Ref<OlderForm> form, std::string password, Ref<QWorld_AlertObject_Comp> beside, bool detected);
  // Whom the letter goes to.
  bool hasAddress(bool typed);
  void askNetwork(Network network);
};
