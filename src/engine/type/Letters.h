// Letters of UTF-8 texts.
#pragma once

#include "engine/Standard.h"

// The next letter of a text, which is moved on. Broken bytes read as question marks.
char32_t nextLetter(std::string_view& text);

// How long a text is in 16-bit units, as accounts and delays count it: 1 for "é", 2 for a smiley.
int unitsOf(std::string_view text);
