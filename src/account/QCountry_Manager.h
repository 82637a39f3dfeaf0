// The world's countries, for whoever shows one: flag, name, telephone code. Outlives scenes.
#pragma once

#include "core/records/Data_Country.h"
#include "engine/object/Component.h"

class QCountry_Manager final : public Component {
 public:
  DESCRIBED(QCountry_Manager, Component)

  inline static Ref<QCountry_Manager> Instance;
  List<Ptr<Data_Country>> listCountries;

  // Each gives nothing when no country fits: 0, an empty text, no picture.
  static int GetCountryIdByIso(const std::string& iso);
  static std::string GetCountryPhoneCodeById(int id);
  static Picture GetCountryFlags(int id, const std::string& iso);

  void onCreated() override { Instance = this; }
  void onStart() override { load(); }

 private:
  Task<> load();
  static Ptr<Data_Country> find(const std::function<bool(const Data_Country&)>& fits);
};
