#include "core/Features.h"

#include <vector>

namespace {

using Steps = std::vector<void (*)()>;

Steps& resets() {
  static Steps all;
  return all;
}
Steps& services() {
  static Steps all;
  return all;
}

}  // namespace

bool Features::reset(void (*reset)()) { return resets().push_back(reset), true; }
bool Features::service(void (*create)()) { return services().push_back(create), true; }

void Features::resetAll() {
  for (auto reset : resets()) reset();
}
void Features::startServices() {
  for (auto create : services()) create();
}
