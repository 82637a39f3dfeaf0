#pragma once

#include <cstddef>

// Bytes that all pictures and letters take on the graphics side.
std::size_t pictureMemory();
// Bytes of those that were read and wait to be drawn for the first time.
std::size_t decodedMemory();
