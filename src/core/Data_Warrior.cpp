#include "core/Data_Warrior.h"

#include "engine/type/Plane.h"
#include "heroes/Data_Skill.h"

FIELDS(Data_Warrior, ScaleVisuel)
