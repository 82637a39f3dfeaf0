#include "core/QStoryboarding_RoleTrigger.h"

#include "core/Features.h"

namespace QStoryboarding_RoleTrigger {

namespace {

// By TipePageDeclencheur. The board tells of every gem it breaks, so this has to cost nothing.
using Counts = std::array<int, 16>;
Counts _triggerCount{}, _persistentTriggerCount{};
bool _listChanged = false;

AT_START = Features::reset([] {
  _triggerCount = _persistentTriggerCount = {};
  _listChanged = false;
});

bool isEvent(TipePageDeclencheur type) {
  return type > TipePageDeclencheur::aucun && +type < static_cast<int>(_triggerCount.size());
}

}  // namespace

void TriggerEvent(TipePageDeclencheur type) {
  if (!isEvent(type)) return;
  _listChanged = true;
  ++_triggerCount[+type];
  ++_persistentTriggerCount[+type];
}

bool GetEvent(TipePageDeclencheur type) { return isEvent(type) && _triggerCount[+type] > 0; }

int ConsumeEvent(TipePageDeclencheur type, int count) {
  if (!GetEvent(type)) return 0;
  int before = _triggerCount[+type];
  _triggerCount[+type] = std::max(0, before - count);
  return before;
}

int GetCount(TipePageDeclencheur type) { return isEvent(type) ? _persistentTriggerCount[+type] : 0; }

void Clear(bool persistents) {
  if (!_listChanged) _triggerCount = {};
  if (persistents) _persistentTriggerCount = {};
  _listChanged = false;
}

}  // namespace QStoryboarding_RoleTrigger
