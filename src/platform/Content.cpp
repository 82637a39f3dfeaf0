#include "platform/Content.h"

#include <nlohmann/json.hpp>

#include "engine/Text.h"
#include "engine/file/Cipher.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "engine/type/ForeignJson.h"
#include "engine/web/WebRequest.h"

using nlohmann::json;

namespace {

// Keys come from the net, and become names of files: without a dot they lead nowhere else.
bool isContentKey(const std::string& key) {
  return !key.empty() && key.size() < 100 && std::all_of(key.begin(), key.end(), [](unsigned char c) {
    return std::isalnum(c) || c == '_' || c == '-' || c == '/';
  });
}

// Which file holds what a key stands for. It is written last, so that a release counts whole or not at all.
std::string indexFile() { return Content::folder() + ".json"; }

json contentIndex() {
  auto text = Files::exists(indexFile()) ? Files::read(indexFile()) : std::nullopt;
  json index = text ? json::parse(*text, nullptr, false) : json();
  return index.is_object() ? index : json::object();
}

std::string contentFile(const std::string& name) { return Content::folder() + '/' + name + ".json"; }
std::string contentFile(const json& index, const std::string& key) {
  auto name = index.find(key);
  return contentFile(name != index.end() && name->is_string() ? name->get<std::string>() : key);
}

Ptr<WebRequest> requestFor(const std::string& path) {
  std::string address = Settings::text("servers.content") + "/" + path;
  if (Content::transform) address = Content::transform(address);
  return make<WebRequest>("GET", address);
}

Task<std::optional<std::string>> contentAt(std::string path) {
  auto request = requestFor(path);
  request->timeOut = 30;  // A few lines, for which the start may wait.
  bool came = co_await request->send();
  if (!came) co_return std::nullopt;
  co_return request->reply;
}

constexpr std::int64_t largestAsset = 1 << 30;  // Nobody offers a larger one: it is a text, read in one piece.

struct Offer {
  std::int64_t size = 0;
  std::string hash;

  bool isIn(const std::string& path) const {
    auto text = Files::exists(path) ? Files::read(path) : std::nullopt;
    return text && Cipher::sha256(*text) == hash;
  }
};

Task<std::optional<Offer>> offerOf(std::string key) {
  if (!isContentKey(key)) co_return std::nullopt;
  auto text = co_await contentAt(key + "/offer");
  json told = text ? foreignJson(*text) : json();
  if (!told.is_object() || !told.value("size", json()).is_number_unsigned() || told["size"] > largestAsset ||
      !told.value("hash", json()).is_string() || !isContentKey(told["hash"]))
    co_return std::nullopt;
  Offer offer;
  offer.size = told["size"];
  offer.hash = told["hash"];
  co_return offer;
}

// What no key stands for any more, and what is left of attempts that came to nothing.
void removeOthers(const json& index) {
  for (auto& name : Files::list(Content::folder())) {
    std::string path = Content::folder() + '/' + name;
    std::string key = replaced(name.substr(0, name.find('.')), "+", "/");
    if (path != contentFile(index, key)) Files::remove(path);
  }
}

// The name of the file that holds it; none when it didn't come.
Task<std::string> bringOne(std::string key, std::shared_ptr<Content::Download> download) {
  auto offer = co_await offerOf(key);
  if (!offer || download->failed) co_return "";
  std::string name = replaced(key, "/", "+") + '.' + offer->hash;
  if (offer->isIn(contentFile(name))) co_return name;
  auto request = download->request = requestFor(key);
  request->longestReply = static_cast<std::size_t>(offer->size);
  bool came = co_await request->send();
  if (!came || Cipher::sha256(request->reply) != offer->hash || !Files::write(contentFile(name), request->reply))
    co_return "";
  co_return name;
}

Task<> bringAll(List<std::string> keys, std::shared_ptr<Content::Download> download) {
  json index = contentIndex();
  download->files = std::max(1, keys.size());
  for (auto& key : keys) {
    auto coming = bringOne(key, download);
    std::string name = co_await coming;
    download->request = nullptr;
    download->failed |= name.empty();
    if (download->failed) break;
    index[key] = name;
    ++download->here;
  }
  if (!download->failed) download->failed = !Files::write(indexFile(), index.dump());
  if (!download->failed) removeOthers(index);
  download->over = true;
}

}  // namespace

std::string Content::folder() { return Folders::data() + "/Content"; }

std::optional<std::string> Content::read(const std::string& key) {
  std::string path = contentFile(contentIndex(), key);
  return Files::exists(path) ? Files::read(path) : std::nullopt;
}

Task<std::optional<std::string>> Content::look(std::string key) {
  if (!isContentKey(key)) co_return std::nullopt;
  auto text = co_await contentAt(key);
  co_return text;
}

Task<std::optional<std::int64_t>> Content::missing(List<std::string> keys) {
  std::int64_t sum = 0;
  json index = contentIndex();
  for (auto& key : keys) {
    auto offer = co_await offerOf(key);
    if (!offer) co_return std::nullopt;
    if (!offer->isIn(contentFile(index, key))) sum += offer->size;
  }
  co_return sum;
}

float Content::Download::percent() const {
  double coming = 0;
  if (request && request->longestReply > 0)
    coming = static_cast<double>(request->reply.size()) / static_cast<double>(request->longestReply);
  return static_cast<float>((here + coming) / files);
}

void Content::Download::stop() {
  failed = true;
  if (request) request->cancel();
}

std::shared_ptr<Content::Download> Content::bring(const List<std::string>& keys) {
  auto download = std::make_shared<Download>();
  bringAll(keys, download);
  return download;
}
