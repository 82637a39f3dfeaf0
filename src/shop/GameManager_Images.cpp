#include "shop/GameManager_Images.h"

#include <set>

#include "engine/Background.h"
#include "engine/file/Cipher.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/web/WebRequest.h"

namespace {

std::set<std::string> AllImageLocation;  // files of this run
std::set<std::string> RuningProcess;     // being fetched

// An address is free again however its download ends.
struct Fetching {
  std::string file;
  ~Fetching() { RuningProcess.erase(file); }
};

}  // namespace

Task<Picture> GameManager::GetImageFromURL(std::string url, bool forceDownload) {
  std::string file = Folders::data() + "/tmp_img/" + Cipher::md5(url) + ".png";
  if (url.empty() || !RuningProcess.insert(file).second) co_return Picture();
  Fetching fetching{file};

  if (!forceDownload && AllImageLocation.contains(file))
    if (Picture kept = Picture::fromFile(Files::read(file).value_or(""))) co_return kept;

  auto request = make<WebRequest>("GET", url);
  request->timeOut = 30;
  if (!co_await request->send()) co_return Picture();
  auto writing = inBackground([file, bytes = request->reply] { return Files::write(file, bytes); });
  if (co_await writing) AllImageLocation.insert(file);
  co_return Picture::fromFile(request->reply);
}
