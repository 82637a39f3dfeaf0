#include "account/WebAnswer.h"

using nlohmann::json;

bool isPage(const WebRequest& request) {
  auto first = request.reply.find_first_not_of("\xEF\xBB\xBF \t\r\n");
  return request.result != WebResult::ProtocolError && first != std::string::npos && request.reply[first] == '<';
}

json objectIn(const WebRequest& request) {
  json object = request.result == WebResult::Success ? foreignJson(request.reply) : json();
  return object.is_object() ? object : json();
}

bool hasTexts(const json& object, const std::vector<const char*>& filled, const std::vector<const char*>& others) {
  auto isText = [&](const char* key) { return object.is_object() && object.contains(key) && object[key].is_string(); };
  return std::all_of(filled.begin(), filled.end(), [&](auto key) { return isText(key) && object[key] != ""; }) &&
         std::all_of(others.begin(), others.end(), isText);
}

std::string webText(const json& object, const std::string& key) {
  auto value = object.is_object() ? object.find(key) : object.end();
  if (value == object.end() || value->is_null()) return "";
  return value->is_string() ? value->get<std::string>() : value->dump();
}

char webMark(const json& object, const std::string& key, char otherwise) {
  std::string mark = webText(object, key);
  if (mark.empty()) return otherwise;
  return static_cast<unsigned char>(mark[0]) < 0x80 ? mark[0] : ' ';
}

void blankSecrets(json& record) {
  for (auto& [key, value] : record.items()) {
    std::string name = key;
    std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
    bool secret = value.is_string() && (name.find("token") != name.npos || name.find("password") != name.npos);
    if (secret)
      value = "";
    else if (value.is_structured())
      blankSecrets(value);
  }
}
