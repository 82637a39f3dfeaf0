// The window in which players choose their country. GameManager::SetCountry opens it, and brings the countries.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"
#include "shell/UI_Dropdown.h"

struct QData_Country;

class UI_WinSelectCountry final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinSelectCountry, Component)
  using Chosen = std::function<void(Ptr<QData_Country>)>;
  using Countries = List<Ptr<QData_Country>>;

  inline static Ref<UI_WinSelectCountry> Instance;

  Ref<Button> closeBtn, okBtn;
  Ref<Label> message;
  Ref<Image> illustration;
  Ref<Object> LoadPanel;
  Ref<UI_Dropdown> countryDropdown;
  float OKButtonCountdownSeconds = 10;  // to think about each choice

  // Who hears of the choice, a message, its picture, the countries as far as they are known, the present one.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool AllowSystemNavigationBack() const override { return !countryDropdown->closeList(); }
  bool RefreshWindow(const Args&) override { return true; }

  // None: they could not be read.
  void LoadCountries(const Countries& countries);
  void OnCountrySelected(Ptr<QData_Country> country);

  void onFrame() override;

 private:
  void SetOKButtonState(float secondsLeft, bool interactable);

  Chosen callback;
  Ptr<QData_Country> before;
  float OKCurrentCountdownSeconds = 0;
  bool countries_required = true;
};
