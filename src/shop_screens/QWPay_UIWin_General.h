// One purchase, from the ways to pay to its end. Its views are parts of its template; it shows one at a time, and the
// payment manager says which. It never talks to a server.
#pragma once

#include <array>

#include "core/QWorld_Enum_Shop.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class PayView;
class QWPay_UIWin_PaiementEnCours;
class QWPay_UIWin_choixMoyenPaiement;
class QWPay_UIWin_commandeUSSD;
class QWPay_UIWin_commandeUSSDConfirmation;
class QWPay_UIWin_paiementNotFound;
class QWPay_UIWin_paiementPending;
class QWPay_UIWin_paiementVerify;
struct QWPayMoyenPaiement_Data;

class QWPay_UIWin_General final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QWPay_UIWin_General, Component)
  using Phase = QWorld_Enum::winPayGeneralPhase;
  using Means = Ptr<QWPayMoyenPaiement_Data>;

  Ref<QWPay_UIWin_choixMoyenPaiement> _qWPay_UIWin_ChoixMoyenPaiement;
  Ref<QWPay_UIWin_commandeUSSD> _qWPay_UIWin_CommandeUSSD;
  Ref<QWPay_UIWin_commandeUSSDConfirmation> _qWPay_UIWin_CommandeUSSDConfirmation;
  Ref<QWPay_UIWin_PaiementEnCours> _QWPay_UIWin_PaiementEnCours;
  Ref<QWPay_UIWin_paiementNotFound> _qWPay_UIWin_PaiementNotFound;
  Ref<QWPay_UIWin_paiementPending> _qWPay_UIWin_PaiementPending;
  Ref<QWPay_UIWin_paiementVerify> _qWPay_UIWin_PaiementVerify;
  Ref<Object> loadingScreen;

  bool isActive = false;
  Phase statut{};
  bool winCommandUssdLaunchByChoixPaiement = false;  // Closing the form leads back to the ways to pay.
  List<Means> listMoyenPaiementTrouves;

  bool OpenWindow(const Args& parameters) override;  // whether to begin with the ways to pay
  bool CloseWindow(const Args&) override;
  bool RefreshWindow(const Args&) override { return true; }
  bool AllowSystemNavigationBack() const override;

  void OpenHud(bool normalOpen);
  void OpenPaiementMethodWin(List<Means> means = nullptr);  // all of them; the phone's store goes before all others
  void OpenPaiementMethode(const Means& means);
  // --- Views, each in place of the others ---
  void OpenWinChoosePaiementMethode(const List<Means>& means);
  void OpenWincommandeUSSD(const Means& means);
  // Over the form. Keeps whom to ask, for the next order too.
  void OpenWinPaiementConfirmation(const std::string& email, const std::string& phoneCode, const std::string& phone);
  void OpenWinCommandEnCours();
  void OpenWinCommandPending();
  void OpenWinCommandVerify();
  void OpenWinPaiementNotFound(const std::string& msgSignalerErreur);

  void OnConfirmeCommand();  // The payment begins.
  Task<> ComposerUssd();     // Dials the operator's code.
  void CloseAllWindows();
  void CloseWinWithUIManager();
  void LoadPanelActivation(bool on) { show(loadingScreen, on); }
  // In groups of three.
  static std::string FormatCameroonPhoneNumber(const std::string& phoneNumber);

  void onFrame() override;

 private:
  std::array<PayView*, 7> views() const;  // The one in front comes last.
  void LaunchPaymentRequest();
};
