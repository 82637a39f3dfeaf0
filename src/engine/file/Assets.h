// Where the game's own files stand: pictures and sounds as the build made them, scenes, templates, data and texts
// as they were written.
#pragma once

#include "engine/Standard.h"

// The full path of a file of the game, from its path below `assets`: "art/ui/btn-go.png", "scenes/Scene_Logo.json".
// What the build made comes first.
std::string assetFile(std::string_view path);

// The folder that the build fills. Tests may set another.
const std::string& assetFolder();
void setAssetFolder(std::string folder);

// The whole text of such a file; throws when it can't be read.
std::string readAsset(std::string_view path);
// The names, without ending, of the files right in one folder below `assets`, in order of the alphabet.
std::vector<std::string> assetNames(std::string_view folder, std::string_view ending);
