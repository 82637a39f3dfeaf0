// A new game and a fight in it, for what costs time there.
#pragma once

// The stage stands, and the player may play.
void beginFight(int stage);
