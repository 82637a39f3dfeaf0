// Draws the world: each camera what it sees, then the groups that lie on the screen itself.
#pragma once

#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"

class Renderer {
 public:
  // From back to front. Layers that are not listed lie with the nameless one.
  std::vector<std::string> layers = {"Back", "", "Front", "HUD"};
  // Shows where no camera draws.
  Color background = {0, 0, 0};

  // Draws one frame. Show it with Screen::present().
  void draw();

 private:
  // A drawable with its place in the order. A group has one too, and what lies inside leads to it.
  struct Entry {
    Drawable* what;
    int layer, order, place;
    int group, depth;  // The group around it, or -1, and how many there are.
    int clip;          // The innermost group around it that clips, or -1; of a group, itself included.
    bool onScreen;
    Color tint;  // Of a group with all those around it.
  };

  int layerOf(const std::string& name) const;
  void gather(Object& object, int group);
  void add(const Camera& camera);
  Entry entryOf(Drawable& what, int group);
  bool isBehind(const Entry& a, const Entry& b) const;
  void draw(const Camera& camera);
  void draw(const Entry& entry);
  void clipTo(int group);
  void openClips(int group);
  int clipAround(int group) const;

  Painter painter;
  std::vector<Entry> entries, groups;
  std::vector<const Camera*> cameras;
  int places = 0, clipped = -1;
};

Renderer& theRenderer();
