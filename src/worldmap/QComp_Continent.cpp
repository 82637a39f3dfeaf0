#include "worldmap/QComp_Continent.h"

#include "worldmap/Comp_Etape.h"

FIELDS(QComp_Continent, bound, btnEtapes, places)

void QComp_Continent::ShowOnly(Box view) const {
  if (!places) return;
  for (Object* place : places->children()) place->active(place->worldBox().overlaps(view));
}
