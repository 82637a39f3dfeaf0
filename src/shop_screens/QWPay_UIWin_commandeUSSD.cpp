#include "shop_screens/QWPay_UIWin_commandeUSSD.h"

#include "account/QCountry_Manager.h"
#include "account/QworldServer_Manager.h"
#include "account_screens/AccountForm.h"
#include "account_screens/PhoneCountry.h"
#include "account_screens/QWorld_AlertObject_Comp.h"
#include "core/DiveZiz_Device.h"
#include "core/QTrad_Manager.h"
#include "engine/Text.h"
#include "engine/type/Letters.h"
#include "shop/QWPayPack_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop_screens/QWPay_UIComp_MoyenPaiement.h"
#include "shop_screens/QWPay_UIWin_General.h"

FIELDS(QWPay_UIWin_commandeUSSD, means, country, PhoneField, EmailField, phoneAlertObject, emailAlertObject,
       txt_LabelPhone, txt_LabelEmail, btnConfirmer, btnRetour)

void QWPay_UIWin_commandeUSSD::OpenWin(const Ptr<QWPayMoyenPaiement_Data>& moyenPaiement) {
  if (!moyenPaiement || !open(QData_Enum::AnalyticEvent::ShopUssd_01_commandUssd)) return;
  means->SetupComp({moyenPaiement});
  auto pack = transaction()->Pack();
  setText(btnConfirmer, vocab("UI_WinPaySystem_16") + (pack ? " " + pack->prixAafficher : ""));
  for (auto& button : {btnClose, btnRetour}) onClick(button, [this] { CloseWin(true); });
  onClick(btnConfirmer, [this] { OnClickValidate(); });
  InitPlayerInfos();
}

// Operators ask numbers of the country that the shop sells in, wherever the player's account was made. None: unknown.
static Ptr<Data_Country> countryOfOperators(const std::string& iso) {
  int id = QCountry_Manager::GetCountryIdByIso(iso);
  if (id == 0) return nullptr;
  auto country = make<Data_Country>();
  country->id = id;
  country->iso = iso;
  country->phonecode = QCountry_Manager::GetCountryPhoneCodeById(id);
  return country;
}

// What he has typed already stays.
void QWPay_UIWin_commandeUSSD::InitPlayerInfos() {
  auto& client = QworldServer_Manager::instance;
  if (!client || !client->qwUserInfos) return;
  auto& user = *client->qwUserInfos;
  auto begin = [](auto& field, const std::string& last, const std::string& own) {
    if (field && field->text().empty()) field->text(last.empty() ? own : last);
  };
  auto here = countryOfOperators(transaction()->country);
  // With this country's code, a number from elsewhere would be a stranger's, and he would be asked to pay.
  auto fromHere = [&](const std::string& number, const std::string& code) {
    return !here || code.empty() || code == here->phonecode ? number : "";
  };
  begin(EmailField, user.emailPaiement, user.email);
  begin(PhoneField, fromHere(user.phonePaiement, user.countryCodePaiement), fromHere(user.phone, user.phoneCode));
  if (!country->chosenByHand) country->RefreshCountry(here);
}

void QWPay_UIWin_commandeUSSD::CloseWin(bool manuelClose) {
  hide();
  auto* opened = window();
  if (!opened) return;
  bool cameFromChoice = std::exchange(opened->winCommandUssdLaunchByChoixPaiement, false);
  if (!manuelClose) return;
  if (cameFromChoice)
    opened->OpenWinChoosePaiementMethode(opened->listMoyenPaiementTrouves);
  else
    closeWindow();
}

void QWPay_UIWin_commandeUSSD::OnClickValidate() {
  auto holdsDigit = [](const std::string& text) { return text.find_first_of("0123456789") != text.npos; };
  phoneAlertObject->HideAlert();  // Another country may have mended it.
  std::string email = trimmed(EmailField->text());
  if (!DiveZiz::GetsLetters(email)) return alert(emailAlertObject, "qw_FormError_email");
  // The operators hear the number without its country: a stranger would be asked to pay.
  auto here = countryOfOperators(transaction()->country);
  std::string code = here ? here->phonecode : country->phonecode;
  auto number = numberBehind(code, PhoneField->text());
  if (!holdsDigit(number.value_or("0")) || country->phonecode.empty())
    return alert(phoneAlertObject, "qw_FormError_phone");
  if (!number || country->phonecode != code)
    return phoneAlertObject->ShowAlert(replaced(vocab("Pay_NumberFromHere"), "#X", "+" + code));
  if (auto* opened = window()) opened->OpenWinPaiementConfirmation(email, code, *number);
}
