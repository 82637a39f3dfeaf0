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
  // Some phones lose all that was on the graphics side while they showed something else. It comes back from the files.
  void renew();

  // Goes through all that could be seen at a point of the screen, from front to back, until `visit` gives true. It
  // hears through which camera, if any, and where the point lies in the thing's world.
  void lookAt(Vec2 pixel, const std::function<bool(Drawable&, Camera*, Vec2 place)>& visit);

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

  void gatherAll();
  int layerOf(const std::string& name) const;
  // One bit for each layer.
  std::uint64_t layersOf(const Camera& camera) const;
  bool isSeen(const Entry& entry, std::uint64_t layers) const;
  bool isClipped(const Entry& entry, Vec2 place) const;
  void gather(Object& object, int group);
  void add(Camera& camera);
  Entry entryOf(Drawable& what, int group);
  bool isBehind(const Entry& a, const Entry& b) const;
  void draw(const Camera& camera);
  void draw(const Entry& entry);
  void clipTo(int group);
  void openClips(int group);
  int clipAround(int group) const;

  Painter painter;
  std::vector<Entry> entries, groups;
  std::vector<Camera*> cameras;
  int places = 0, clipped = -1;
};

Renderer& theRenderer();
