#pragma once

class Object;

// Destroys a screen. It is gone at once; what the player saw of it takes a moment to fade.
void fadeAway(Object& screen);
