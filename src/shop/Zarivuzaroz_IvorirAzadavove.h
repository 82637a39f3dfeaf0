// What the phone's own store sells of the game.
#pragma once

#include "engine/type/List.h"

namespace Zarivuzaroz_IvorirAzadavove {

inline List<std::string> listeTagProduitsAVendres;  // ids of products

}  // namespace Zarivuzaroz_IvorirAzadavove
