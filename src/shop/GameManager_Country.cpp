#include "shop/GameManager_Country.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QWebManager.h"
#include "core/records/QData_GroupeTarifaire.h"
#include "engine/type/Json.h"
#include "engine/type/Letters.h"
#include "engine/web/WebRequest.h"
#include "shell/GlobalExecutionManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_Dropdown.h"
#include "shop/Zarivuzaroz_IvorirAzadavove.h"
#include "shop_screens/UI_WinSelectCountry.h"

// What the servers may change in the save, and nothing else.
struct CountriesReply {
  DESCRIBED(CountriesReply)
  List<Ptr<QData_Country>> countries;
  std::int64_t country_lastsync_time = -1;
};
FIELDS(CountriesReply, countries, country_lastsync_time)

namespace GameManager {

using DiveZiz::Log;

namespace {

// The account part of the save; none without a game.
Ptr<QData_SaveZorariVoroz> account() { return data && data->GameSavedEvo ? data->GameSavedEvo->zorariVoroz : nullptr; }

Task<> refreshPicker() {
  bool found = co_await FetchCountries();
  if (auto picker = UI_WinSelectCountry::Instance) picker->LoadCountries(found ? account()->countries : nullptr);
}

}  // namespace

Task<bool> FetchCountries() {
  auto save = account();
  if (!save) co_return false;
  std::string address = Zorarivoroz_AccountManager::serverRoot() +
                        "/countries?device=" + urlEncoded(Zorarivoroz_AccountManager::userAccount->ghost) +
                        "&locale=" + Locale() + "&last_sync=" + std::to_string(save->country_lastsync_time);
  Log("[FetchCountries] fetching countries...");
  auto answer = co_await QWebManager::WebGET(address, QWebManager::json);
  if (answer.code != 200 || answer.body.empty()) {
    Log(answer.code == 200 ? "[FetchCountries] no content retrieved" : "[FetchCountries] request failed ({0})",
        answer.code);
    co_return false;
  }
  // Another game may have been loaded meanwhile.
  save = account();
  if (!save) co_return false;
  CountriesReply reply;
  reply.country_lastsync_time = save->country_lastsync_time;
  try {
    fromJson(reply, answer.body, Form::General);
  } catch (const JsonError& error) {
    Log("[FetchCountries] {0}", error.what());
    co_return false;
  }
  if (reply.countries != nullptr) reply.countries.removeIf([](auto& one) { return !QData_Country::ValidCountry(one); });
  if (reply.countries == nullptr || reply.countries.empty()) {
    Log("[FetchCountries] no country found");
    co_return false;
  }
  Log("[FetchCountries] country successfully fetched");
  save->countries = reply.countries;
  save->country_lastsync_time = reply.country_lastsync_time;
  auto& all = save->countries.items();
  std::sort(all.begin(), all.end(), [](auto& a, auto& b) {
    return UI_Dropdown::RemoveDiacritics(a->name) < UI_Dropdown::RemoveDiacritics(b->name);
  });
  QData_SaveZorariVoroz::SaveInCache();
  co_return true;
}

void SetCountry(const std::string& message, const Picture& illustration, std::function<void(bool)> then) {
  auto save = account();
  std::function<void(Ptr<QData_Country>)> chosen = [then](Ptr<QData_Country> country) {
    if (country)
      UpdateCountry(country, then);
    else
      then(CountrySelected());
  };
  QCore_UIManager::OpenWindow("UI_WinSelectCountry", {chosen, message, illustration, save ? save->countries : nullptr,
                                                      save ? save->country : nullptr});
  if (GlobalExecutionManager::Instance)
    GlobalExecutionManager::Instance->ExecuteCoroutine("fetch_country", refreshPicker, 0);
}

void UpdateCountry(const Ptr<QData_Country>& country, const std::function<void(bool)>& then) {
  auto tell = [&](bool done) {
    if (then) then(done);
  };
  auto save = account();
  if (!save || !QData_Country::ValidCountry(country)) return tell(false);
  // The same country again: whoever waits still has to hear of it, or the shop would not open again.
  if (save->country && save->country->iso == country->iso) return tell(true);
  save->country = country;
  RequireStoreReload(false);
  QData_SaveZorariVoroz::SaveInCache();
  OnCountryChanged(country->iso);
  tell(true);
}

void RequireStoreReload(bool resetCountry) {
  auto save = account();
  if (!save) return;
  save->gp_lastsync_time = save->packs_lastsync_time = -1;
  if (resetCountry) save->country_lastsync_time = -1;
  save->has_cross_media = false;
  Zarivuzaroz_IvorirAzadavove::listeTagProduitsAVendres = {};
  save->groupe_tarifaires = {};
  save->packs = {};
}

bool CountrySelected() {
  auto save = account();
  return save && save->country && !trimmed(save->country->iso).empty();
}

bool CurrencyConversionAccepted() {
  auto save = account();
  return save && save->convert_accepted;
}

}  // namespace GameManager
