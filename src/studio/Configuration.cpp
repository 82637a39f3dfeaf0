// What the game's phones ask at each start: whether something new was published, and all of it then. The studio can't
// read it, and need not.
#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "studio/Answer.h"

using httplib::Request;
using httplib::Response;

// What lies in the studio's own folder goes before what the game was built with.
static std::string publishedSet(const Studio& studio) {
  std::string own = studio.folder() + "/published.json";
  auto text = Files::read(Files::exists(own) ? own : assetFile("studio/published.json"));
  if (!text) throw Refused{404, {{"message", "nothing is published"}}};
  return *text;
}

AT_START = Studio::add([](Studio& studio) {
  studio.on("GET", "/configuration/version", [&](const Request&, Response& reply) {
    auto all = nlohmann::json::parse(publishedSet(studio));
    answer(reply, all.at("/settings/body/configs/settings/_remoteVersion1"_json_pointer));
  });
  studio.on("GET", "/configuration",
            [&](const Request&, Response& reply) { reply.set_content(publishedSet(studio), "application/json"); });
});
