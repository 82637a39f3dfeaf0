// Fixed calendars for the workshop. Each call puts one in the place of the player's own, and most of them another in
// the place of the published one, until the game starts again. They know November, December and February: set the
// clock.
#pragma once

namespace QDailyRewards_Manager {

void FillTestCalendarDataCAS2Autofix();
void FillTestCalendarDataCAS2_1();
void FillTestCalendarDataCas2_3();
void FillTestCalendarDataCAS3SameVersion();
// The published February is newer than the player's, and pays what players know.
void FillTestCalendarDataCAS3DifferentVersion();

}  // namespace QDailyRewards_Manager
