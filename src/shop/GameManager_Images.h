// Pictures from the web: of packs, offers and ways of paying.
#pragma once

#include "engine/draw/Picture.h"
#include "engine/task/Task.h"

namespace GameManager {

// The picture at this address; none when there is none, or when somebody is fetching it just now. It is downloaded once
// in each run, or again with `forceDownload`.
Task<Picture> GetImageFromURL(std::string url, bool forceDownload = false);

}  // namespace GameManager
