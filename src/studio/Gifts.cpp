// Packs that the studio gives to players: those in gifts.json in its folder, until the game has confirmed them.
#include <httplib.h>

#include <nlohmann/json.hpp>

#include "engine/file/JsonFile.h"
#include "studio/Studio.h"

using nlohmann::json;

static const bool added = Studio::add([](Studio& studio) {
  studio.on("POST", "/account/receive-packs", [&studio](const httplib::Request& request, httplib::Response& reply) {
    std::string path = studio.folder() + "/gifts.json";
    json gifts = readJsonFile(path), waiting = json::array(), confirmed = json::parse(request.body)["packs"];
    for (auto& pack : gifts["packs"])
      if (std::none_of(confirmed.begin(), confirmed.end(), [&](auto& one) { return one["tag"] == pack["tag"]; }))
        waiting.push_back(pack);
    gifts["packs"] = waiting;
    writeJsonFile(path, gifts);
    reply.set_content(gifts.dump(), "application/json");
  });
});
