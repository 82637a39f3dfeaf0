#include "account/QCountry_Manager.h"

#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/Features.h"
#include "core/data/DiveZiz_Data.h"
#include "engine/object/World.h"

FIELDS(QCountry_Manager)

AT_START = Features::service([] { theWorld().lasting().addChild("~~ CountryManager ~~").add<QCountry_Manager>(); });

Task<> QCountry_Manager::load() {
  auto reading = DiveZiz::GetAllCountry();
  listCountries = co_await reading;
}

Ptr<Data_Country> QCountry_Manager::find(const std::function<bool(const Data_Country&)>& fits) {
  return Instance ? Extensions::Find(Instance->listCountries, fits) : nullptr;
}

int QCountry_Manager::GetCountryIdByIso(const std::string& iso) {
  auto country = find([&](auto& one) { return one.iso == iso; });
  return country ? country->id : 0;
}

std::string QCountry_Manager::GetCountryPhoneCodeById(int id) {
  auto country = find([&](auto& one) { return one.id == id; });
  return country ? country->phonecode : "";
}

Picture QCountry_Manager::GetCountryFlags(int id, const std::string& iso) {
  auto country = find([&](auto& one) { return one.id == id && one.iso == iso; });
  if (!country) DiveZiz::LogWarning("there is no country {0} with the number {1}", iso, id);
  return country ? country->flag : Picture();
}
