#include "account_screens/CountryList_Widget.h"

#include "account/QCountry_Manager.h"
#include "core/QTrad_Manager.h"
#include "shell/UI_Dropdown.h"

FIELDS(CountryInfos_Comp, img_CnangeCountry, txt_CountryName, txt_PhoneCode, MyButton)
FIELDS(CountryList_Widget, countryPrefab, content, btnClose, txt_title, FilterField, none)

void CountryInfos_Comp::SetupCountry(const Ptr<Data_Country>& country, Action onSelectCountry) {
  setText(txt_CountryName, Data_GameVocab::GetTexte(country->name));
  setText(txt_PhoneCode, "+" + country->phonecode);
  onClick(MyButton, onSelectCountry);
  Picture flag = QCountry_Manager::GetCountryFlags(country->id, country->iso);
  show(img_CnangeCountry, bool(flag));
  setPicture(img_CnangeCountry, flag);
}

void CountryList_Widget::onCreated() {
  onClick(btnClose, [this] { Close(); });
  if (FilterField) FilterField->changed.add(weak(this, [this](std::string text) { Filter(text); }));
}

Task<> CountryList_Widget::OpenCountryList() {
  auto& manager = QCountry_Manager::Instance;
  if (!manager || manager->listCountries == nullptr || manager->listCountries.empty() || !content) co_return;
  int mine = ++opening;  // Opened again, it begins anew.
  while (!content->children().empty()) content->children().front()->destroy();
  setText(txt_title, Data_GameVocab::GetTexte("UI_WinSelectCountry_3"));
  if (FilterField) FilterField->text("", false);
  show(none, false);
  object().active(true);
  std::map<std::string, Ptr<Data_Country>> countries;  // By what they are called in the player's language.
  for (auto& country : manager->listCountries)
    if (country && !country->iso.empty())
      countries[UI_Dropdown::RemoveDiacritics(Data_GameVocab::GetTexte(country->name)) + country->iso] = country;
  constexpr int atOnce = 10;
  int made = 0;
  for (auto& [order, country] : countries) {
    auto* row = countryPrefab.copy(*content).get<CountryInfos_Comp>();
    if (row)
      row->SetupCountry(country, weak(this, [this, country] {
                          SelectCountry(country);
                          Close();
                        }));
    if (++made % atOnce != 0) continue;
    if (FilterField && !FilterField->text().empty()) Filter(FilterField->text());
    co_await nextFrame();
    if (mine != opening || !content) co_return;
  }
  if (FilterField) Filter(FilterField->text());
}

void CountryList_Widget::SelectCountry(const Ptr<Data_Country>& country) { OnCountrySelected(country); }

void CountryList_Widget::Filter(const std::string& text) {
  if (!content) return;
  bool any = false;
  for (auto& child : content->children())
    if (auto* row = child->get<CountryInfos_Comp>()) {
      bool fits = UI_Dropdown::CanShow(row->GetTitle(), text);
      child->active(fits);
      any = any || fits;
    }
  show(none, !any);
}
