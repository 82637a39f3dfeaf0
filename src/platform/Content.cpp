#include "platform/Content.h"

#include <nlohmann/json.hpp>

#include "engine/file/Cipher.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "engine/type/ForeignJson.h"
#include "engine/web/WebRequest.h"

using nlohmann::json;

namespace {

// Keys come from the net, and become names of files: letters, digits and dashes lead nowhere else.
bool isContentKey(const std::string& key) {
  return !key.empty() && key.size() < 100 &&
         std::all_of(key.begin(), key.end(), [](unsigned char c) { return std::isalnum(c) || c == '_' || c == '-'; });
}

std::string contentFile(const std::string& key) { return Content::folder() + '/' + key + ".json"; }

Task<std::optional<std::string>> contentAt(std::string path) {
  std::string address = Settings::text("servers.content") + "/" + path;
  if (Content::transform) address = Content::transform(address);
  auto request = make<WebRequest>("GET", address);
  bool came = co_await request->send();
  if (!came) co_return std::nullopt;
  co_return request->reply;
}

constexpr std::int64_t largestAsset = 1 << 30;  // Nobody offers a larger one: it is a text, read in one piece.

struct Offer {
  std::int64_t size = 0;
  std::string hash;

  bool isHere(const std::string& key) const {
    auto text = Content::read(key);
    return text && Cipher::sha256(*text) == hash;
  }
};

Task<std::optional<Offer>> offerOf(std::string key) {
  if (!isContentKey(key)) co_return std::nullopt;
  auto text = co_await contentAt(key + "/offer");
  json told = text ? foreignJson(*text) : json();
  if (!told.is_object() || !told.value("size", json()).is_number_unsigned() || told["size"] > largestAsset ||
      !told.value("hash", json()).is_string())
    co_return std::nullopt;
  Offer offer;
  offer.size = told["size"];
  offer.hash = told["hash"];
  co_return offer;
}

Task<bool> bringOne(std::string key) {
  auto offer = co_await offerOf(key);
  if (!offer) co_return false;
  if (offer->isHere(key)) co_return true;
  auto text = co_await Content::look(key);
  if (!text || Cipher::sha256(*text) != offer->hash) co_return false;
  co_return Files::write(contentFile(key), *text);
}

Task<> bringAll(List<std::string> keys, std::shared_ptr<Content::Download> download) {
  for (int i = 0; i < keys.size() && !download->failed; ++i) {
    bool here = co_await bringOne(keys[i]);
    download->failed = !here;
    download->percent = static_cast<float>(i + 1) / static_cast<float>(keys.size());
  }
  download->over = true;
}

}  // namespace

std::string Content::folder() { return Folders::data() + "/Content"; }

std::optional<std::string> Content::read(const std::string& key) {
  std::string path = contentFile(key);
  return Files::exists(path) ? Files::read(path) : std::nullopt;
}

Task<std::optional<std::string>> Content::look(std::string key) {
  if (!isContentKey(key)) co_return std::nullopt;
  auto text = co_await contentAt(key);
  co_return text;
}

Task<std::optional<std::int64_t>> Content::missing(List<std::string> keys) {
  std::int64_t sum = 0;
  for (auto& key : keys) {
    auto offer = co_await offerOf(key);
    if (!offer) co_return std::nullopt;
    if (!offer->isHere(key)) sum += offer->size;
  }
  co_return sum;
}

std::shared_ptr<Content::Download> Content::bring(const List<std::string>& keys) {
  auto download = std::make_shared<Download>();
  bringAll(keys, download);
  return download;
}
