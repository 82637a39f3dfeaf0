// What browsers and windows fetch by its address: pictures, and the pages that the game's links open.
#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "studio/Answer.h"

using httplib::Request;
using httplib::Response;

namespace {

// The comic's first book: how the story begins, picture by picture.
std::string comic(bool french) {
  const std::string file = french ? "bdtrad_diapo_fr" : "bdtrad_diapo_en", first = "Diapo11_choices";
  const auto story = nlohmann::json::parse(readAsset("texts/GameText/JSON/" + file + ".json"));
  std::string pictures = "<h1>Selvane</h1>";
  for (auto& line : story.at("lignesTrad"))
    if (std::string key = line.at("keyDicoTrad"); key.starts_with(first))
      pictures += "<figure><img src='/pictures/slides/11-" + std::to_string(std::stoi(key.substr(first.size())) + 1) +
                  ".webp'><figcaption>" + line.at("valText").get<std::string>() + "</figcaption></figure>";
  return pictures;
}

}  // namespace

AT_START = Studio::add([](Studio& studio) {
  // Any of the game's own pictures may be asked for: "/pictures/flags/fr.png". Slides are WebP, whatever is asked.
  studio.on("GET", "/pictures/([\\w-]+(?:/[\\w-]+)*)\\.(?:png|webp)", [](const Request& request, Response& reply) {
    for (const std::string kind : {"png", "webp"})
      if (auto picture = Files::read(assetFile("art/" + request.matches[1].str() + "." + kind)))
        return reply.set_content(*picture, "image/" + kind);
    reply.status = 404;
  });

  studio.on("GET", "/pages/comics", [](const Request& request, Response& reply) {
    answerPage(reply, comic(request.get_header_value("Accept-Language").starts_with("fr")));
  });

  // Every other page only says which one it stands for.
  studio.on("GET", "/pages/([\\w-]+)", [](const Request& request, Response& reply) {
    answerPage(reply, "<h1>Selvane</h1>" + request.matches[1].str());
  });
});
