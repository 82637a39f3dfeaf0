// Of two games the player keeps one. What he has paid in the other comes along with Orders::bringAlong, the rest here.
#pragma once

#include "core/records/QData_SaveEvo.h"
#include "save/PlayerRunSave_Data.h"

// What only this phone has received, since the studio sends it once. What the game that goes on was given waits no
// more.
void bringGiftsAlong(const QData_SaveEvo& from, const PlayerRunSave_Data& before, QData_SaveEvo& game,
                     PlayerRunSave_Data& to);
