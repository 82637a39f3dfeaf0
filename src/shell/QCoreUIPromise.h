// A window to be opened later, at a calm moment: see QCore_UIManager::RegisterWinForAutoShowSequence.
#pragma once

#include "engine/type/Value.h"
#include "shell/ScreenType.h"

struct QCoreUIPromise {
  ScreenType UiType;
  Args Parameters;
  ScreenTypes HudExceptions;
  std::function<bool()> stillWanted;  // Asked when its turn has come, where much may happen until then.

  QCoreUIPromise() = default;
  QCoreUIPromise(ScreenType winType, Args parameters, ScreenTypes exceptions)
      : UiType(std::move(winType)), Parameters(std::move(parameters)), HudExceptions(std::move(exceptions)) {}
  QCoreUIPromise(const Component* winObject, Args parameters, ScreenTypes exceptions)
      : QCoreUIPromise(winObject ? ScreenType(winObject->type()) : ScreenType(), std::move(parameters),
                       std::move(exceptions)) {}
};
