#include "worldmap/QComp_Continent.h"

#include "shell/SoundManager.h"
#include "worldmap/Comp_Etape.h"

FIELDS(QComp_Continent, bound, btnEtapes, places)

void QComp_Continent::ShowOnly(Box view) {
  if (!places) return;
  Vec2 more{0, view.size().y / 2};
  Box near = {view.min - more, view.max + more};
  Comp_AudioFade* here = nullptr;
  for (Object* place : places->children()) {
    Box box = place->worldBox();
    place->active(box.overlaps(view));
    keepInMemory(*place, box.overlaps(near));
    if (auto* air = place->get<Comp_AudioFade>(); air && box.contains(view.centre())) here = air;
  }
  listenTo(here);
}

// The ground fills the memory: a sheet for each place. What comes into view next is read ahead.
void QComp_Continent::keepInMemory(Object& place, bool on) {
  if (on ? !kept.insert(&place).second : !kept.erase(&place)) return;
  constexpr float sheet = 5;  // Wide enough to be one.
  place.eachInChildren<SpriteRenderer>([on](SpriteRenderer& one) {
    if (on)
      one.preload();
    else if (one.bounds().size().x > sheet)
      one.picture.rest();
  });
}

// Two places may be in sight, and one is heard.
void QComp_Continent::listenTo(Comp_AudioFade* air) {
  if (!air || air == heard.get()) return;
  for (Object* place : places->children())
    if (auto* other = place->get<Comp_AudioFade>()) other->enabled(false);
  heard = air;
  air->enabled(true);
}
