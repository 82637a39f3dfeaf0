// Downloads pictures once and keeps them on the device, each feature's in a folder of its own:
//
//   auto& pictures = ImageDownloadManager::Instance;
//   pictures->InSubFolder("flags").FetchImage(address, [](bool ok, auto& file, auto& picture) { ... });
//
// The folder is chosen anew before each fetch. There is one manager, and it outlives scenes.
#pragma once

#include "engine/draw/Picture.h"
#include "engine/object/Component.h"
#include "engine/web/WebRequest.h"

class ImageDownloadManager final : public Component {
 public:
  DESCRIBED(ImageDownloadManager, Component)
  static void AutoCreation();

  inline static Ref<ImageDownloadManager> Instance;

  // Whether it worked, where the file is or what went wrong, and the picture. Told once, unless it was stopped.
  using OnComplete = std::function<void(bool, const std::string&, const Picture&)>;
  // A fetch under way.
  struct Process {
    std::string path;  // its folder
    Ptr<WebRequest> request;
    bool stopped = false;
  };

  // Below the manager's own folder. Only a plain name is one: with anything else fetches fail and nothing is deleted.
  ImageDownloadManager& InSubFolder(const std::string& name);
  // `switched` tells whether it is one.
  ImageDownloadManager& InSubFolder(const std::string& name, bool& switched);
  // A picture that is already here comes before this call returns.
  Ptr<Process> FetchImage(const std::string& url, OnComplete onComplete, bool forceDownload = false);
  // All of them into the present folder; their results in the order of the addresses.
  struct Batch {
    std::vector<bool> successes;
    std::vector<std::string> texts;
    std::vector<Picture> pictures;
  };
  Task<> FetchImage_Batch(List<std::string> imageUrls, std::function<void(const Batch&)> then,
                          bool forceDownload = false);

  // Those of the present folder, or all. Nobody hears of them again.
  void StopOngoingProcesses(bool all);
  void StopProcess(const Ptr<Process>& process);
  // Deletes the present folder with its pictures.
  void CleanUp();

  void onDestroyed() override { StopOngoingProcesses(true); }

 private:
  Task<> fetch(Ptr<Process> process, std::string url, OnComplete onComplete, bool forceDownload);

  std::string path;  // none when the folder asked for was no plain name
  std::vector<Ptr<Process>> ongoingProcesses;
};
