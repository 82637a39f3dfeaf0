// The country before a telephone number: flag and code, and the list to choose another. It begins with the player's
// own.
#pragma once

#include "account_screens/CountryList_Widget.h"

// What was typed behind a country's code, also where the code stands there once more. None: it begins with another
// country's, and would be a stranger's number here.
std::optional<std::string> numberBehind(const std::string& code, std::string typed);

class PhoneCountry final : public Component {
 public:
  DESCRIBED(PhoneCountry, Component)

  Ref<Image> img_Country;
  Ref<Label> txt_countryPhoneCode;
  Ref<Button> btn_CnangeCountry;
  Ref<CountryList_Widget> countryList_Widget;

  std::string iso, phonecode;  // without "+"
  Picture flag;
  bool chosenByHand = false;
  Event<> changed;

  // None: where the player is, as his account says, or else this device.
  Task<> RefreshCountry(Ptr<Data_Country> chosen);

  // False when the list wasn't open.
  bool closeList();

  void onCreated() override;

 private:
  int turn = 0;
};
