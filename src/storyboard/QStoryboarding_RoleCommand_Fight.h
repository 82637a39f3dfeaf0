// Commands that take part in the fight; their parameters stand in the source file. The table of codes calls them.
#pragma once

#include "core/records/QStoryboarding_RoleCommand.h"

namespace FightCommands {

using Run = QStoryboarding_RoleCommand::Run;

Task<bool> startRound(Run run);
Task<bool> lessonBlow(Run run);
Task<bool> lessonGuard(Run run);
Task<bool> skill(Run run);
Task<bool> swapTo(Run run);
Task<bool> swapToLessonHero(Run run);
Task<bool> addEnemy(Run run);
Task<bool> packGlyph(Run run);
Task<bool> hold(Run run);
Task<bool> enemyActs(Run run);
Task<bool> enemyPlays(Run run);
Task<bool> gatherPower(Run run);
Task<bool> clearBigGems(Run run);
Task<bool> clearSkillGems(Run run);

}  // namespace FightCommands
