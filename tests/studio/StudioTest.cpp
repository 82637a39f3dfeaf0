#include "studio/Studio.h"

#include <httplib.h>
#include <poll.h>

#include <chrono>
#include <future>
#include <nlohmann/json.hpp>

#include "Testing.h"
#include "engine/Background.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "engine/web/Packing.h"
#include "engine/web/WebRequest.h"
#include "studio/Answer.h"
#include "studio/Database.h"
#include "studio/Door.h"

namespace {

// Tells what it was sent.
AT_START = Studio::add([](Studio& studio) {
  for (std::string method : {"GET", "POST", "PUT", "PATCH"})
    studio.on(method, "/test/echo", [&studio](const httplib::Request& request, httplib::Response& reply) {
      nlohmann::json told = {{"method", request.method},
                             {"type", request.get_header_value("Content-Type")},
                             {"body", request.body},
                             {"caller", studio.callerOf(request)}};
      for (auto& [name, value] : request.params) told["fields"][name] = value;
      for (auto& [name, fileName, content] : formIn(request))
        told["files"].push_back({name, fileName, content.size(), content.substr(0, 20)});
      reply.set_content(told.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace), "application/json");
    });
  studio.on("GET", "/test/status/([0-9]+)", [](const httplib::Request& request, httplib::Response& reply) {
    reply.status = std::stoi(request.matches[1]);
    reply.set_header("Location", "/test/echo");
    reply.set_content("said", "text/plain");
  });
});

struct StudioTest : testing::Test {
  Studio studio;

  ~StudioTest() override { WebRequest::patience = 1; }

  Ptr<WebRequest> ask(std::string method, std::string path) {
    return make<WebRequest>(method, studio.address() + path);
  }
  // Sends it and waits for its end.
  static const Ptr<WebRequest>& sent(const Ptr<WebRequest>& request) {
    request->send();
    Background::wait();
    EXPECT_TRUE(request->done());
    return request;
  }
  // The line of a visitor who has said no more than this.
  int visitor(const std::string& words) const {
    sockaddr_in door{};
    door.sin_family = AF_INET;
    door.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    door.sin_port = htons(std::stoi(studio.address().substr(studio.address().rfind(':') + 1)));
    int line = socket(AF_INET, SOCK_STREAM, 0);
    EXPECT_EQ(connect(line, reinterpret_cast<sockaddr*>(&door), sizeof door), 0);
    EXPECT_EQ(::send(line, words.data(), words.size(), MSG_NOSIGNAL), static_cast<ssize_t>(words.size()));
    return line;
  }
  static nlohmann::json told(const Ptr<WebRequest>& request) { return nlohmann::json::parse(sent(request)->reply); }
};

}  // namespace

TEST_F(StudioTest, EveryMethodBringsItsBodyAndHeaders) {
  for (std::string method : {"POST", "PUT", "PATCH"}) {
    auto request = ask(method, "/test/echo");
    request->headers = {{"Content-Type", "application/json"}, {"Accept", "application/json"}};
    request->body = std::string(2000000, 'x') + "é";
    auto reply = told(request);
    EXPECT_EQ(reply["method"], method);
    EXPECT_EQ(reply["type"], "application/json");
    EXPECT_EQ(reply["body"], request->body);
  }
  EXPECT_EQ(told(ask("POST", "/test/echo"))["body"], "");
  EXPECT_EQ(told(ask("GET", "/test/echo?q=" + urlEncoded("a&b=c d/é")))["fields"]["q"], "a&b=c d/é");
  auto head = sent(ask("HEAD", "/test/echo"));
  EXPECT_EQ(head->status, 200);
  EXPECT_EQ(head->reply, "");
}

TEST_F(StudioTest, FormsGoPlainOrWithFiles) {
  auto form = ask("POST", "/test/echo");
  form->form = {{"name", "Zoé & co"}, {"message", "1+1=2\n%"}};
  auto reply = told(form);
  EXPECT_EQ(reply["type"], "application/x-www-form-urlencoded");
  EXPECT_EQ(reply["fields"], (nlohmann::json{{"name", "Zoé & co"}, {"message", "1+1=2\n%"}}));

  std::string bytes("\0\r\n--", 5);
  form = ask("POST", "/test/echo");
  form->form = {{"name", "Zoé"}, {"file[]", "{}", "a.json"}, {"file[]", bytes + std::string(100000, '-'), "b c.bin"}};
  reply = told(form);
  EXPECT_TRUE(reply["type"].get<std::string>().starts_with("multipart/form-data; boundary="));
  EXPECT_EQ(reply["files"], (nlohmann::json{{"file[]", "a.json", 2, "{}"},
                                            {"file[]", "b c.bin", 100005, bytes + std::string(15, '-')},
                                            {"name", "", 4, "Zoé"}}));
}

TEST_F(StudioTest, EveryEndHasItsResult) {
  for (auto [status, result] : std::map<int, WebResult>{{200, WebResult::Success},
                                                        {202, WebResult::Success},
                                                        {307, WebResult::ProtocolError},
                                                        {404, WebResult::ProtocolError},
                                                        {500, WebResult::ProtocolError}}) {
    auto request = sent(ask("GET", "/test/status/" + std::to_string(status)));
    EXPECT_EQ(request->status, status);
    EXPECT_EQ(request->result, result);
    EXPECT_EQ(request->reply, "said");
  }
  for (std::string address : {"http://127.0.0.1:1/", "file:///etc/passwd", "", "http://a b/"}) {
    auto request = sent(make<WebRequest>("GET", address));
    EXPECT_EQ(request->result, WebResult::ConnectionError) << address;
    EXPECT_EQ(request->status, 0);
    EXPECT_NE(request->error, "");
  }
}

TEST_F(StudioTest, ATaskWaitsForItsRequest) {
  auto task = [](Ptr<WebRequest> request) -> Task<std::string> {
    bool good = co_await request->send();
    co_return good ? request->reply : "failed: " + request->error;
  };
  auto request = ask("GET", "/ip");
  auto answered = task(ask("GET", "/ip")), cancelled = task(request);
  request->cancel();
  EXPECT_FALSE(cancelled.over());
  Background::wait();
  EXPECT_EQ(answered.result(), "127.0.0.1");
  EXPECT_EQ(cancelled.result(), "failed: cancelled");
  EXPECT_THROW(request->send(), std::logic_error);
}

TEST_F(StudioTest, TroubledServersAreNoticedInTime) {
  WebRequest::patience = 0.01f;
  studio.mood(Mood::Silence);
  studio.mood(Mood::Errors, "/test");
  studio.mood(Mood::Nonsense, "/test/echo");
  auto start = std::chrono::steady_clock::now();
  auto timed = ask("GET", "/ip"), still = ask("GET", "/ip");
  timed->timeOut = 10;
  still->send();
  sent(timed);
  EXPECT_EQ(timed->result, WebResult::ConnectionError);
  EXPECT_EQ(timed->status, 0);
  EXPECT_NE(timed->error.find("timed out"), std::string::npos) << timed->error;
  EXPECT_EQ(still->result, WebResult::ConnectionError);  // It had no time-out of its own.
  EXPECT_EQ(sent(ask("GET", "/test/status/200"))->status, 500);
  auto nonsense = sent(ask("GET", "/test/echo"));
  EXPECT_EQ(nonsense->status, 200);
  EXPECT_FALSE(nlohmann::json::accept(nonsense->reply));
  studio.mood(Mood::Normal);
  EXPECT_EQ(sent(ask("GET", "/ip"))->status, 200);
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
}

TEST_F(StudioTest, WhatCameWhileNobodyListenedIsHeard) {
  // The servers may still answer when the test has given up.
  auto asked = std::make_shared<std::promise<void>>(), away = std::make_shared<std::promise<void>>();
  studio.on("GET", "/test/late", [=](const httplib::Request&, httplib::Response&) {
    asked->set_value();
    away->get_future().wait();
  });
  auto request = ask("GET", "/test/late");
  request->timeOut = 1;
  request->send();
  auto heard = asked->get_future();
  while (!request->done() && heard.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready)
    Background::deliver();
  away->set_value();
  std::this_thread::sleep_for(std::chrono::milliseconds(1100));  // The phone shows something else.
  Background::wait();
  EXPECT_EQ(request->status, 200) << request->error;
}

TEST_F(StudioTest, NoRequestEndsTheServers) {
  auto login = [&](std::string body, std::pair<std::string, std::string> header) {
    auto request = ask("POST", "/api-zorarivoroz/public/v3/login");
    request->headers = {header};
    request->body = body;
    return sent(request)->status;
  };
  std::string deep = std::string(30000, '[') + std::string(30000, ']'), wide(1000000, '0');
  EXPECT_EQ(login(R"({"mode":"rsnetwork","network":)" + deep + "}", {"Content-Type", "application/json"}), 422);
  for (std::size_t i = 1; i < wide.size(); i += 2) wide[i] = ',';
  EXPECT_EQ(login("{\"network\":[" + wide + "0]}", {"Content-Type", "application/json"}), 413) << "a hundred at once";
  auto crowded = ask("POST", "/api-zorarivoroz/public/v3/users");
  crowded->headers = {{"Content-Type", "application/json"}};
  crowded->body = "{\"a\":[" + wide.substr(0, 60000) + "0]}";
  EXPECT_EQ(sent(crowded)->status, 422) << "all others would wait while it is read";
  auto packed = [&](int letters) {
    auto guest = ask("POST", "/api-zorarivoroz/public/v3/users");
    guest->headers = {{"Content-Type", "application/zlib"}};
    guest->body = Packing::pack(R"({"countryCode":"CI","a":")" + std::string(letters, 'a') + "\"}");
    return sent(guest)->result;
  };
  EXPECT_EQ(packed(10), WebResult::Success);
  EXPECT_EQ(packed(50000), WebResult::ProtocolError) << "a few bytes would have gigabytes read";
  EXPECT_EQ(login("{}", {"Content-Encoding", "gzip"}), 411);
  EXPECT_EQ(login("{}", {"Transfer-Encoding", "chunked"}), 411);
  EXPECT_EQ(login("{}", {"Content-Length", ""}), 411) << "it would take all memory";
  auto twice = ask("GET", "/test/echo");
  twice->headers = {{"Range", "bytes=0-,0-"}};
  EXPECT_EQ(sent(twice)->status, 416) << "a thousand times a picture would, too";
  EXPECT_EQ(sent(ask("GET", "/content/x/" + std::string(8000, 'a')))->status, 414) << "the log would keep each of them";
}

TEST_F(StudioTest, NobodyHasTheServersForHimself) {
  auto isSentAway = [](int line) {
    pollfd word{line, POLLIN, 0};
    return poll(&word, 1, 3000) == 1;  // Who is only silent may stay for five seconds.
  };
  Door::mostSlow = 20;
  std::vector<int> slow(60);
  for (int& one : slow) one = visitor("GET /test/echo HTTP/1.1\r\nX: y");
  EXPECT_TRUE(isSentAway(slow[0])) << "for those who came later";
  EXPECT_EQ(sent(ask("GET", "/test/echo"))->status, 200);
  for (int one : slow) close(one);
  Door::mostSlow = 1000;
  std::string endless = "GET /test/echo HTTP/1.1\r\n";
  while (endless.size() < 40000) endless += "X: y\r\n";
  int line = visitor(endless);
  EXPECT_TRUE(isSentAway(line)) << "he would fill the memory";
  close(line);

  auto write = [&](std::size_t letters, std::size_t picture) {
    auto message = ask("POST", "/api-gateway/public/api/v3/issues");
    message->form = {{"message", std::string(letters, 'x')}, {"files[]", std::string(picture, 'x'), "picture.png"}};
    return sent(message)->status;
  };
  EXPECT_EQ(write(5000, 3000000), 200);
  EXPECT_EQ(write(100000, 1), 413);
  int kept = 0;
  while (kept < 300 && write(5000, 1) == 200) ++kept;
  EXPECT_GT(kept, 100) << "many phones share an address";
  EXPECT_LT(kept, 300) << "one alone would fill the disk";
  EXPECT_EQ(sent(ask("GET", "/test/echo"))->status, 200);
}

TEST_F(StudioTest, SilentVisitorsHoldUpNobody) {
  std::vector<int> silent(100);
  for (int& one : silent) one = visitor("");
  WebRequest::patience = 3;  // They would be sent away after five seconds.
  EXPECT_EQ(sent(ask("GET", "/test/echo"))->status, 200);
  for (int one : silent) close(one);
}

TEST_F(StudioTest, TheSettingsLeadToWhatTheGameNeeds) {
  auto get = [](std::string address) { return sent(make<WebRequest>("GET", address)); };
  EXPECT_EQ(sent(make<WebRequest>("HEAD", Settings::text("servers.probe")))->status, 200);
  std::string here = get(Settings::text("servers.publicAddress"))->reply;
  auto place =
      nlohmann::json::parse(get(Settings::text("servers.geolocation") + "/v1/ip/geo/" + here + ".json")->reply);
  EXPECT_EQ(place["country_code"], "FR");
  EXPECT_EQ(place["timezone"], "Europe/Paris");
  auto countries = nlohmann::json::parse(
      get(Settings::text("servers.account") + "/countries?device=1&locale=fr&last_sync=-1")->reply)["countries"];
  ASSERT_GT(countries.size(), 20);
  EXPECT_EQ(countries[0]["name"], "Andorre");
  EXPECT_TRUE(get(countries[0]["flag"])->reply.starts_with("\x89PNG"));
  EXPECT_EQ(get(studio.address() + "/pictures/flags/../../settings.json")->status, 404);
  EXPECT_EQ(get(studio.address() + "/pictures/slides/11-1.png")->status, 200) << "whatever it is kept as";
  EXPECT_NE(get(Settings::text("links.store"))->reply.find("store"), std::string::npos);
  EXPECT_NE(get(Settings::text("links.comics"))->reply.find("/pictures/slides/"), std::string::npos) << "it is drawn";
}

// Whoever guesses passwords would be somebody else each time.
TEST(Studio, ItsProxyHasTheLastWordOnWhoCalls) {
  Settings::change("studio.proxy", "127.0.0.1");
  Studio studio;
  Settings::change("studio.proxy", "");
  for (std::vector<std::string> lines : {std::vector<std::string>{"1.1.1.1", "3.3.3.3", "2.2.2.2"},
                                         {"2.2.2.2", "3.3.3.3", "1.1.1.1, 2.2.2.2"},
                                         {"1.1.1.1%00, 2.2.2.2"},
                                         {"2.2.2.2"}}) {
    auto request = make<WebRequest>("GET", studio.address() + "/test/echo");
    for (auto& line : lines) request->headers.emplace_back("x-forwarded-for", line);
    request->send();
    Background::wait();
    EXPECT_EQ(nlohmann::json::parse(request->reply)["caller"], "2.2.2.2") << lines.front();
  }
}

// Two runs on one machine must not share a port, and a restart finds its old one.
TEST(Studio, TakesItsPortOrAnother) {
  std::string address;
  {
    Studio first;
    address = first.address();
  }
  int port = std::stoi(address.substr(address.rfind(':') + 1));
  Studio again(port), other(port);
  EXPECT_EQ(again.address(), address);
  EXPECT_NE(other.address(), address);
}

TEST(Studio, OlderDataHasWhatWasAddedSince) {
  std::string path = Folders::home() + "/older.db";
  {
    Database older(path);
    older.rows("insert into users (uuid, email) values ('7', 'ada@selvane.example')");
    older.rows("alter table users drop column city");
    older.rows("alter table users drop column welcomed");
  }
  for (int start = 0; start < 2; ++start) {
    auto ada = Database(path).row("select * from users", {});
    EXPECT_EQ(ada["email"], "ada@selvane.example");
    EXPECT_EQ(ada["city"], "");
    EXPECT_EQ(ada["welcomed"], 0);
  }
}
