// What the studio may publish: one readable file of assets/studio/published for each entry of the remote configuration.
// The feature that reads an entry adds it, beside its record:
//
//   AT_START = PublishedEntry::add<Bread_Data>(TypeRemote::bread, "bread", checkBread);
//
// A new TypeRemote gets its key in PublishedSet::keyOf, and from then on there always is a file: without one nothing is
// published.
//
// `checkBread` throws one line about what would harm the game though it can be read: a price of 0, an unknown code. The
// studio then can't publish it, and phones keep the configuration that they have.
#pragma once

#include "core/QData_Enum_Services.h"
#include "core/records/QVectorN.h"
#include "engine/type/Json.h"

struct PublishedEntry {
  QData_Enum::TypeRemote type;
  std::string file;  // without ending
  // Both throw when the text is not sound. The first takes what people write, and gives what travels.
  std::function<std::string(const std::string& written)> prepare;
  std::function<void(const std::string& travelled)> examine;

  template <class T>
  static bool add(QData_Enum::TypeRemote type, const std::string& file, void (*check)(const T&) = nullptr) {
    auto prepare = [file, check](const std::string& written) {
      T record;
      readData(record, written, file + ".json");
      if (check) check(record);
      return toJson(record, Form::General);
    };
    auto examine = [check](const std::string& travelled) {
      T record;
      fromJson(record, travelled, Form::General);
      if (check) check(record);
    };
    return add({type, file, prepare, examine});
  }

  static bool add(PublishedEntry entry);
  static const std::vector<PublishedEntry>& all();

  // In packs and the calendar: a currency that rewards know by this code, and how much of it.
  static void checkReward(const Ptr<QVectorN>& reward, const std::string& of);
};
