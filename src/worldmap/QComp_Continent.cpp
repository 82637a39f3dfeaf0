#include "worldmap/QComp_Continent.h"

#include "shell/SoundManager.h"
#include "worldmap/Comp_Etape.h"

FIELDS(QComp_Continent, bound, btnEtapes, places)

void QComp_Continent::ShowOnly(Box view) {
  if (!places) return;
  // Those that come into sight next are there already: their ground is read beside the frames.
  Vec2 ahead{0, view.height() / 3};
  Box near{view.min - ahead, view.max + ahead};
  Comp_AudioFade* here = nullptr;
  for (Object* place : places->children()) {
    Box box = place->worldBox();
    place->active(box.overlaps(near));
    if (auto* air = place->get<Comp_AudioFade>(); air && box.contains(view.centre())) here = air;
  }
  listenTo(here);
}

// Two places may be in sight, and one is heard.
void QComp_Continent::listenTo(Comp_AudioFade* air) {
  if (!air || air == heard.get()) return;
  for (Object* place : places->children())
    if (auto* other = place->get<Comp_AudioFade>()) other->enabled(false);
  heard = air;
  air->enabled(true);
}
