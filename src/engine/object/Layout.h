// Keeps boxes in order: a column of rows, a box that fits its content. Derive from it and say in `arrange` what goes
// where. It runs when a size or the set of children has changed, before anybody reads a size or a place again: nobody
// has to ask for it, and it costs nothing while nothing changes.
#pragma once

#include "engine/object/Component.h"

class Layout : public Component {
 public:
  DESCRIBED(Layout, Component)

  // To be called when code has changed one of its fields.
  void refresh();
  // The room that it needs for what it holds.
  virtual Vec2 wantedSize() const { return object().size(); }

  void onCreated() override;
  void onEnabled() override { refresh(); }

 protected:
  virtual void arrange() = 0;

  // The children that take part: not those that are hidden, gone or floating, nor backdrops, which stretch both ways.
  std::vector<Object*> members() const;
  // Does nothing for a difference that nobody can see, so that layouts come to rest.
  static void resize(Object& object, Vec2 size);
  // Gives an object its box, in its parent's own space. Its scale doesn't count, so a button may shrink under a finger.
  static void place(Object& object, Box box);

 private:
  friend class Object;
  static void refreshAll(const Object& object);
  static void settleAll();

  bool waits = false;
  int round = 0, runs = 0;
};

// Keeps its object out of the layout around it: a ribbon on the edge of a panel, a badge.
class Floating final : public Component {
 public:
  DESCRIBED(Floating, Component)
};
