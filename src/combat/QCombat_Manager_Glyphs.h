// What breakfast does to the fighters.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/Ptr.h"

struct Data_Glyphe;
struct Data_Skill;

namespace QCombat_Manager {

void Glyph_SoigneHeros(int amount, bool resurrect = false);
void Glyph_AjoutAptitudeHeros(int idAptitude);
void Glyph_AjoutHitCancelHeros(int count);
// On every enemy, as if the hero had cast it.
void Glyph_LaunchSkill(const Ptr<Data_Skill>& skill);
Task<> Glyph_LaunchSkill(int idSkill);
void ShowGlyphOnHero(const Data_Glyphe& glyph);

}  // namespace QCombat_Manager
