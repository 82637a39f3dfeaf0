#include "studio/Answer.h"

#include "engine/file/Cipher.h"
#include "engine/type/ForeignJson.h"
#include "engine/web/Packing.h"

using nlohmann::json;

json questionIn(const httplib::Request& request, std::size_t longest) {
  if (request.body.size() > longest) throw Refused{413, {{"message", "this question is too long"}}};
  bool packed = request.get_header_value("Content-Type") == "application/zlib";
  std::string unpacked;
  // A saved game shrinks to a twelfth. Whoever sends little can't have much read.
  if (packed) unpacked = Packing::unpack(request.body, std::min(longest, request.body.size() * 32));
  // Others wait for their answers meanwhile, and what the game asks never has so many parts.
  json question = foreignJson(packed ? unpacked : request.body, longest / 16);
  if (!question.is_object()) throw Refused{422, {{"message", "this is no question"}}};
  return question;
}

std::string textIn(const json& object, const std::string& key, std::size_t longest) {
  auto found = object.find(key);
  if (found == object.end() || !found->is_string()) return "";
  // Others load and draw some of them: a name of some megabytes would stop their games.
  if (found->get_ref<const std::string&>().size() > longest) throw Refused{422, {{"message", key + " is too long"}}};
  return *found;
}

std::vector<FormPart> formIn(const httplib::Request& request) {
  std::vector<FormPart> parts;
  auto add = [&](auto& some) {
    for (auto& [name, part] : some)
      if constexpr (requires { part.filename; })
        parts.push_back({name, part.filename, part.content});
      else
        parts.push_back({name, "", part.content});
  };
  // Newer versions of the library keep files and texts apart.
  auto addAll = [&](auto& request) {
    if constexpr (requires { request.files; }) {
      add(request.files);
    } else {
      add(request.form.files);
      add(request.form.fields);
    }
  };
  addAll(request);
  return parts;
}

void mustSitHere(const httplib::Request& request) {
  if (request.has_header("X-Forwarded-For")) throw Refused{404, {{"message", "no such page"}}};
}

void answer(httplib::Response& reply, const json& body, int status) {
  reply.status = status;
  reply.set_content(body.dump(-1, ' ', false, json::error_handler_t::replace), "application/json");
}

void answerPage(httplib::Response& reply, const std::string& content) {
  reply.set_content(
      "<!doctype html><meta name=viewport content='width=device-width'><title>Selvane</title>"
      "<style>body{background:#1B0F45;color:#FFF4DC;font:1.4em sans-serif;max-width:22em;margin:auto;padding:1em}"
      "h1,a{color:#FFC15A}figure{margin:0 0 2em}img{width:100%;border-radius:1em}</style>" +
          content,
      "text/html; charset=utf-8");
}

std::string newToken() { return Cipher::chance(32); }

std::string newId() {
  std::string text = Cipher::chance(16);
  for (int place : {20, 16, 12, 8}) text.insert(place, "-");
  return text;
}
