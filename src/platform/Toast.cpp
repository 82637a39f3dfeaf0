#include "platform/Toast.h"

namespace {

void (*toastShower)(const std::string& text);

}  // namespace

void Toast::setShower(void (*shower)(const std::string& text)) { toastShower = shower; }
void Toast::show(const std::string& text) {
  if (toastShower) toastShower(text);
}
