#include "shop_screens/QWPay_UIWin_commandeUSSDConfirmation.h"

#include "shop/QWPayBoutique_Data.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPayMoyenPaiement_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWin_General.h"

FIELDS(QWPay_UIWin_commandeUSSDConfirmation, valNumber, txt_Description, logo, carrierLogo, flag, btnConfirmer,
       btnRetour)

void QWPay_UIWin_commandeUSSDConfirmation::OpenWin(const std::string& phonecode, const std::string& phoneNumber,
                                                   const Picture& country) {
  if (!open(QData_Enum::AnalyticEvent::ShopUssd_02_paiementConfirm)) return;
  SetupMoyenPaiement();
  show(flag, bool(country));
  setPicture(flag, country);
  // As numbers are read in Cameroon, unless he has parted it himself.
  bool inThrees = phonecode == "237" && phoneNumber.find_first_not_of("0123456789") == phoneNumber.npos;
  setText(valNumber, "+" + phonecode + " " +
                         (inThrees ? QWPay_UIWin_General::FormatCameroonPhoneNumber(phoneNumber) : phoneNumber));
  onClick(btnConfirmer, [this] { OnclickValidate(); });
  for (auto& button : {btnClose, btnRetour}) onClick(button, [this] { CloseWin(); });
}

void QWPay_UIWin_commandeUSSDConfirmation::SetupMoyenPaiement() {
  means = transaction()->MoyenPaiement();
  if (!means) return;
  auto& shop = manager()->magasin->boutiqueActive;
  carrier = shop ? shop->GetAggregateurByMoyenPaiement(means->tagMP) : nullptr;
  setText(txt_Description, means->name + (carrier ? " Via " + carrier->name : ""));
  for (auto& one : {means, carrier})
    if (one && !one->logoSprite) QWPayMoyenPaiement_Data::GetSprite(one);
  onFrame();
}

void QWPay_UIWin_commandeUSSDConfirmation::onFrame() {
  for (auto& [image, shown] : {std::pair(logo, means), std::pair(carrierLogo, carrier)}) {
    Picture picture = shown ? shown->logoSprite : Picture();
    show(image, bool(picture));
    setPicture(image, picture);
  }
}

void QWPay_UIWin_commandeUSSDConfirmation::OnclickValidate() {
  if (auto* opened = window()) opened->OnConfirmeCommand();
}
