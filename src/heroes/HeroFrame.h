// What all screens that show a hero share: his name, what keeps him from playing, his figure in its frame.
#pragma once

#include "engine/draw/Picture.h"
#include "engine/object/Object.h"
#include "engine/object/Template.h"

struct Data_Heros;

namespace HeroFrame {

// In the player's language.
std::string name(const Data_Heros& hero);
// What keeps him from fighting and learning, or only from standing up; nothing for a hero who is ready.
std::string notice(const Data_Heros& hero);

// One of his pictures; but who isn't awake yet walks in his sleep, with shut eyes.
Picture walking(const Data_Heros& hero, const Picture& awake);
// One line on who he is; or when a wounded one will be well again.
std::string who(const Data_Heros& hero);

// "slot" or "mark" in a colour of gems (QData_Enum::GemColor); golden slots and no mark for what has none.
Picture gemPicture(const std::string& kind, int gemColor);

// Puts the hero's figure into its frame, in place of who was there: he leaves, the new one comes in. None without one.
Ref<Object> InstantiateHeros(const Data_Heros& hero, Object& holder, Vec3& scale);
// The film that shows what he can do; where there is none, his page in the encyclopaedia.
void seePower(const Ptr<Data_Heros>& hero, const std::string& film);
// The hero cheers.
void levelUp(const Ref<Object>& figure);

}  // namespace HeroFrame
