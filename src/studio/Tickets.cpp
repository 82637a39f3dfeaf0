// The studio's support desk: keeps what players write, and the files they send along.
#include <httplib.h>

#include <nlohmann/json.hpp>

#include "engine/file/JsonFile.h"
#include "studio/Studio.h"

using nlohmann::json;

static const bool added = Studio::add([](Studio& studio) {
  studio.on("POST", "/gateway/ticket-ingame-with-save-joueur",
            [&studio](const httplib::Request& request, httplib::Response& reply) {
              json ticket = json::object();
              for (auto& [name, value] : request.params) ticket[name] = value;
              for (auto& [name, part] : request.files) {
                if (part.filename.empty())
                  ticket[name] = part.content;
                else
                  ticket["files"].push_back(part.filename);
              }
              std::string path = studio.folder() + "/tickets.json";
              json desk = readJsonFile(path);
              desk["tickets"].push_back(ticket);
              reply.status = writeJsonFile(path, desk) ? 200 : 500;
            });
});
