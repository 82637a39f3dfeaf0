#include "shell/ImageDownloadManager.h"

#include "core/DiveZiz_Log.h"
#include "engine/Background.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/object/World.h"

FIELDS(ImageDownloadManager)

namespace {

std::string base() { return Folders::data() + "/Pictures"; }

// Names come from servers too: none of them may lead elsewhere.
bool isPlainName(const std::string& name) {
  return !name.empty() && name != "." && name != ".." && name.find_first_of("/\\") == name.npos &&
         name.find('\0') == name.npos;
}

}  // namespace

void ImageDownloadManager::AutoCreation() {
  Instance = theWorld().lasting().addChild("ImageDownloadManager").add<ImageDownloadManager>();
  Instance->InSubFolder("");
}

ImageDownloadManager& ImageDownloadManager::InSubFolder(const std::string& name) {
  path = name.empty() ? base() : isPlainName(name) ? base() + "/" + name : "";
  if (!path.empty()) Files::makeFolder(path);
  return *this;
}

ImageDownloadManager& ImageDownloadManager::InSubFolder(const std::string& name, bool& switched) {
  InSubFolder(name);
  switched = !path.empty() && path != base();
  return *this;
}

Ptr<ImageDownloadManager::Process> ImageDownloadManager::FetchImage(const std::string& url, OnComplete onComplete,
                                                                    bool forceDownload) {
  if (url.empty() || path.empty()) {
    InSubFolder("");
    if (onComplete) onComplete(false, "wrong url => " + url, {});
    return nullptr;
  }
  if (!Files::exists(path)) InSubFolder("");  // It was cleaned up.
  auto process = make<Process>(Process{.path = path});
  ongoingProcesses.push_back(process);
  InSubFolder("");
  fetch(process, url, std::move(onComplete), forceDownload);
  return process;
}

Task<> ImageDownloadManager::fetch(Ptr<Process> process, std::string url, OnComplete onComplete, bool forceDownload) {
  std::string name = url.substr(url.rfind('/') + 1), file = process->path + "/" + name, text = file;
  Picture picture;
  if (!isPlainName(name))
    text = "wrong url => " + url;
  else if (!forceDownload && Files::exists(file)) {
    DiveZiz::Log("[Image Download] loading image...");
    if (auto bytes = Files::read(file)) picture = Picture::fromFile(*bytes);
    DiveZiz::Log(picture ? "[Image Download] image loading succeeded..." : "[Image Download] image loading failed.");
    if (!picture) text = "file read failed";
  } else {
    DiveZiz::Log("[Image Download] downloading image... ({0})", url);
    process->request = make<WebRequest>("GET", url);
    process->request->timeOut = 30;
    bool came = co_await process->request->send();
    if (process->stopped) co_return;
    if (came) picture = Picture::fromFile(process->request->reply);
    DiveZiz::Log(picture ? "[Image Download] image download succeeded..."
                         : "[Image Download] image download failed...");
    // A picture that was here before stays until there is a better one.
    if (picture)
      Files::write(file, process->request->reply);
    else
      text = "download failed";
  }
  std::erase(ongoingProcesses, process);
  if (onComplete) onComplete(static_cast<bool>(picture), text, picture);
}

Task<> ImageDownloadManager::FetchImage_Batch(List<std::string> imageUrls, std::function<void(const Batch&)> then,
                                              bool forceDownload) {
  std::string folder = path;
  std::size_t size = imageUrls.size();
  auto batch = make<Batch>(Batch{std::vector<bool>(size), std::vector<std::string>(size), std::vector<Picture>(size)});
  auto left = make<std::size_t>(size);
  std::vector<Ptr<Process>> fetches(size);
  for (std::size_t i = 0; i < size; ++i) {
    path = folder;
    fetches[i] = FetchImage(
        imageUrls[static_cast<int>(i)],
        [=](bool success, const std::string& text, const Picture& picture) {
          batch->successes[i] = success;
          batch->texts[i] = text;
          batch->pictures[i] = picture;
          --*left;
        },
        forceDownload);
  }
  auto stopped = [&] {
    return std::any_of(fetches.begin(), fetches.end(), [](auto& one) { return one && one->stopped; });
  };
  co_await until([&] { return *left == 0 || stopped(); });
  if (*left == 0) then(*batch);
}

void ImageDownloadManager::StopOngoingProcesses(bool all) {
  DiveZiz::Log("[Image Download] stopping processes...");
  auto those = ongoingProcesses;
  for (auto& process : those)
    if (all || process->path == path) StopProcess(process);
  if (!all) DiveZiz::Log("[Image Download] specific stop for '{0}'", path);
  DiveZiz::Log("[Image Download] processes stopped...");
  InSubFolder("");
}

void ImageDownloadManager::StopProcess(const Ptr<Process>& process) {
  if (!process) return;
  process->stopped = true;
  if (process->request) process->request->cancel();
  std::erase(ongoingProcesses, process);
}

void ImageDownloadManager::CleanUp() {
  if (path.empty() || path == base()) return;
  for (auto& name : Files::list(path)) DiveZiz::Log("[Image Download] {0}/{1}", path, name);
  Files::remove(path);
}
