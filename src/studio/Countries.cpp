// The world's countries, in the player's language, and what is paid with there.
#include <ctime>

#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "studio/Players.h"

using nlohmann::json;

namespace {

json asset(const char* name) { return json::parse(Files::read(Folders::game() + "/assets/" + name + ".json").value()); }

const json& allCountries() {
  static const json all = asset("studio/countries");
  return all;
}
const json& allNames() {
  static const json all = asset("texts/gameVocab/countries");
  return all;
}

void tellCurrency(Studio& studio, const httplib::Request& request, httplib::Response& reply) {
  struct Currency {
    const char *code, *name, *symbol, *thousands;
  };
  static constexpr Currency currencies[] = {
      {"CAD", "Canadian dollar", "$", ","}, {"CHF", "Swiss franc", "CHF", "'"}, {"EUR", "Euro", "€", " "},
      {"GBP", "Pound sterling", "£", ","},  {"GHS", "Cedi", "GH₵", ","},        {"GNF", "Guinean franc", "FG", " "},
      {"MGA", "Ariary", "Ar", " "},         {"NGN", "Naira", "₦", ","},         {"USD", "US dollar", "$", ","},
      {"XAF", "CFA franc", "FCFA", " "},    {"XOF", "CFA franc", "FCFA", " "}};
  json question = questionIn(request);
  auto& countries = allCountries();
  Players::asking(studio, question);
  auto country = std::find_if(countries.begin(), countries.end(),
                              [&](auto& one) { return one.at("iso") == textIn(question, "countryCode"); });
  std::string code = country == countries.end() ? "USD" : (*country).at("currency");
  for (auto& one : currencies)
    if (one.code == code)
      answer(reply,
             {{"name", one.name}, {"code", code}, {"symbol", one.symbol}, {"thousands_separator", one.thousands}});
}

}  // namespace

AT_START = Studio::add([](Studio& studio) {
  studio.on("POST", "/api-zorarivoroz/public/v3/game/countries",
            [&](const httplib::Request& request, httplib::Response& reply) { tellCurrency(studio, request, reply); });
  studio.on("GET", "/api-zorarivoroz/public/countries",
            [&studio](const httplib::Request& request, httplib::Response& reply) {
              json countries = json::array();
              std::string language = request.get_param_value("locale") == "fr" ? "fr" : "en";
              for (auto& country : allCountries()) {
                std::string iso = country.at("iso"), currency = country.at("currency"), flag = iso;
                for (char& c : flag) c = static_cast<char>(std::tolower(c));
                countries.push_back({{"iso", iso},
                                     {"name", allNames().at("Country_" + iso).at(language)},
                                     {"flag", studio.publicAddress() + "/pictures/flags/" + flag + ".png"},
                                     {"phonecode", country.at("phonecode")},
                                     {"currency", currency},
                                     {"hud_name", currency == "XOF" || currency == "XAF" ? "FCFA" : currency}});
              }
              reply.set_content(json{{"countries", countries}, {"country_lastsync_time", std::time(nullptr)}}.dump(),
                                "application/json");
            });
});
