#include "liveops/UI_CadeauNotifier.h"

FIELDS(UI_CadeauNotifier, badgeCount, badgeHolder, openDetails)

void UI_CadeauNotifier::onCreated() {
  QMonoSingleton::onCreated();
  object().active(false);
}

void UI_CadeauNotifier::ShowCadeauNotif() {
  if (auto badge = Instance(); badge && !badge->object().active()) badge->opened = true;
}
