// Foes as strong as the hero; healing; where fighters stand on the screen; pictures of a region.
#pragma once

#include "engine/Geometry.h"
#include "engine/draw/Picture.h"
#include "engine/task/Task.h"
#include "engine/type/Ptr.h"
#include "engine/type/Ref.h"

class Camera;
struct Data_RegionCombat;
struct Data_Warrior;

namespace QCombat_Manager {

// Once for each enemy: twice would count twice.
void ChangeWarriorLevel(Data_Warrior& enemy, const Ptr<Data_RegionCombat>& region, bool keepLevel, bool heal);
// The older way, to compare with: by the hero's level alone, all stats grow in the same way.
Task<> ANCIENChangeWarriorLevel(Ptr<Data_Warrior> ennemi, bool blockWarriorLevel);
// Heals the present hero, on the map too. In a fight it goes on then.
void HealPerso(bool resurrect);

// For lessons: a box in the world, and the camera that shows it; none when there is nobody.
std::pair<Box, Ref<Camera>> GetHeroShape();
std::pair<Box, Ref<Camera>> GetWarriorShape(int positionIndex);

// One of the region's, for the windows at the end.
Task<Picture> SelectRandomIllustration();

}  // namespace QCombat_Manager
