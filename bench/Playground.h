// A new game and a fight in it, for what costs time there.
#pragma once

// The first look at the title, without a scene.
void beginGame();
// The stage stands, and the player may play.
void beginFight(int stage);
