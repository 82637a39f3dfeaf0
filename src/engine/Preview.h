// Draws any scene or template to a PNG file, for whoever makes one:
//
//   tools/render ui/button-go button.png
//   tools/render scenes/Scene_Titre title.png --size 1080x2400 --after 2 --touch 360,400
//
// A template smaller than the screen gets a picture of its own size. Errors come as lines, and make it fail.
#pragma once

#include <string>
#include <vector>

// Gives the process's result.
int preview(const std::vector<std::string>& words);
