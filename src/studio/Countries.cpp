// The countries in which the shop sells, in the player's language.
#include <httplib.h>

#include <ctime>
#include <nlohmann/json.hpp>

#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "studio/Studio.h"

using nlohmann::json;

static const bool added = Studio::add([](Studio& studio) {
  studio.on("GET", "/account/countries", [&studio](const httplib::Request& request, httplib::Response& reply) {
    json countries = json::array();
    for (auto& country : json::parse(Files::read(Folders::game() + "/assets/studio/countries.json").value())) {
      std::string iso = country["iso"], currency = country["currency"], flag = iso;
      for (char& c : flag) c = static_cast<char>(std::tolower(c));
      countries.push_back({{"iso", iso},
                           {"name", country[request.get_param_value("locale") == "fr" ? "fr" : "en"]},
                           {"flag", studio.address() + "/pictures/flags/" + flag + ".png"},
                           {"phonecode", country["phonecode"]},
                           {"currency", currency},
                           {"hud_name", currency == "XOF" || currency == "XAF" ? "FCFA" : currency}});
    }
    reply.set_content(json{{"countries", countries}, {"country_lastsync_time", std::time(nullptr)}}.dump(),
                      "application/json");
  });
});
