#include "engine/Where.h"

#include <execinfo.h>
#include <link.h>
#include <unistd.h>

#include <cstdio>
#include <mutex>

namespace {

constexpr int depth = 12;
thread_local void* thrownAt[depth];
thread_local int thrownDepth = 0;

std::uintptr_t programStart() {
  static const std::uintptr_t start = [] {
    std::uintptr_t start = 0;
    auto first = [](dl_phdr_info* program, std::size_t, void* to) {
      *static_cast<std::uintptr_t*>(to) = program->dlpi_addr;
      return 1;
    };
    dl_iterate_phdr(first, &start);
    return start;
  }();
  return start;
}

// The first line of ours that is not one of the checks themselves.
std::string find(const std::array<void*, depth>& frames, int count) {
  std::string command = "addr2line -i -e /proc/" + std::to_string(getpid()) + "/exe";
  for (int i = 0; i < count; ++i) {
    char address[32];
    std::snprintf(address, sizeof address, " %#lx", reinterpret_cast<std::uintptr_t>(frames[i]) - programStart() - 1);
    command += address;
  }
  std::unique_ptr<FILE, int (*)(FILE*)> lines(popen((command + " 2>/dev/null").c_str(), "r"), pclose);
  char text[4096];
  while (lines && std::fgets(text, sizeof text, lines.get())) {
    std::string_view line = text;
    line = line.substr(0, line.find_first_of(" \n"));
    auto ours = std::min(line.rfind("/src/"), line.rfind("/tests/"));
    if (ours == line.npos || line.ends_with('?') || line.find("/engine/type/") != line.npos ||
        line.find("engine/Where") != line.npos)
      continue;
    return std::string(line.substr(ours + 1));
  }
  return "";
}

}  // namespace

// The linker sends every throw of the game through here (see CMakeLists.txt).
extern "C" [[noreturn]] void __real___cxa_throw(void* error, void* type, void (*destroy)(void*));
extern "C" [[noreturn]] void __wrap___cxa_throw(void* error, void* type, void (*destroy)(void*)) {
  thrownDepth = backtrace(thrownAt, depth);
  __real___cxa_throw(error, type, destroy);
}

std::string whereThrown() {
  if (!findsWhereThrown) return "";
  std::array<void*, depth> frames{};
  std::copy_n(thrownAt, thrownDepth, frames.begin());
  // Looking it up takes a moment, and an error in a frame hook comes sixty times a second.
  // Never destroyed: what ends after main() may still throw.
  static auto& mutex = *new std::mutex;
  static auto& known = *new std::map<std::array<void*, depth>, std::string>;
  std::lock_guard lock(mutex);
  auto [place, fresh] = known.try_emplace(frames);
  if (fresh && thrownDepth) place->second = find(frames, thrownDepth);
  return place->second;
}
