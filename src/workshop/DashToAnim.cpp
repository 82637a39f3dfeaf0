#include "workshop/DashToAnim.h"

#include "engine/anim/Tween.h"
#include "engine/object/Call.h"

FIELDS(DashToAnim, offset, dashAnim, goPositions, speedDash)
ACTIONS(DashToAnim, Dash, DashTest)

void DashToAnim::onStart() {
  animator = object().get<Animator>();
  startPos = object().worldPosition();
}

std::pair<int, std::string> DashToAnim::read(const std::string& event) {
  auto blank = event.find(' ');
  std::pair<int, std::string> parts{std::atoi(event.c_str()), blank == event.npos ? "" : event.substr(blank + 1)};
  logInfo("Event position " + std::to_string(parts.first));
  logInfo("Event Animation " + parts.second);
  return parts;
}

void DashToAnim::DashTest(std::string event) {
  auto [place, state] = read(event);
  if (animator) animator->play(dashAnim);
  if (place == 3)
    currentDest = startPos;
  else if (goPositions.has(place) && goPositions[place])
    currentDest = goPositions[place]->worldPosition();
  moveToPoint(object(), currentDest + offset, speedDash).then([this, state = state] {
    if (animator) animator->play(state);
  });
}
