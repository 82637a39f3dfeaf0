// Puts the children of its object one after the other: a Column from top to bottom, a Row from left to right.
#pragma once

#include "engine/object/Layout.h"

class Stack : public Layout {
 public:
  DESCRIBED(Stack, Layout)

  float spacing = 0;
  std::array<float, 4> padding{};  // Left, bottom, right, top.
  Vec2 align = {0.5f, 0.5f};  // Where they stand in the room that is left, from 0 (left, bottom) to 1 (right, top).
  // Children share the whole width, or height, whatever their own size.
  bool fillWidth = false, fillHeight = false;

  Vec2 wantedSize() const override;

 protected:
  Stack(float Vec2::*along, float Vec2::*across) : along(along), across(across) {}
  void arrange() override;

 private:
  float Vec2::*along, Vec2::*across;
};

class Column final : public Stack {
 public:
  DESCRIBED(Column, Stack)
  Column() : Stack(&Vec2::y, &Vec2::x) {}
};

class Row final : public Stack {
 public:
  DESCRIBED(Row, Stack)
  Row() : Stack(&Vec2::x, &Vec2::y) {}
};
