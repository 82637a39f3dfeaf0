// One request to a server, over http or https. It is carried beside the frames and ends on the main thread.
//
//   auto request = make<WebRequest>("POST", address);
//   request->headers = {{"Content-Type", "application/json"}};
//   request->body = text;
//   if (co_await request->send()) use(request->reply);
#pragma once

#include "engine/task/Task.h"
#include "engine/type/Enum.h"
#include "engine/type/Ptr.h"

// Success is a reply of the 200s. Every other reply is a ProtocolError, a redirection too: it is never followed.
// ConnectionError: no whole reply came, in time or at all.
ENUM(WebResult, Waiting, Success, ConnectionError, ProtocolError)

struct WebField {
  std::string name, value;
  std::string fileName;  // makes it a file; the value is its content
};

class WebRequest : public std::enable_shared_from_this<WebRequest> {
 public:
  // What is asked. Not to be changed once it is sent.
  std::string method, address;
  std::vector<std::pair<std::string, std::string>> headers;
  std::string body;
  // Goes in place of the body: as a multipart form when there is a file among the fields, else URL-encoded.
  std::vector<WebField> form;
  // Seconds for the whole request. Without it a request ends when its connection stands still for half a minute.
  float timeOut = 0;
  // Bytes. What doesn't end is no reply.
  std::size_t longestReply = 8 << 20;

  // What came back. It stays after the end.
  WebResult result = WebResult::Waiting;
  int status = 0;                                                 // the server's code; 0 when no whole reply came
  std::string reply;                                              // text or bytes
  std::vector<std::pair<std::string, std::string>> replyHeaders;  // without cookies, which are nobody else's business
  std::string error;                                              // why there was no reply, for the log

  WebRequest(std::string method, std::string address) : method(std::move(method)), address(std::move(address)) {}

  // Once for each request. Gives whether it succeeded; nobody has to wait for it.
  Answer<bool> send();
  // Ends it with a ConnectionError; whoever waits for it goes on in a coming frame.
  void cancel();
  bool done() const { return result != WebResult::Waiting; }

  // Carries all requests on; Background::deliver does this once a frame.
  static void poll();
  // Between tests, and when the phone enters a tunnel.
  static void cancelAll();
  // When the program ends: what is under way is cancelled, and what is still asked fails at once. Slow servers would
  // hold up the end.
  static void close();
  // A test of slow servers makes all time-outs shorter by this factor.
  inline static float patience = 1;
  // The phone is in a tunnel: no request finds its server.
  inline static bool noNetwork = false;

 private:
  struct Transfer;
  void end(WebResult outcome);

  static inline bool closed = false;
  std::shared_ptr<Transfer> transfer;
  Answer<bool> ended;
};

// Escapes a text so that it can stand as one value in an address, a form or a mail link.
std::string urlEncoded(std::string_view text);
