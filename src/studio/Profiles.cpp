// The game-data server: each player's profile, and the phone that holds the account.
#include "studio/Players.h"

using httplib::Request;
using httplib::Response;
using nlohmann::json;

namespace {

const std::string profileRoutes = "/api-drell/public";

AT_START = Database::table(
               "create table if not exists devices (uid text primary key, profile text, hardware"
               " text, model text, os text)") &&
           Database::table("create index if not exists devicesOf on devices (profile)");

json profileOf(Studio& studio, const json& question) {
  json user = Players::asking(studio, question), profile = Players::profileOf(studio, user["uuid"]);
  if (question.contains("uidProfileService") && question["uidProfileService"] != profile["uid"])
    Players::refuse("uidProfileService");
  return profile;
}

void hold(Studio& studio, const json& profile, const std::string& device) {
  studio.data().rows("update profiles set holder = ? where uid = ?", {device, profile["uid"]});
}

void tellProfile(Studio& studio, const Request& request, Response& reply) {
  json profile = profileOf(studio, questionIn(request));
  answer(reply,
         {{"uidProfileService", profile["uid"]}, {"pseudo", profile["pseudo"]}, {"avatar_id", profile["avatar_id"]}});
}

void startOn(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), profile = profileOf(studio, question);
  studio.limit(request, "devices");
  std::string device = newId();
  studio.data().rows("insert into devices (uid, profile, hardware, model, os) values (?, ?, ?, ?, ?)",
                     {device, profile["uid"], textIn(question, "idHardware"), textIn(question, "deviceModel"),
                      textIn(question, "deviceOS")});
  hold(studio, profile, device);
  answer(reply, {{"uidDeviceSession", device}});
}

// Who has just started takes over; who was already playing has lost the account to another phone.
void stayOn(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), profile = profileOf(studio, question);
  std::string device = textIn(question, "uidDeviceSession");
  json known = studio.data().row("select uid from devices where uid = ? and profile = ?", {device, profile["uid"]});
  if (known.is_null()) Players::refuse("uidDeviceSession");
  if (question.value("active", json()) == false)
    hold(studio, profile, device);
  else if (profile["holder"] != device) {
    json other = studio.data().row("select * from devices where uid = ?", {profile["holder"]});
    throw Refused{409, {{"deviceModel", other.value("model", "")}, {"deviceOs", other.value("os", "")}}};
  }
  answer(reply, json::object());
}

AT_START = Studio::add([](Studio& studio) {
  // A phone that is refused asks for new ones.
  auto on = [&studio](const char* method, const char* path, void (*route)(Studio&, const Request&, Response&)) {
    studio.on(
        method, profileRoutes + path,
        [&studio, route](const Request& request, Response& reply) { route(studio, request, reply); }, false);
  };
  on("POST", "/v3/users", tellProfile);
  on("PATCH", "/v3/users/sync", tellProfile);
  on("POST", "/v3/devices-sessions", startOn);
  on("PATCH", "/v3/devices-sessions/sync", stayOn);
});

}  // namespace
