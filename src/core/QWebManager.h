// Plain requests to servers, and whether there is internet at all. Outlives scenes.
#pragma once

#include "engine/object/World.h"

class QWebManager final : public Component {
 public:
  DESCRIBED(QWebManager, Component)

  struct Answer {
    std::int64_t code = -1;  // the server's; 0 when none answered, -1 when nothing was asked
    std::string body;
  };
  // Only the first one is sent.
  using Header = std::vector<std::pair<std::string, std::string>>;
  inline static const Header json{{"Content-Type", "application/json"}};

  static Task<Answer> WebGET(std::string address, Header header = {});
  static Task<Answer> WebPOST(std::string address, std::string datas, Header header = {});
  static Task<Answer> WebPUT(std::string address, std::string datas, Header header = {});

  // Asks a service for our own public address. A yes counts for ten seconds.
  static Task<bool> CheckInternet();
  // Throws when nobody answers, as the next one does.
  static Task<std::string> GetIPAdress();
  // Where in the world that is, as JSON with "country_code" and "timezone"; empty when nobody knows.
  static Task<std::string> GetUserLocationByIp();

  inline static std::string CurrentIp, CurrentLocationJson;

  static void AutoCreation();
};
