// Decoded pictures in memory, on their way from a file to the graphics side or back. Any thread may make them.
#pragma once

#include "engine/Standard.h"

struct SDL_Surface;

struct FreeSurface {
  void operator()(SDL_Surface* pixels) const;
};
using Pixels = std::unique_ptr<SDL_Surface, FreeSurface>;

// A transparent picture, four bytes a pixel in the order red, green, blue, alpha.
Pixels blankPixels(int width, int height);

// How many dots a PNG, JPEG or WebP file unpacks to, as its header says; 0 for anything else. The library reads GIF
// files, too, but a damaged one makes it write past its memory.
std::uint64_t dotsIn(std::string_view file);

// From the bytes of a PNG, JPEG or WebP file; none when they are no picture. Colours come out multiplied by their
// alpha, as all of this folder needs them: only so do blurred edges, layers and glows mix without a dark seam.
Pixels decodePixels(std::string_view bytes);

// The same at half the size, each pixel the mean of four.
Pixels halved(const SDL_Surface& pixels);

// The bytes of a PNG file.
std::string pngOf(SDL_Surface* pixels);
