// The studio's command for gifts: `selvane --gift ada@village.example kdo_ap:3 kdo_eclair`, or `all` for everybody who
// has an account now. Whoever gets one finds it at the next start, once, on one of his phones.
#pragma once

#include "engine/Standard.h"

// Tells what it did, or what is wrong: a tag that isn't published, a player whom nobody knows. Then nothing is sent.
bool sendStudioGift(const std::vector<std::string>& words, const std::string& studioFolder);
