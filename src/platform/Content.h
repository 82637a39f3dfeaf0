// Game data that came after the game was installed, with content updates: one file for each key. The studio offers them
// in releases, and a release has a badge in the addresses of its files.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/List.h"
#include "engine/type/Ptr.h"

class WebRequest;

namespace Content {

std::string folder();
// None when no update brought this.
std::optional<std::string> read(const std::string& key);

// Changes the addresses that the settings name, before they are asked.
inline std::function<std::string(const std::string&)> transform;

// An asset of the release, as it is offered now. It isn't kept.
Task<std::optional<std::string>> look(std::string key);
// The bytes that are not on the device yet. None when one of them isn't offered, or nobody answers.
Task<std::optional<std::int64_t>> missing(List<std::string> keys);

struct Download {
  bool over = false, failed = false;
  int files = 1, here = 0;
  Ptr<WebRequest> request;  // the file that comes now

  float percent() const;  // 0 to 1; it moves with every byte
  void stop();            // Then it has failed.
};
// All of them count from the moment when the last one has come, as it was offered; until then those before stay. What
// came of a broken attempt isn't asked for again.
std::shared_ptr<Download> bring(const List<std::string>& keys);

}  // namespace Content
