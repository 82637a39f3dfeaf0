// What the game asks of the open internet: whether it is there, the caller's address, and where in the world that is.
#include <httplib.h>

#include <nlohmann/json.hpp>

#include "engine/file/JsonFile.h"
#include "studio/Studio.h"

using httplib::Request;
using httplib::Response;

AT_START = Studio::add([](Studio& studio) {
  studio.on("GET", "/online", [](const Request&, Response& reply) { reply.set_content("online", "text/plain"); });

  studio.on("GET", "/ip", [&](const Request& request, Response& reply) {
    reply.set_content(studio.callerOf(request), "text/plain");
  });

  // A file location.json in the studio's folder moves the player to another country.
  studio.on("GET", "/v1/ip/geo(?:/(.+))?\\.json", [&studio](const Request& request, Response& reply) {
    nlohmann::json place = {{"ip", request.matches[1].matched ? request.matches[1].str() : request.remote_addr},
                            {"country_code", "FR"},
                            {"country", "France"},
                            {"timezone", "Europe/Paris"}};
    place.update(readJsonFile(studio.folder() + "/location.json"));
    reply.set_content(place.dump(), "application/json");
  });
});
