// Game data that phones fetch between two versions of the game. A release is a folder in `content` of the studio's own
// folder, named after its badge; each file there is one asset. The newest release holds the manifest of all.
#include "engine/file/Cipher.h"
#include "engine/file/Files.h"
#include "studio/Answer.h"

using httplib::Request;
using httplib::Response;

static std::string releasedAsset(const Studio& studio, const Request& request) {
  std::string path =
      studio.folder() + "/content/" + request.matches[1].str() + "/" + request.matches[2].str() + ".json";
  auto text = Files::exists(path) ? Files::read(path) : std::nullopt;
  if (!text) throw Refused{404, {{"message", "there is no such asset"}}};
  return *text;
}

AT_START = Studio::add([](Studio& studio) {
  studio.on("GET", "/content/([\\w-]+)/([\\w/-]+)/offer", [&](const Request& request, Response& reply) {
    std::string text = releasedAsset(studio, request);
    answer(reply, {{"size", text.size()}, {"hash", Cipher::sha256(text)}});
  });
  studio.on("GET", "/content/([\\w-]+)/([\\w/-]+)", [&](const Request& request, Response& reply) {
    reply.set_content(releasedAsset(studio, request), "application/json");
  });
});
