#include "shop_screens/older/UI_WinPaySystem.h"

#include "core/QTrad_Manager.h"
#include "core/records/QData_SaveZorariVoroz.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop/older/QPaymentManager.h"
#include "shop_screens/older/GatewayScreens.h"
#include "shop_screens/older/QPayment_WaitingPayment_Window.h"
#include "shop_screens/older/UI_PaySystemItem.h"
#include "shop_screens/older/UI_StoreItem.h"
#include "shop_screens/older/UI_WinPaymentVerify.h"

FIELDS(UI_WinPaySystem, pack, paysystemPanel, paymentPanel, bankPanel, paysystemDirectContainer,
       paysystemMobileContainer, paysystemAggregatorContainer, PaySystemItemBase, mobile_select, bank_select, intro,
       phoneCode, phoneFlag, paysystemIcon, phoneInput, emailInput, accountInput, closeBtn, backBtn, submitBtn)

using GatewayScreens::tell;
using QData_Enum::AnalyticEvent;
using Zorarivoroz_PaiementManager::PaymentData;
using PayType = QData_PaySystem::Type;

bool UI_WinPaySystem::OpenWindow(const Args& parameters) {
  transaction = arg<Ptr<PaymentData>>(parameters, 0);
  auto market = arg<Ptr<QData_GroupeTarifaire>>(parameters, 1);
  source = arg(parameters, 3, QData_Enum::RewardSource::AchatBoutique);
  if (!transaction || transaction->packs.empty() || !market || market->paysystems.empty()) return false;
  if (transaction->GetTotalPrice() <= 0)
    return GatewayScreens::sayOops("UI_WinPaySystem_2", "UI_WinPaySystem_4"), false;
  auto first = market->paysystems[0]->_Type();
  if (first == PayType::USSD) tell(AnalyticEvent::Shop_Seen_GroupeTarifaire_X);
  if (first == PayType::Mobile)
    tell(device().platform == Platform::IPhone ? AnalyticEvent::Shop_Openned_ApplePay
                                               : AnalyticEvent::Shop_Openned_GooglePay);

  if (!pack->SetData(transaction->packs[0])) return false;
  for (auto& system : market->paysystems) {
    auto& container = system->aggregator                   ? paysystemAggregatorContainer
                      : system->_Type() == PayType::Mobile ? paysystemMobileContainer
                                                           : paysystemDirectContainer;
    PaySystemItemBase.copy(*container)
        .get<UI_PaySystemItem>()
        ->SetData(system, weak(this, [this](auto chosen) {
                    if (!OnPaySystemSelected(chosen, false)) QCore_UIManager::CloseWindow<UI_WinPaySystem>();
                  }));
    show(container, true);
  }
  for (auto& button : {closeBtn, backBtn}) onClick(button, [] { QCore_UIManager::CloseWindow<UI_WinPaySystem>(); });
  onClick(submitBtn, [this] { submit(); });
  show(paysystemPanel, true);
  show(paymentPanel, false);
  return market->paysystems.size() > 1 || OnPaySystemSelected(market->paysystems[0], true);
}

bool UI_WinPaySystem::CloseWindow(const Args&) {
  if (auto& pictures = ImageDownloadManager::Instance)
    pictures->InSubFolder(UI_PaySystemItem::ICONS_FOLDER).StopOngoingProcesses(false);
  return true;
}

bool UI_WinPaySystem::OnPaySystemSelected(const Ptr<QData_PaySystem>& system, bool byItself) {
  transaction->SetPaySystem(system);
  if (system->_Type() == PayType::Bank || system->_Type() == PayType::USSD) return ShowPaymentPanel(*system), true;
  if (system->_Type() != PayType::Mobile)
    return GatewayScreens::sayOops("UI_WinPaySystem_3", "UI_WinPaySystem_5"), false;
  auto begin = [] { QCore_UIManager::OpenWindowAuthoring<QPayment_WaitingPayment_Window>({}, true); };
  // Whatever kept it from being bought: the player has tapped, and wants to know.
  auto end = [](PaymentStatus status) {
    QCore_UIManager::CloseWindow<QPayment_WaitingPayment_Window>();
    if (status == PaymentStatus::Failed || status == PaymentStatus::Busy || status == PaymentStatus::Invalid)
      GatewayScreens::sayOops("UI_hudNotification_16_titre", "UI_hudNotification_20");
    if (status == PaymentStatus::Success) QCore_UIManager::CloseWindow<UI_WinPaySystem>();
  };
  QPaymentManager::ProcessPayment(transaction->packs[0], system->tag, source, begin, end);
  return !byItself;  // Who has tapped it can choose another way when it fails.
}

// What he has told once needn't be typed again.
void UI_WinPaySystem::ShowPaymentPanel(const QData_PaySystem& system) {
  auto save = Zorarivoroz_PaiementManager::account();
  bool bank = system._Type() == PayType::Bank;
  if (!bank) tell(AnalyticEvent::Shop_USSD_PageTelEmail);
  phoneInput->text(save->phoneFacture);
  emailInput->text(save->emailFacture);
  accountInput->text(save->accountNumber);
  setText(phoneCode, save->country ? save->country->GetFormattedPhoneCode() : "");
  UI_Dropdown::showIcon(phoneFlag, "flags", save->country ? save->country->flag : "");
  UI_Dropdown::showIcon(paysystemIcon, UI_PaySystemItem::ICONS_FOLDER, system.iconUrl);
  List<Ptr<UI_Dropdown::DropdownData>> rows;
  Ptr<UI_Dropdown::DropdownData> before;  // Who only had his number wrong keeps his operator.
  if (system.aggregator && system.subpaysystems != nullptr)
    for (auto& one : system.subpaysystems) {
      auto row = make<UI_Dropdown::DropdownData>();
      row->key = one->tag, row->title = one->name, row->imageURL = one->iconUrl, row->data = one;
      rows.add(row);
      if (!one->tag.empty() && one->tag == transaction->subpaysystem_tag) before = row;
    }
  transaction->SetSubPaySystem(nullptr);
  auto& operators = bank ? bank_select : mobile_select;
  operators->SetItems(rows);
  if (before) operators->SetSelected(before, false);
  show(mobile_select, !bank && !rows.empty());
  show(bank_select, bank && !rows.empty());
  setText(intro, vocab(bank ? "UI_WinPaySystem_10" : "UI_WinPaySystem_9"));
  show(bankPanel, bank);
  show(paysystemPanel, false);
  show(paymentPanel, true);
}

void UI_WinPaySystem::submit() {
  bool bank = transaction->paysystem->_Type() == PayType::Bank;
  if (transaction->paysystem->aggregator) {
    auto chosen = (bank ? bank_select : mobile_select)->GetSelected()->data.as<Ptr<QData_SubPaySystem>>();
    if (!chosen) return GatewayScreens::warn(bank ? "UI_WinPaySystem_7" : "UI_WinPaySystem_6");
    transaction->SetSubPaySystem(*chosen);
  }
  if (phoneInput->text().empty() || emailInput->text().empty() || (bank && accountInput->text().empty()))
    return GatewayScreens::warn("UI_WinPaySystem_8");
  auto save = Zorarivoroz_PaiementManager::account();
  save->phoneFacture = transaction->phone_number = phoneInput->text();
  save->emailFacture = transaction->email = emailInput->text();
  if (bank) save->accountNumber = transaction->account_number = accountInput->text();
  QData_SaveZorariVoroz::SaveInCache();
  auto payment = transaction;
  QCore_UIManager::CloseWindow<UI_WinPaySystem>();
  GatewayScreens::open<UI_WinPaymentVerify>(payment);
}
