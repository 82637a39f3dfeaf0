// Shows one child of its object at a time, and slides to the next one: pages.
#pragma once

#include "engine/Event.h"
#include "engine/anim/Ease.h"
#include "engine/object/Call.h"

ENUM(Orientation, Horizontal, Vertical)

class QCore_SingleItemScrollerWidget final : public Component {
 public:
  DESCRIBED(QCore_SingleItemScrollerWidget, Component)

  Orientation _scrollOrientation = Orientation::Horizontal;
  float _swapDuration = 0.25f;
  bool _loop = false;
  Ease _swapEasingType = Ease::OutBack;

  // Whether there is a next or previous one; which one shows. For operations that the scene file names, and for code.
  List<Call> OnNavigationNextChanged, OnNavigationPreviousChanged, OnSelectionChanged;
  Event<int> selected;

  void NextItem() { JumpToItem(_currentSelectedItemIndex + 1, false); }
  void PreviousItem() { JumpToItem(_currentSelectedItemIndex - 1, false); }
  // False while it slides, and where there is no such item.
  bool JumpToItem(int index, bool snapToPosition);
  void Refresh();

  void onFrame() override;

 private:
  Vec2 pageWay() const;

  bool _isSwapping = false;
  int _currentSelectedItemIndex = 0;
  std::vector<Ref<Object>> _childrenTransforms;            // The active ones.
  std::vector<std::pair<Object*, bool>> _activationState;  // All, and whether they were active.
};
