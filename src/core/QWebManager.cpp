#include "core/QWebManager.h"

#include <arpa/inet.h>

#include "core/DiveZiz_Log.h"
#include "engine/Clock.h"
#include "engine/file/Settings.h"
#include "engine/web/WebRequest.h"

FIELDS(QWebManager)

using DiveZiz::Log;

namespace {

constexpr float REQUEST_TIMEOUT = 10;

Ref<QWebManager> _webManager;
double onlineUntil;  // The last good check counts so long.

Task<QWebManager::Answer> transfer(std::string method, std::string address, std::string datas,
                                   QWebManager::Header header) {
  if (address.empty()) {
    Log("[Web Request] - The {0} address is not valid. Aborting {0}", method);
    co_return QWebManager::Answer();
  }
  if (method != "GET" && datas.empty()) {
    Log("[Web Request] - The data string to transfer is null or empty. Aborting {0}", method);
    co_return QWebManager::Answer();
  }
  if (!_webManager) {
    Log("[Web Request] - Web Manager is Null; aborting Operation");
    co_return QWebManager::Answer();
  }
  auto request = make<WebRequest>(method, address);
  if (!header.empty() && !header[0].first.empty()) request->headers = {header[0]};
  request->body = std::move(datas);
  request->timeOut = REQUEST_TIMEOUT;
  // What stands behind the question mark or in a header may be somebody's number or token.
  std::string with = request->headers.empty() ? "" : filled("With Header: {0}.", header[0].first);
  std::string place = address.substr(0, address.find('?'));
  if (method == "GET")
    Log("[Web Request] - Preparing to GET datas from {0}.{1}", place, with);
  else
    Log("[Web Request] - Preparing to {0} {1} bytes of Data at {2}. {3}", method, request->body.size(), place, with);
  co_await request->send();
  Log("[Web Request] - {0} Operation Done -> return {1}", method, request->status);
  QWebManager::Answer answer{request->status, request->reply};
  co_return answer;
}

// Portals answer with a page of their own: only an address is one.
std::string addressIn(std::string text) {
  text.erase(0, text.find_first_not_of(" \t\r\n"));
  text.erase(text.find_last_not_of(" \t\r\n") + 1);
  char place[sizeof(in6_addr)];
  bool valid = inet_pton(AF_INET, text.c_str(), place) == 1 || inet_pton(AF_INET6, text.c_str(), place) == 1;
  return valid ? text : "";
}

}  // namespace

void QWebManager::AutoCreation() {
  CurrentIp = CurrentLocationJson = "";
  onlineUntil = 0;
  _webManager = &theWorld().lasting().addChild("~QWebManager").add<QWebManager>();
}

Task<QWebManager::Answer> QWebManager::WebGET(std::string address, Header header) {
  return transfer("GET", std::move(address), "", std::move(header));
}
Task<QWebManager::Answer> QWebManager::WebPOST(std::string address, std::string datas, Header header) {
  return transfer("POST", std::move(address), std::move(datas), std::move(header));
}
Task<QWebManager::Answer> QWebManager::WebPUT(std::string address, std::string datas, Header header) {
  return transfer("PUT", std::move(address), std::move(datas), std::move(header));
}

Task<bool> QWebManager::CheckInternet() {
  if (theClock().realNow() < onlineUntil) co_return true;
  Answer answer = co_await WebGET(Settings::text("servers.publicAddress"));
  CurrentIp = answer.code == 200 ? addressIn(answer.body) : "";
  if (CurrentIp.empty())
    DiveZiz::LogWarning("[Web Request] - Exception while Checking Internet: no address came, status {0}", answer.code);
  Log("[Web Request] - Checking internet. Public Ip is: {0}", CurrentIp);
  if (CurrentIp.empty()) co_return false;
  onlineUntil = theClock().realNow() + 10;
  co_return true;
}

Task<std::string> QWebManager::GetIPAdress() {
  if (CurrentIp.empty()) {
    Answer answer = co_await WebGET(Settings::text("servers.publicAddress"));
    CurrentIp = answer.code == 200 ? addressIn(answer.body) : "";
    if (CurrentIp.empty()) throw std::runtime_error("nobody tells our public address");
    Log("[Web Request]-[Location] - My public IP address is: {0}", CurrentIp);
  }
  co_return CurrentIp;
}

Task<std::string> QWebManager::GetUserLocationByIp() {
  if (CurrentLocationJson.empty()) {
    std::string ip = co_await GetIPAdress();
    Answer answer = co_await WebGET(Settings::text("servers.geolocation") + "/v1/ip/geo/" + ip + ".json");
    if (answer.code != 200) throw std::runtime_error("nobody tells where we are");
    Log("[Web Request]-[Location] - {0}", answer.body);
    if (answer.body.find("error_code") == std::string::npos) CurrentLocationJson = answer.body;
  }
  co_return CurrentLocationJson;
}
