// For those who make movements: one fighter does one thing, before others who stand there.
//
//   tools/render fights/skill-4 ember.png --strip 24     a hero's skill, with whoever has it
//   tools/render fights/row-1 row.png --strip 36         the attacks in a row of hero 1
//   tools/render fights/round-0 round.png --strip 60     his Round
//   tools/render fights/foe-5 moth.png --strip 24        foe 5 near; foe-5-1 far, foe-5-2 its first trick...
//   tools/render fights/hurt-0-1 hurt.png --strip 12     hero 0, hurt by fire (QData_Enum::Elemental)
//   tools/render fights/wake-5 wake.png --strip 30       foe 5 wakes up
//   tools/render fights/hero-0-2 up.png --strip 24       hero 0 cheers (0), nods off (1), wakes up (2), guards (3)
//   tools/render fights/treat-4 tea.png --after 0.2      hero 0 eats glyph 4
#pragma once

#include "engine/Standard.h"

namespace FightPreview {

// Sets the fight up and begins. Throws where there is no such thing.
bool show(const std::string& what);

}  // namespace FightPreview
