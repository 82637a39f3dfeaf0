#include "engine/web/WebRequest.h"

#include <curl/curl.h>
#include <strings.h>

#include <chrono>

#include "engine/Background.h"

namespace {

// The library's carrier of all transfers, and the requests that it carries.
struct Carrier {
  CURLM* multi;
  std::map<CURL*, std::shared_ptr<WebRequest>> requests;

  Carrier() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi = curl_multi_init();
  }
  ~Carrier() {
    WebRequest::cancelAll();
    curl_multi_cleanup(multi);
  }
};

Carrier& carrier() {
  static Carrier carrier;
  return carrier;
}

std::size_t receive(char* bytes, std::size_t, std::size_t count, WebRequest* request) {
  if (request->reply.size() + count > request->longestReply) return 0;  // Ends it with an error.
  request->reply.append(bytes, count);
  return count;
}

using std::chrono::steady_clock;

long millisecondsSince(steady_clock::time_point moment) {
  return std::chrono::duration_cast<std::chrono::milliseconds>(steady_clock::now() - moment).count();
}

// The milliseconds in which nobody listened, as while the phone shows something else. Frames are shorter.
long unheard() {
  static auto last = steady_clock::now();
  long passed = millisecondsSince(std::exchange(last, steady_clock::now()));
  return passed > 500 ? passed : 0;
}

std::string formEncoded(const std::vector<WebField>& form) {
  std::string text;
  for (auto& field : form) text += (text.empty() ? "" : "&") + urlEncoded(field.name) + "=" + urlEncoded(field.value);
  return text;
}

}  // namespace

// What the library holds for one request while it is under way.
struct WebRequest::Transfer {
  CURL* handle = curl_easy_init();
  curl_slist* headers = nullptr;
  curl_mime* form = nullptr;
  char problem[CURL_ERROR_SIZE] = "";
  long longest = 0;  // milliseconds for the whole request; 0: none are set
  const steady_clock::time_point sent = steady_clock::now();
  Background::Ticket ticket = Background::begin();

  ~Transfer() {
    curl_multi_remove_handle(carrier().multi, handle);
    curl_easy_cleanup(handle);
    curl_mime_free(form);
    curl_slist_free_all(headers);
    Background::end(ticket);
  }

  template <class T>
  void set(CURLoption option, T value) {
    curl_easy_setopt(handle, option, value);
  }

  void setForm(const std::vector<WebField>& fields) {
    form = curl_mime_init(handle);
    for (auto& field : fields) {
      curl_mimepart* part = curl_mime_addpart(form);
      curl_mime_name(part, field.name.c_str());
      curl_mime_data(part, field.value.data(), field.value.size());
      if (field.fileName.empty()) continue;
      curl_mime_filename(part, field.fileName.c_str());
      curl_mime_type(part, "application/octet-stream");
    }
    set(CURLOPT_MIMEPOST, form);
  }

  void setTimeOut(float seconds) {
    if (seconds > 0) return set(CURLOPT_TIMEOUT_MS, longest = std::max(1L, std::lround(seconds * 1000 * patience)));
    long still = std::max(1L, std::lround(30 * patience));
    set(CURLOPT_CONNECTTIMEOUT, still);
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, still);
  }
};

Answer<bool> WebRequest::send() {
  if (transfer || done()) throw std::logic_error("this web request has been sent already");
  if (closed) {
    error = "the program ends";
    result = WebResult::ConnectionError;
    Background::post([self = shared_from_this()] { self->ended.give(false); });
    return ended;
  }
  transfer = std::make_shared<Transfer>();
  bool files = std::any_of(form.begin(), form.end(), [](auto& field) { return !field.fileName.empty(); });
  if (files)
    transfer->setForm(form);
  else if (!form.empty())
    body = formEncoded(form);

  transfer->set(CURLOPT_URL, noNetwork ? "http://127.0.0.1:1" : address.c_str());
  transfer->set(CURLOPT_PROTOCOLS_STR, "http,https");
  transfer->set(CURLOPT_NOSIGNAL, 1L);
  if (method == "HEAD")
    transfer->set(CURLOPT_NOBODY, 1L);
  else if (!files && (method != "GET" || !body.empty())) {
    transfer->set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
    transfer->set(CURLOPT_POSTFIELDS, body.data());
  }
  transfer->set(CURLOPT_CUSTOMREQUEST, method.c_str());
  for (auto& [name, value] : headers)
    transfer->headers = curl_slist_append(transfer->headers, (name + ": " + value).c_str());
  // Without this the library first asks whether a long body is welcome, and waits a second for servers that don't say.
  transfer->headers = curl_slist_append(transfer->headers, "Expect:");
  transfer->set(CURLOPT_HTTPHEADER, transfer->headers);
  transfer->setTimeOut(timeOut);
  transfer->set(CURLOPT_ERRORBUFFER, transfer->problem);
  transfer->set(CURLOPT_WRITEFUNCTION, receive);
  transfer->set(CURLOPT_WRITEDATA, this);

  carrier().requests[transfer->handle] = shared_from_this();
  curl_multi_add_handle(carrier().multi, transfer->handle);
  return ended;
}

// Those who wait are told later: they may start or cancel other requests.
void WebRequest::end(WebResult outcome) {
  result = outcome;
  carrier().requests.erase(transfer->handle);
  transfer = nullptr;
}

void WebRequest::cancel() {
  if (!transfer) return;
  auto self = shared_from_this();
  error = "cancelled";
  end(WebResult::ConnectionError);
  Background::post([self] { self->ended.give(false); });
}

void WebRequest::close() {
  closed = true;
  cancelAll();
}

void WebRequest::cancelAll() {
  while (!carrier().requests.empty()) carrier().requests.begin()->second->cancel();
}

void WebRequest::poll() {
  auto& [multi, requests] = carrier();
  // What came meanwhile lies there still: a time-out would drop it unread.
  if (long more = unheard())
    for (auto& [handle, request] : requests)
      if (auto& transfer = *request->transfer; transfer.longest)
        transfer.set(CURLOPT_TIMEOUT_MS, transfer.longest += std::min(more, millisecondsSince(transfer.sent)));
  if (requests.empty()) return;
  int running, left;
  curl_multi_perform(multi, &running);
  std::vector<std::shared_ptr<WebRequest>> over;
  while (CURLMsg* message = curl_multi_info_read(multi, &left)) {
    auto request = over.emplace_back(requests[message->easy_handle]);
    CURLcode code = message->data.result;
    if (code == CURLE_OK) {
      long status;
      curl_easy_getinfo(message->easy_handle, CURLINFO_RESPONSE_CODE, &status);
      request->status = static_cast<int>(status);
      for (curl_header* one = nullptr; (one = curl_easy_nextheader(message->easy_handle, CURLH_HEADER, -1, one));)
        if (strcasecmp(one->name, "Set-Cookie") != 0) request->replyHeaders.emplace_back(one->name, one->value);
      request->end(status >= 200 && status < 300 ? WebResult::Success : WebResult::ProtocolError);
    } else {
      request->error = *request->transfer->problem ? request->transfer->problem : curl_easy_strerror(code);
      request->end(WebResult::ConnectionError);
    }
  }
  for (auto& request : over) request->ended.give(request->result == WebResult::Success);
}

std::string urlEncoded(std::string_view text) {
  constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
  constexpr const char* digits = "0123456789ABCDEF";
  std::string encoded;
  for (unsigned char c : text) {
    if (plain.find(static_cast<char>(c)) != plain.npos)
      encoded += static_cast<char>(c);
    else
      encoded += {'%', digits[c >> 4], digits[c & 15]};
  }
  return encoded;
}
