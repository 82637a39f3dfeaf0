#include "shell/QCore_SingleItemScrollerWidget.h"

#include "engine/anim/Tween.h"
#include "engine/draw/Screen.h"

FIELDS(QCore_SingleItemScrollerWidget, _scrollOrientation, _swapDuration, _loop, _swapEasingType,
       OnNavigationNextChanged, OnNavigationPreviousChanged, OnSelectionChanged)
ACTIONS(QCore_SingleItemScrollerWidget, NextItem, PreviousItem)

void QCore_SingleItemScrollerWidget::onFrame() {
  std::vector<std::pair<Object*, bool>> now;
  for (Object* child : object().children()) now.emplace_back(child, child->activeInTree());
  if (now != std::exchange(_activationState, now)) Refresh();
}

// From one page to the next, in its own units: the whole screen, so that neighbours never show.
Vec2 QCore_SingleItemScrollerWidget::pageWay() const {
  Vec2 screen = Screen::size();
  const Matrix& world = object().matrix();
  if (_scrollOrientation == Orientation::Horizontal) return {screen.x / Vec2{world.a, world.b}.length(), 0};
  return {0, screen.y / Vec2{world.c, world.d}.length()};
}

void QCore_SingleItemScrollerWidget::Refresh() {
  _childrenTransforms.clear();
  for (Object* child : object().children())
    if (child->activeInTree()) _childrenTransforms.push_back(child);
  if (_childrenTransforms.empty()) return;
  Vec2 way = pageWay();
  for (std::size_t i = 0; i < _childrenTransforms.size(); ++i) {
    Vec3 place = _childrenTransforms[i]->position();
    (_scrollOrientation == Orientation::Horizontal ? place.x : place.y) = (way.x + way.y) * static_cast<float>(i);
    _childrenTransforms[i]->position(place);
  }
  int last = static_cast<int>(_childrenTransforms.size()) - 1;
  _currentSelectedItemIndex = std::clamp(_currentSelectedItemIndex, 0, last);
  cancelTweens(object());
  _isSwapping = false;
  JumpToItem(_currentSelectedItemIndex, true);
}

bool QCore_SingleItemScrollerWidget::JumpToItem(int index, bool snapToPosition) {
  int count = static_cast<int>(_childrenTransforms.size());
  if (count == 0 || _isSwapping) return false;
  if (index < 0 || index >= count) {
    if (!_loop) return false;
    index = index < 0 ? count - 1 : 0;
  }
  if (!_childrenTransforms[index]) return false;
  Vec2 offset = _childrenTransforms[index]->position();
  (_scrollOrientation == Orientation::Horizontal ? offset.y : offset.x) = 0;
  std::vector<Vec3> starts;
  for (auto& item : _childrenTransforms) starts.push_back(item ? item->position() : Vec3());
  auto slide = [this, starts, offset](float share) {
    for (std::size_t i = 0; i < starts.size() && i < _childrenTransforms.size(); ++i)
      if (_childrenTransforms[i]) _childrenTransforms[i]->position(starts[i] - Vec3(offset * share));
  };
  if (snapToPosition) {
    slide(1);
  } else {
    _isSwapping = true;
    tween(*this, 0, 1, _swapDuration, slide).ease(_swapEasingType).realTime().then([this] { _isSwapping = false; });
  }
  _currentSelectedItemIndex = index;
  callAll(OnNavigationPreviousChanged, _loop || index > 0);
  callAll(OnNavigationNextChanged, _loop || index < count - 1);
  callAll(OnSelectionChanged, index);
  selected(index);
  return true;
}
