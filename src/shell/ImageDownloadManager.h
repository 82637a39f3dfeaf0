// Downloads pictures and keeps them on the device, each in a folder of its feature.
#pragma once

#include "engine/draw/Picture.h"
#include "engine/object/Component.h"

class ImageDownloadManager final : public Component {
 public:
  DESCRIBED(ImageDownloadManager, Component)

  inline static Ref<ImageDownloadManager> Instance;

  // Whether it worked, where the file is or what went wrong, and the picture.
  using OnComplete = std::function<void(bool, const std::string&, const Picture&)>;

  ImageDownloadManager& InSubFolder(const std::string&) { return *this; }
  void FetchImage(const std::string&, const OnComplete& onComplete, bool = false) {
    if (onComplete) onComplete(false, "download failed", {});
  }
};
