// What browsers and windows fetch by its address: pictures, and the pages that the game's links open.
#include <httplib.h>

#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "studio/Studio.h"

using httplib::Request;
using httplib::Response;

AT_START = Studio::add([](Studio& studio) {
  // Any of the game's own pictures may be asked for: "/pictures/flags/fr.png".
  studio.on("GET", "/pictures/([\\w-]+(?:/[\\w-]+)*\\.png)", [](const Request& request, Response& reply) {
    auto picture = Files::read(assetFile("art/" + request.matches[1].str()));
    if (picture)
      reply.set_content(*picture, "image/png");
    else
      reply.status = 404;
  });

  // Each page only says which one it stands for.
  studio.on("GET", "/pages/([\\w-]+)", [](const Request& request, Response& reply) {
    reply.set_content(
        "<!doctype html><meta name=viewport content='width=device-width'><title>Selvane</title>"
        "<body style='background:#1d1b3a;color:#ffd766;font:2em sans-serif;text-align:center;padding:3em'>"
        "<h1>Selvane</h1>" +
            request.matches[1].str(),
        "text/html; charset=utf-8");
  });
});
