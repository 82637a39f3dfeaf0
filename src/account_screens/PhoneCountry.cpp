#include "account_screens/PhoneCountry.h"

#include "account/QCountry_Manager.h"
#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Log.h"

FIELDS(PhoneCountry, img_Country, txt_countryPhoneCode, btn_CnangeCountry, (countryList_Widget, optional))

std::optional<std::string> numberBehind(const std::string& code, std::string typed) {
  constexpr char digits[] = "0123456789";
  std::string number = typed;
  std::erase_if(number, [](char c) { return c < '0' || c > '9'; });
  bool plus = typed.find('+') < typed.find_first_of(digits), zeros = !plus && number.starts_with("00");
  // Many leave the "+" out. Where codes have three digits, no number has more than ten of its own.
  bool bare = code.size() == 3 && number.size() > 10 && number.starts_with(code);
  if (code.empty() || !(plus || zeros || bare)) return typed;
  std::string start = (zeros ? "00" : "") + code;
  if (!number.starts_with(start)) return std::nullopt;
  std::size_t end = 0;
  for (char digit : start) end = typed.find(digit, end) + 1;
  return typed.erase(0, typed.find_first_of("(0123456789", end));
}

void PhoneCountry::onCreated() {
  onClick(btn_CnangeCountry, [this] {
    if (countryList_Widget) countryList_Widget->OpenCountryList();
  });
  if (countryList_Widget)
    countryList_Widget->OnCountrySelected.add(
        weak(this, [this](Ptr<Data_Country> country) { RefreshCountry(country); }));
}

bool PhoneCountry::closeList() {
  if (!countryList_Widget || !countryList_Widget->object().active()) return false;
  countryList_Widget->Close();
  return true;
}

Task<> PhoneCountry::RefreshCountry(Ptr<Data_Country> chosen) {
  chosenByHand = chosen != nullptr;
  int mine = ++turn;  // What is looked up slowly never replaces what the player chose meanwhile.
  if (!chosen) {
    chosen = make<Data_Country>();
    auto& client = QworldServer_Manager::instance;
    if (client && client->qwUserInfos) chosen->iso = client->qwUserInfos->countryCode;
    if (chosen->iso.empty()) chosen->iso = co_await QworldServer_Manager::ServerOp_GetCountryCode();
    if (mine != turn) co_return;
    chosen->id = QCountry_Manager::GetCountryIdByIso(chosen->iso);
    if (chosen->id != 0) chosen->phonecode = QCountry_Manager::GetCountryPhoneCodeById(chosen->id);
  }
  DiveZiz::Log("le pays est {0}", chosen->iso);
  iso = chosen->iso;
  phonecode = chosen->phonecode;
  flag = chosen->id != 0 ? QCountry_Manager::GetCountryFlags(chosen->id, iso) : Picture();
  setText(txt_countryPhoneCode, "+" + phonecode);
  show(img_Country, bool(flag));
  setPicture(img_Country, flag);
  changed();
}
