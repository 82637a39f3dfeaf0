// The studio's announcements and missions, in the player's language. Only the older client asks for them, by a number
// that proves nothing: so they are open where its accounts are.
#include "engine/file/Assets.h"
#include "engine/file/Settings.h"
#include "studio/Answer.h"

using httplib::Request;
using httplib::Response;
using nlohmann::json;

namespace {

constexpr int aWeek = 604800;  // How long phones keep them.

json itemsIn(const std::string& language, const std::string& kind, const std::string& address) {
  json items = json::parse(readAsset("studio/announcements.json")).at(kind);
  for (auto& item : items) {
    item["image_url"] = address + "/pictures/" + item.at("picture").get<std::string>() + ".png";
    item.erase("picture");
    item.update(item.at("texts").at(language), true);
    item.erase("texts");
    if (!item.contains("metadata")) continue;
    item["metadata"] = item["metadata"].dump();  // It travels as a text.
  }
  return items;
}

AT_START = Studio::add([](Studio& studio) {
  if (!Settings::flag("studio.olderAccounts")) return;
  studio.on("POST", "/api-zorarivoroz/public/send-(annonces|missions)", [&](const Request& request, Response& reply) {
    mustSitHere(request);
    std::string kind = request.matches[1], language = textIn(questionIn(request), "locale") == "fr" ? "fr" : "en";
    answer(reply, {{"default_delay", aWeek}, {kind, itemsIn(language, kind, studio.address())}});
  });
});

}  // namespace
