#include "workshop/Comp_handPointer.h"

#include "core/DiveZiz_Log.h"
#include "engine/object/Object.h"

FIELDS(Comp_handPointer)

void Comp_handPointer::onPointerDown(const Touch&) { DiveZiz::Log("{0} Was Clicked.", object().name); }
