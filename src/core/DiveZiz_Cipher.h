// The one cipher of the game's files and of what servers send. Its salt and vector are settings, and so is the pass
// phrase of the saves: they never change, or old files could not be read. May run on any thread.
#pragma once

#include "engine/Standard.h"

namespace DiveZiz {

// The save files' own.
std::string SavePassPhrase();

// Texts travel as Base64.
std::string Encrypt(std::string_view value, const std::string& password);
// Throws when the text is no Base64, or half a block is missing. A wrong pass phrase gives nonsense.
std::string Decrypt(std::string_view value, const std::string& password);

// Bytes as bytes. The last block is filled up with zeros, which stay when they come back.
std::string EncryptBytes(std::string_view value, const std::string& password);
std::string DecryptBytes(std::string_view value, const std::string& password);

}  // namespace DiveZiz
