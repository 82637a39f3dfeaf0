// Draws the phone's short messages. No window of the game's: it takes no touches, and the back key passes it by.
#include "core/Features.h"
#include "engine/draw/Label.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/ui/Parts.h"
#include "platform/Toast.h"

namespace {

Task<> showToast(std::string text) {
  constexpr float shortLength = 2;
  Ref<Object> shown = Template("shell/toast").copy(theWorld().lasting());
  setText(Ref<Label>(shown->inChildren<Label>()), text);
  co_await realSeconds(shortLength);
  if (shown) shown->destroy();
}

AT_START = Features::service([] { Toast::setShower([](const std::string& text) { showToast(text); }); });

}  // namespace
