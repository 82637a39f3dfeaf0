// What all screens that show a hero share: his name, what keeps him from playing, his figure in its frame.
#pragma once

#include "engine/object/Object.h"
#include "engine/object/Template.h"

struct Data_Heros;

namespace HeroFrame {

// In the player's language.
std::string name(const Data_Heros& hero);
// What keeps him from fighting and learning, or only from standing up; nothing for a hero who is ready.
std::string notice(const Data_Heros& hero);

// Puts the hero's figure into its frame, in place of who was there: he leaves, the new one comes in. None without one.
Ref<Object> place(const Data_Heros& hero, Object& holder, Vec3& scale);
// The hero cheers.
void levelUp(const Ref<Object>& figure);

}  // namespace HeroFrame
