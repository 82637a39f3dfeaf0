#include "studio/Answer.h"

#include <openssl/rand.h>

using nlohmann::json;

json questionIn(const httplib::Request& request) {
  json question = json::parse(request.body, nullptr, false);
  if (!question.is_object()) throw Refused{422, {{"message", "this is no question"}}};
  return question;
}

std::string textIn(const json& object, const std::string& key) {
  auto found = object.find(key);
  return found != object.end() && found->is_string() ? found->get<std::string>() : "";
}

void answer(httplib::Response& reply, const json& body, int status) {
  reply.status = status;
  reply.set_content(body.dump(-1, ' ', false, json::error_handler_t::replace), "application/json");
}

std::string newToken() {
  unsigned char bytes[32];
  if (RAND_bytes(bytes, sizeof bytes) != 1) throw std::runtime_error("this machine has no chance left");
  std::string text;
  for (auto byte : bytes) {
    constexpr char digits[] = "0123456789abcdef";
    text += {digits[byte >> 4], digits[byte & 15]};
  }
  return text;
}

std::string newId() {
  std::string text = newToken().substr(0, 32);
  for (int place : {20, 16, 12, 8}) text.insert(place, "-");
  return text;
}
