// Letters of UTF-8 texts.
#pragma once

#include "engine/Standard.h"

// The next letter of a text, which is moved on. Broken bytes read as question marks.
char32_t nextLetter(std::string_view& text);
void addLetter(std::string& text, char32_t letter);

// How long a text is in 16-bit units, as accounts and delays count it: 1 for "é", 2 for a smiley.
int unitsOf(std::string_view text);

// Without the blanks and line breaks around it.
std::string trimmed(std::string_view text);

// For Latin letters; others stay as they are.
std::string upperCase(std::string_view text);
std::string lowerCase(std::string_view text);
// "elephant" for "éléphant".
std::string withoutAccents(std::string_view text);
// "é" as one letter, also where an accent stands behind its "e": two phones write the same name and password alike.
std::string composed(std::string_view text);
// The other way round, as such a phone writes it.
std::string decomposed(std::string_view text);
