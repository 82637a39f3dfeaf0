#include "engine/file/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <mutex>

#include "engine/Log.h"

namespace fs = std::filesystem;

namespace {

// A disk that stays full is told once a minute, however often the game tries.
bool report(const std::string& what, const std::string& path, const std::string& why) {
  using Clock = std::chrono::steady_clock;
  static std::mutex mutex;
  static auto& told = *new std::map<std::string, Clock::time_point>;
  std::string line = "can't " + what + " " + path + ": " + why;
  auto now = Clock::now();
  std::lock_guard lock(mutex);
  std::erase_if(told, [now](auto& one) { return now - one.second > std::chrono::minutes(1); });
  if (told.emplace(line, now).second) logError(line);
  return false;
}

// An open file or folder, closed at the end of its scope.
struct Handle {
  int number;

  ~Handle() {
    if (number >= 0) ::close(number);
  }
  bool write(std::string_view content) const {
    while (!content.empty()) {
      auto count = ::write(number, content.data(), content.size());
      if (count < 0 && errno == EINTR) continue;
      if (count < 0) return false;
      content.remove_prefix(count);
    }
    return true;
  }
};

// Where a file's next content is written before it takes the file's place. Each thread has a name of its own, so two
// writers never mix their texts; one that was killed leaves a draft that the next write in this folder replaces.
std::string draftOf(const std::string& path) {
  static std::atomic<int> threads = 0;
  thread_local int thread = threads++;
  return Files::folderOf(path) + "/.draft" + std::to_string(thread);
}

// Makes a rename last: the folder's own entries reach the disk.
void flushFolder(const std::string& folder) {
  Handle handle{::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)};
  if (handle.number >= 0) ::fsync(handle.number);
}

// Runs an operation of the file system and logs what it says.
template <class Action>
bool tried(const char* what, const std::string& path, Action action) {
  std::error_code error;
  action(error);
  return error ? report(what, path, error.message()) : true;
}

}  // namespace

std::optional<std::string> Files::read(const std::string& path) {
  std::error_code error;
  if (!fs::is_regular_file(path, error)) {
    if (error && error != std::errc::no_such_file_or_directory) report("read", path, error.message());
    return std::nullopt;
  }
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  std::string content(file ? static_cast<std::size_t>(file.tellg()) : 0, '\0');
  file.seekg(0).read(content.data(), content.size());
  if (file) return content;
  report("read", path, "it can't be opened or ends too early");
  return std::nullopt;
}

bool Files::write(const std::string& path, std::string_view content) {
  if (!makeFolder(folderOf(path))) return false;
  std::string draft = draftOf(path);
  bool written;
  {
    Handle file{::open(draft.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600)};
    written = file.number >= 0 && file.write(content) && ::fsync(file.number) == 0;
  }
  if (!written || ::rename(draft.c_str(), path.c_str()) != 0) {
    report("write", path, std::strerror(errno));
    ::unlink(draft.c_str());
    return false;
  }
  flushFolder(folderOf(path));
  return true;
}

bool Files::exists(const std::string& path) {
  std::error_code error;
  return fs::exists(path, error) || (error && error != std::errc::no_such_file_or_directory);
}

std::vector<std::string> Files::list(const std::string& folder, bool* complete) {
  std::vector<std::string> names;
  std::error_code error;
  for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
    std::string name = entry->path().filename();
    if (name[0] != '.' && entry->is_regular_file(error)) names.push_back(name);
  }
  bool whole = !error || error == std::errc::no_such_file_or_directory;
  if (!whole) report("list", folder, error.message());
  if (complete) *complete = whole;
  std::sort(names.begin(), names.end());
  return names;
}

bool Files::makeFolder(const std::string& path) {
  return tried("make the folder", path, [&](std::error_code& error) { fs::create_directories(path, error); });
}

bool Files::canChange(const std::string& folder) {
  return ::faccessat(AT_FDCWD, folder.c_str(), W_OK | X_OK, AT_EACCESS) == 0;
}

bool Files::remove(const std::string& path) {
  return tried("remove", path, [&](std::error_code& error) { fs::remove_all(path, error); });
}

bool Files::copy(const std::string& from, const std::string& to) {
  auto content = read(from);
  return content ? write(to, *content) : report("copy", from, "it can't be read");
}

bool Files::move(const std::string& from, const std::string& to) {
  if (!makeFolder(folderOf(to))) return false;
  return tried("move", from, [&](std::error_code& error) { fs::rename(from, to, error); });
}

bool Files::setAside(const std::string& path) {
  std::string place = folderOf(path) + "/damaged/" + nameOf(path), free = place;
  for (int i = 2; exists(free); ++i) free = place + "." + std::to_string(i);
  return move(path, free);
}

std::string Files::nameOf(const std::string& path) { return path.substr(path.rfind('/') + 1); }
std::string Files::folderOf(const std::string& path) {
  auto slash = path.rfind('/');
  return slash == std::string::npos ? "." : path.substr(0, slash);
}
