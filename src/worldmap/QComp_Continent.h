// A land on the world map: how far the camera goes, its stages, and its places, which are there only while the camera
// sees them. The map's window fills and reads it.
#pragma once

#include <set>

#include "engine/draw/SpriteRenderer.h"

class Comp_AudioFade;
class Comp_Etape;

class QComp_Continent final : public Component {
 public:
  DESCRIBED(QComp_Continent, Component)

  Ref<SpriteRenderer> bound;
  List<Ref<Comp_Etape>> btnEtapes;
  Ref<Object> places;  // Each of its children has a size: what lies in it is part of that place.

  void ShowOnly(Box view);

 private:
  void keepInMemory(Object& place, bool on);
  void listenTo(Comp_AudioFade* air);

  std::set<Object*> kept;     // Places whose pictures are in memory.
  Ref<Comp_AudioFade> heard;  // Of the place in the middle.
};
