// The studio's older servers, which answer all questions with `code` and `reply`, and a phone that knows them.
#pragma once

#include <httplib.h>

#include <nlohmann/json.hpp>

#include "Testing.h"
#include "account/Phone.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "studio/Studio.h"

struct OlderServers : testing::Test {
  Studio studio;
  int code = 200;
  std::string reply, path, body;
  nlohmann::json question;

  OlderServers() {
    phone::start();
    Zorarivoroz_AccountManager::forget();  // A test before may have left by another way in.
    Zorarivoroz_AccountManager::LoadAccount();
    Zorarivoroz_Account::etatSession = Zorarivoroz_Account::Session_error;
    for (auto method : {"POST", "PUT", "GET"})
      studio.on(
          method,
          "/api-(?:zorarivoroz|games)/public/(v2/.+|login|complete-data|user|user/.+|sync_progression|patch-saves/.+)",
          [this](const httplib::Request& request, httplib::Response& answer) {
            if (request.path.find("record-event") != std::string::npos) return;  // What players do is told, too.
            path = request.matches[1];
            body = request.body;
            question = nlohmann::json::parse(body, nullptr, false);
            answer.status = code;
            answer.set_content(reply, "application/json");
          });
    studio.on("GET", "/api-zorarivoroz/public", [](auto&, httplib::Response& answer) { answer.status = 200; });
    using namespace Zorarivoroz_AccountManager;
    ConfigureServers(ConfigType::Local, studio.address());
  }
  ~OlderServers() override {
    using namespace Zorarivoroz_AccountManager;
    forgetServers();
    forget();
    DebugModule = false;
  }
};
