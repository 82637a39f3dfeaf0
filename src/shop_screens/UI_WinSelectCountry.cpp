#include "shop_screens/UI_WinSelectCountry.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/QTrad_Manager.h"
#include "core/records/QData_GroupeTarifaire.h"
#include "engine/Clock.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "shop_screens/older/GatewayScreens.h"

FIELDS(UI_WinSelectCountry, closeBtn, okBtn, message, illustration, LoadPanel, countryDropdown,
       OKButtonCountdownSeconds)

using QData_Enum::AnalyticEvent;

namespace {

Ptr<UI_Dropdown::DropdownData> CountryToDropdownData(const Ptr<QData_Country>& country) {
  if (!QData_Country::ValidCountry(country)) return nullptr;
  auto row = make<UI_Dropdown::DropdownData>();
  row->key = country->iso;
  row->data = country;
  row->title = country->name;
  row->subtitle = country->hud_name;
  row->imageURL = country->flag;
  return row;
}

}  // namespace

bool UI_WinSelectCountry::OpenWindow(const Args& parameters) {
  auto chosen = parameters.empty() ? std::nullopt : parameters[0].as<Chosen>();
  if (!chosen) return false;
  Instance = this;
  callback = *chosen;
  before = arg<Ptr<QData_Country>>(parameters, 4);
  QAnalytic_Manager::SendAnalyticRepeatEvent(
      AnalyticEvent::Shop_Openned_ConfigPays,
      filled("User: {0}, Selected: {1}", Zorarivoroz_AccountManager::userAccount->id, before ? before->iso : ""),
      QAnalytic_Manager::DetailsOfToday());
  setText(message, arg<std::string>(parameters, 1));
  if (auto picture = arg<Picture>(parameters, 2)) setPicture(illustration, picture);
  show(LoadPanel, true);
  SetOKButtonState(0, QData_Country::ValidCountry(before));
  if (auto row = CountryToDropdownData(before)) countryDropdown->SetSelected(row, false);
  countryDropdown->onItemSelected.add(weak(this, [this](Ptr<UI_Dropdown::DropdownData>) {
    OKCurrentCountdownSeconds = OKButtonCountdownSeconds;
    SetOKButtonState(OKCurrentCountdownSeconds, true);
  }));
  if (auto known = arg<Countries>(parameters, 3, nullptr); known != nullptr && !known.empty()) LoadCountries(known);
  onClick(okBtn, [this] {
    OnCountrySelected(countryDropdown->GetSelected()->data.as<Ptr<QData_Country>>().value_or(nullptr));
  });
  onClick(closeBtn, [this] { OnCountrySelected(nullptr); });
  return true;
}

void UI_WinSelectCountry::LoadCountries(const Countries& countries) {
  if (countries == nullptr || countries.empty()) {
    if (!countries_required) return;
    Action leave = [] { QCore_UIManager::CloseWindow<UI_WinSelectCountry>(); };
    QCore_UIManager::OpenModal<UI_WinMessageSystem>(
        UI_WinMessageSystem::Standard{.title = vocab("UI_WinSelectCountry_0"),
                                      .message = vocab("UI_WinSelectCountry_1"),
                                      .tipeMsg = QData_Enum::TipeMsgSystem::Oops,
                                      .okAction = leave,
                                      .cancelAction = leave,
                                      .executeCancelInClose = true});
    return;
  }
  countries_required = false;
  show(LoadPanel, false);
  // Later lists may call the same country by another name.
  List<Ptr<UI_Dropdown::DropdownData>> rows;
  auto selected = countryDropdown->GetSelected();
  for (auto& country : countries) {
    auto row = CountryToDropdownData(country);
    if (!row) continue;
    rows.add(row);
    if (row->key == selected->key) countryDropdown->SetSelected(row, false);
  }
  countryDropdown->SetItems(rows);
}

void UI_WinSelectCountry::onFrame() {
  if (OKCurrentCountdownSeconds <= 0) return;
  OKCurrentCountdownSeconds -= theClock().delta();
  SetOKButtonState(OKCurrentCountdownSeconds, true);
}

void UI_WinSelectCountry::SetOKButtonState(float secondsLeft, bool interactable) {
  bool waits = secondsLeft > 0;
  okBtn->interactable = interactable && !waits;
  setText(okBtn, waits ? filled("{0} ({1}s)", vocab("UI_WinSelectCountry_5"), toInt(std::ceil(secondsLeft))) : "OK");
}

void UI_WinSelectCountry::OnCountrySelected(Ptr<QData_Country> country) {
  auto tell = callback;
  bool moved = QData_Country::ValidCountry(before) && country && before->iso != country->iso;
  QCore_UIManager::CloseWindow<UI_WinSelectCountry>();
  if (!country) return;
  if (moved)
    QCore_UIManager::OpenModal<UI_WinMessageSystem>(
        UI_WinMessageSystem::Special{.title = vocab("UI_notif_changecontry_title1"),
                                     .message = vocab("UI_notif_changecontry_msg1"),
                                     .okText = "OK"});
  tell(country);
  GatewayScreens::tell(AnalyticEvent::Option_ChangerPays);
}
