#include "engine/draw/Drawable.h"

FIELDS(Drawable, layer, order, color)
FIELDS(DrawGroup, clips, onScreen, interactable, blocks)
