// What the studio sells: assets/studio/shop.json, as the players of one market see it in their language. What a pack
// gives stands elsewhere, in the published metadata.
#pragma once

#include "studio/Answer.h"

namespace Shop {

// The whole shop that the game once got under this tag, "xof-fr-7"; null when there never was one. Old editions stay:
// who still sees old prices pays them.
nlohmann::json edition(Studio& studio, const std::string& tag);

// Throws when somebody would see no shop with this content of the file, or could pay nobody.
void check(const nlohmann::json& sold);

// The item of a list that has this tag, or null.
nlohmann::json withTag(const nlohmann::json& list, const std::string& tag);

}  // namespace Shop
