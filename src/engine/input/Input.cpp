#include "engine/input/Input.h"

#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/input/DoubleTap.h"
#include "engine/input/Touchable.h"

namespace {

constexpr double holdTime = 0.5;

// A finger is never quite still: it drags once it is this far from where it came down.
float slack() { return Screen::size().x / 60; }

Touch cancelled(Touch touch) {
  touch.phase = TouchPhase::Cancelled;
  return touch;
}

// Runs a hook of a component; an error in it ends it alone.
template <class T, class Hook>
void tell(T& part, const char* what, Hook hook) {
  try {
    hook(part);
  } catch (...) {
    logCaught((part.title() + ", " + what).c_str());
  }
}

void tellAll(Object& object, const char* what, void (Component::*hook)(const Touch&), const Touch& touch) {
  std::vector<Ref<Component>> parts;
  for (auto& part : object.components()) parts.push_back(part.get());
  for (auto& part : parts)
    if (part) tell(*part, what, [&](Component& one) { (one.*hook)(touch); });
}

// The first control, from this one outwards, that says yes.
template <class Test>
Touchable* around(Touchable& inner, Test test) {
  for (Object* object = &inner.object(); object; object = object->parent())
    for (auto& part : object->components())
      if (auto* one = dynamic_cast<Touchable*>(part.get()); one && one->live() && test(*one)) return one;
  return nullptr;
}

}  // namespace

Input& theInput() {
  static Input& input = *new Input;
  return input;
}

void Input::press(Vec2 point, int finger) { told.push_back({Told::Press, finger, point}); }
void Input::move(Vec2 point, int finger) { told.push_back({Told::Move, finger, point}); }
void Input::release(int finger) { told.push_back({Told::Release, finger, {}}); }
void Input::cancel(int finger) { told.push_back({Told::Cancel, finger, {}}); }
void Input::press(Key key) { toldKeys.push_back(key); }
void Input::type(std::string text) { toldText += text; }
void Input::turnWheel(float by) { toldLines += by; }

void Input::select(Touchable* control) { chosen = control; }
void Input::clear() {
  *this = Input();
  DoubleTap::forget();
}

void Input::step() {
  takeIn();
  DoubleTap::look();
  for (Touch touch : all) {
    if (touch.phase == TouchPhase::Began) begin(touch);
    auto hold = std::find_if(holds.begin(), holds.end(), [&](Hold& one) { return one.finger == touch.finger; });
    if (hold == holds.end()) continue;
    touch.place = hold->through ? hold->through->toWorld(touch.point) : touch.point;
    if (touch.phase != TouchPhase::Cancelled) follow(*hold, touch);
    if (touch.phase < TouchPhase::Ended) continue;
    letGo(*hold, touch);
    std::erase_if(holds, [&](Hold& one) { return one.finger == touch.finger; });
  }
  if (chosen && (!keys.empty() || !text.empty()))
    tell(*chosen, "typing", [&](Touchable& one) { one.onType(text, keys); });
  if (lines != 0) roll();
}

void Input::takeIn() {
  std::erase_if(all, [](const Touch& one) { return one.phase >= TouchPhase::Ended; });
  for (Touch& one : all) one.phase = TouchPhase::Stationary, one.movement = {};
  // Whoever looks once a frame must see each finger come and go: what would hide that waits for the next frame.
  std::vector<int> late;
  std::erase_if(told, [&](const Told& one) {
    bool taken = std::find(late.begin(), late.end(), one.finger) == late.end() && apply(one);
    if (!taken) late.push_back(one.finger);
    return taken;
  });
  if (!all.empty()) place = all[0].point;

  std::swap(keys, toldKeys), toldKeys.clear();
  std::swap(text, toldText), toldText.clear();
  lines = std::exchange(toldLines, 0.f);
}

// False when it has to wait for the next frame.
bool Input::apply(const Told& told) {
  auto touch = std::find_if(all.begin(), all.end(), [&](const Touch& one) { return one.finger == told.finger; });
  if (touch == all.end()) {
    if (told.what == Told::Press) all.push_back({told.finger, TouchPhase::Began, told.point, {}});
    if (told.what == Told::Move && told.finger == 0) place = told.point;
    return true;
  }
  if (touch->phase == TouchPhase::Began || touch->phase >= TouchPhase::Ended) return false;
  if (told.what == Told::Move) {
    touch->movement += told.point - touch->point;
    touch->point = told.point;
    touch->phase = TouchPhase::Moved;
  } else if (told.what != Told::Press) {
    touch->phase = told.what == Told::Release ? TouchPhase::Ended : TouchPhase::Cancelled;
  }
  return true;
}

void Input::begin(Touch touch) {
  Camera* through = nullptr;
  Touchable* target = Touchable::at(touch.point, &through);
  if (target)
    if (auto* taker = around(*target, [](Touchable& one) { return one.takesPress(); })) target = taker;
  chosen = through ? nullptr : target;
  // One finger at a time.
  if (!target) return;
  // But a thumb may rest where the phone is held, on this control or on the list around it: it gives way.
  for (Hold& one : holds)
    if (one.target && !one.drags && theClock().realNow() - one.since >= holdTime &&
        target->object().isBelow(one.target->object()))
      letGo(one, {one.finger, TouchPhase::Cancelled, one.start, {}});
  bool unseen = DoubleTap::takes(touch.point, target->object(), through);
  if (target->down) return;
  holds.push_back({touch.finger, target, through, touch.point, theClock().realNow(), unseen});
  if (unseen) return;
  target->down = true;
  touch.place = through ? through->toWorld(touch.point) : touch.point;
  tellAll(target->object(), "pointer down", &Component::onPointerDown, touch);
}

void Input::follow(Hold& hold, const Touch& touch) {
  Touchable* target = hold.target.get();
  if (!target) return;
  if (!target->live()) return letGo(hold, cancelled(touch));
  if (!hold.drags) {
    bool inside = !hold.unseen && target->distance(touch.place).has_value();
    if (!hold.unseen && std::exchange(target->down, inside) && !inside)
      tellAll(target->object(), "pointer exit", &Component::onPointerExit, touch);
    if ((touch.point - hold.start).length() > slack())
      startDrag(hold, touch);
    else if (inside && !hold.done && theClock().realNow() - hold.since >= holdTime)
      tell(*target, "hold", [&](Touchable& one) { hold.done = one.onHold(); });
  }
  if (hold.drags && hold.target) tell(*hold.target, "drag", [&](Touchable& one) { one.onDrag(touch); });
}

// Looks for someone who wants a finger that moves like this, from what it came down on outwards.
void Input::startDrag(Hold& hold, const Touch& touch) {
  Touchable* target = hold.target.get();
  if (!target) return;
  Vec2 way = touch.point - hold.start;
  Touchable* taker = around(*target, [&](Touchable& one) { return one.takesDrag(way); });
  bool begins = taker != target || hold.unseen;
  if (!taker || (begins && taker->down)) return;
  if (begins) {
    letGo(hold, cancelled(touch));
    hold.target = taker;
    taker->down = true;
    tellAll(taker->object(), "pointer down", &Component::onPointerDown, touch);
  }
  hold.drags = true;
}

void Input::letGo(Hold& hold, const Touch& touch) {
  Ref<Touchable> target = std::exchange(hold.target, nullptr);
  if (!target || (hold.unseen && !hold.drags)) return;  // Nobody heard of this finger.
  // Who still swaps gems when a window rises means none of its buttons.
  bool swipes = (touch.point - hold.start).length() > 4 * slack();
  bool clicks =
      std::exchange(target->down, false) && touch.phase == TouchPhase::Ended && !swipes && !hold.drags && !hold.done;
  tellAll(target->object(), "pointer up", &Component::onPointerUp, touch);
  if (clicks && target && target->live()) tell(*target, "click", [](Touchable& one) { one.onTap(); });
}

void Input::roll() {
  if (Touchable* over = Touchable::at(place)) around(*over, [&](Touchable& one) { return one.onWheel(lines); });
}
