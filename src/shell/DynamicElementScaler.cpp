#include "shell/DynamicElementScaler.h"

FIELDS(DynamicElementScaler, childElements, maxElementSize, minElementSize)

void DynamicElementScaler::onFrame() {
  auto isShown = [](auto& element) { return element && element->active(); };
  auto& all = childElements.items();
  auto shown = static_cast<float>(std::count_if(all.begin(), all.end(), isShown));
  float size = std::clamp(maxElementSize - 20 * shown, minElementSize, maxElementSize);
  for (auto& element : childElements)
    if (isShown(element)) element->size({size, size});
}
