#include "core/records/QData_Skill.h"

#include "engine/type/Plane.h"

FIELDS(QData_Skill, skillHeal, animationState, animationStateLv, intensity, isSkillMagic, reach, statsOwner,
       elementalOwner, statsCost, skillParade, hitCancelPerLv, skillDeplacement, skillInvocation, skillTeleportation,
       skillTeleportationDefautTarget, ordreDeplacement, ordreInvocation, etatIA, avecHitLimite, hitLimite,
       hitLimitePerLv)
