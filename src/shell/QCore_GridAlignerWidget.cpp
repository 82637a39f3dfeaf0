#include "shell/QCore_GridAlignerWidget.h"

#include "engine/Numbers.h"

FIELDS(QCore_GridAlignerWidget, _rectTransform, _gridSpacing, _adjustHeigth, _centerGrid, _borders)

void QCore_GridAlignerWidget::onCreated() {
  if (!_rectTransform) _rectTransform = object();
}

void QCore_GridAlignerWidget::onFrame() {
  if (changed()) Refresh();
}

bool QCore_GridAlignerWidget::changed() {
  if (!_rectTransform) return false;
  auto differs = [](Vec2& last, Vec2 now) {
    Vec2 way = now - std::exchange(last, now);
    return way.x * way.x + way.y * way.y >= 1e-10f;
  };
  Box box = _rectTransform->box();
  bool any = differs(_lastCorner, _rectTransform->matrix().point({box.min.x, box.max.y}));
  any |= differs(_lastDimensions, box.size());
  any |= differs(_lastSpacing, _gridSpacing);
  std::vector<std::pair<Object*, bool>> now;
  for (Object* child : object().children()) now.emplace_back(child, child->activeInTree());
  return now != std::exchange(_activationState, now) || any;
}

void QCore_GridAlignerWidget::Refresh() {
  std::vector<Object*> children;
  for (Object* child : object().children())
    if (child->activeInTree()) children.push_back(child);
  if (children.empty() || !_rectTransform) return;
  Cells cells = makeCells(children);
  Vec2 place;
  for (Object* child : children)
    if (child->size() != Vec2() && AllocateCells(child->size(), cells, place)) child->position(place);
  if (_adjustHeigth) adjustHeight(children);
}

// As many columns as smallest children fit side by side: with large margins the last ones lie outside. The borders can
// make up for it.
QCore_GridAlignerWidget::Cells QCore_GridAlignerWidget::makeCells(const std::vector<Object*>& children) const {
  constexpr float largest = std::numeric_limits<float>::max();
  Vec2 least{largest, largest};
  for (Object* child : children)
    if (Vec2 size = child->size(); size != Vec2()) least = {std::min(least.x, size.x), std::min(least.y, size.y)};
  Vec2 step = least + _gridSpacing * 2;
  Box box = _rectTransform->box();
  float width = box.width() - (_borders[0] + _borders[3]);
  int columns = toInt(width / least.x);
  float left = box.min.x + _borders[0] + (_centerGrid ? std::fmod(width, least.x) / 2 : 0),
        top = box.max.y - _borders[1];
  Cells cells;
  for (int row = 0; row < static_cast<int>(children.size()); ++row)
    for (int column = 0; column < columns; ++column) {
      Vec2 corner{left + step.x * static_cast<float>(column), top - step.y * static_cast<float>(row)};
      cells[{row, column}] = {{corner.x, corner.y - step.y}, {corner.x + step.x, corner.y}};
    }
  return cells;
}

// Takes the first block that is free and large enough. Only its first row and first column are looked at.
bool QCore_GridAlignerWidget::AllocateCells(Vec2 size, Cells& cells, Vec2& relocation) const {
  if (cells.empty()) return false;
  auto count = static_cast<float>(cells.size());
  Vec2 step = cells.begin()->second.size();
  int wide = toInt(std::ceil(std::clamp(size.x / step.x, 1.f, count)));
  int high = toInt(std::ceil(std::clamp(size.y / step.y, 1.f, count)));
  for (auto& [first, box] : cells) {
    Vec2 corner{box.min.x, box.max.y}, centre = corner + Vec2{size.x, -size.y} * 0.5f;
    auto last = cells.find({first.row + high - 1, first.column + wide - 1});
    if (_centerGrid && last != cells.end()) centre = (corner + Vec2{last->second.max.x, last->second.min.y}) * 0.5f;
    Box item{centre - size * 0.5f, centre + size * 0.5f};
    auto isFree = [&](int row, int column) {
      auto cell = cells.find({first.row + row, first.column + column});
      return cell != cells.end() && cell->second.overlaps(item);
    };
    bool fits = true;
    for (int i = 0; i < wide; ++i) fits = fits && isFree(0, i);
    for (int i = 0; i < high; ++i) fits = fits && isFree(i, 0);
    if (!fits) continue;
    Cell start = first;
    for (int row = 0; row < high; ++row)
      for (int column = 0; column < wide; ++column) cells.erase({start.row + row, start.column + column});
    relocation = centre;
    return true;
  }
  return false;
}

// From the upper edge on, wherever the box has its pivot.
void QCore_GridAlignerWidget::adjustHeight(const std::vector<Object*>& children) {
  float lowest = std::numeric_limits<float>::max();
  for (Object* child : children) lowest = std::min(lowest, child->position().y - 1.2f * child->size().y);
  _rectTransform->size({_rectTransform->size().x, std::abs(lowest - _rectTransform->box().max.y)});
}
