// How a value gets from one place to another. Scene files and animations name these.
#pragma once

#include "engine/type/Enum.h"

// InOut is what to take when nothing else is asked for: it starts and ends gently. In speeds up, Out slows down, Expo
// does so strongly. Back overshoots a little, the house's way to arrive; OutBack and InBack do it for all to see.
// Step stays where it is until the end.
ENUM(Ease, InOut, Linear, In, Out, InExpo, OutExpo, InOutExpo, Back, InBack, OutBack, OutBounce, OutElastic, Step)

// The share of the way that is done after this share of the time. 0 gives 0 and 1 gives 1, between them it may leave
// that range.
float eased(Ease ease, float share);
