// A list of all countries to choose one from, with a field to search in. The template is `ui/country-list`:
//
//   { "id": "countries", "use": "ui/country-list" }
//   countries->OnCountrySelected.add(weak(this, &MyWindow::showCountry));
//   onClick(btnCountry, [this] { countries->OpenCountryList(); });
#pragma once

#include "core/records/Data_Country.h"
#include "engine/Event.h"
#include "engine/object/Template.h"
#include "engine/ui/Parts.h"
#include "engine/ui/TextField.h"

// One row.
class CountryInfos_Comp final : public Component {
 public:
  DESCRIBED(CountryInfos_Comp, Component)
  void SetupCountry(const Ptr<Data_Country>& country, Action onSelectCountry);
  std::string GetTitle() const { return txt_CountryName ? txt_CountryName->text : ""; }

 private:
  Ref<Image> img_CnangeCountry;
  Ref<Label> txt_CountryName, txt_PhoneCode;
  Ref<Button> MyButton;
};

class CountryList_Widget final : public Component {
 public:
  DESCRIBED(CountryList_Widget, Component)

  Event<Ptr<Data_Country>> OnCountrySelected;

  // Shows it, and fills it by and by, in the order of the names. Nothing while the countries are unknown.
  Task<> OpenCountryList();
  void SelectCountry(const Ptr<Data_Country>& country);
  void Close() { object().active(false); }
  void Filter(const std::string& text);

  void onCreated() override;

 private:
  Template countryPrefab;
  Ref<Object> content;
  Ref<Button> btnClose;
  Ref<Label> txt_title;
  Ref<TextField> FilterField;
  Ref<Object> none;  // says that no country is called like that
  int opening = 0;
};
