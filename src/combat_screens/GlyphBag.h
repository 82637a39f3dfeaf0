// Breakfast for the next fight. It stands in two lists, one for the fight and one for the save (GameManager's
// listGlypheEquiper and listIdGlypheEquiper): they are changed here, and always together. There is one glyph of a kind.
#pragma once

#include <limits>

#include "core/QData_Enum_Puzzle.h"
#include "engine/task/Task.h"
#include "engine/type/List.h"
#include "engine/type/Ptr.h"

struct Data_Glyphe;

namespace GlyphBag {

bool holds(int glyphId);
// The one of this kind that is packed; none.
Ptr<Data_Glyphe> ofKind(QData_Enum::GlypheType kind);
List<Ptr<Data_Glyphe>> all();

constexpr int behindAll = std::numeric_limits<int>::max();
void add(const Ptr<Data_Glyphe>& glyph, int place = behindAll);
void replace(int glyphId, const Ptr<Data_Glyphe>& by);
void remove(int glyphId);
// Keeps what may be in it: as many as there are places, the last one of each kind, none that lacks stars, and no more
// than the purse pays. Nothing after a free breakfast: nobody has said that he would pay for it.
void regulate(int places);

// Pays for it and goes into the fight with it. Holds its turn at paying until the game is on its way.
Task<> payAndFight(int price, int heroID, int ScenarioID, int oldScenarioID, int continentID);

// On the map: whose fight never began, since his phone died in the story before it or it couldn't be set up, gets back
// the bolt and the breakfast that he paid for it.
void giveBack();
// The fight stands: what he paid is used, also if he ends the game now.
void use();

// Whether breakfast for the next fight is free, by an advert or a bolt. The save remembers it: it was paid for.
void makeFree(bool free);
void recallFree();

}  // namespace GlyphBag
