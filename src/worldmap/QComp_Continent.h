// A continent on the world map: how far the camera goes, and its stage markers. The map's window fills and reads it.
#pragma once

#include "engine/draw/SpriteRenderer.h"

class QComp_Continent final : public Component {
 public:
  DESCRIBED(QComp_Continent, Component)

  Ref<SpriteRenderer> bound;
  List<Ref<Component>> btnEtapes;
};
