// What glyphs do to the fighters.
#pragma once

#include "engine/type/Ptr.h"

struct Data_Glyphe;
struct Data_Skill;

namespace QCombat_Manager {

// No fighter stands in front of the board yet, so there is nobody to feed or to hold up.
inline void Glyph_SoigneHeros(int) {}
inline void Glyph_AjoutAptitudeHeros(int) {}
inline void Glyph_AjoutHitCancelHeros(int) {}
inline void Glyph_LaunchSkill(const Ptr<Data_Skill>&) {}
inline void ShowGlyphOnHero(const Data_Glyphe&) {}

}  // namespace QCombat_Manager
