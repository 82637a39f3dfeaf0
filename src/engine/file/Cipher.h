// Ciphers, hashes and Base64. Keys, salts and pass phrases always come from the caller; none stands here.
// Bytes travel in a std::string. Everything may run on any thread.
#pragma once

#include "engine/Standard.h"

namespace Cipher {

// AES in CBC mode; a key of 16 bytes makes it AES-128, one of 32 AES-256. The last block is filled up with zeros,
// which `decrypt` leaves in place. Both throw on a key or vector of a wrong length, `decrypt` on half a block.
std::string encrypt(std::string_view plain, std::string_view key, std::string_view vector);
std::string decrypt(std::string_view secret, std::string_view key, std::string_view vector);

// A key from a pass phrase (PBKDF2 with HMAC-SHA1): slow on purpose, so keep the result.
std::string deriveKey(std::string_view passPhrase, std::string_view salt, int rounds, int length);

// As many bytes as nobody can guess, written with hexadecimal digits: for names that must be the only ones, and tokens.
std::string chance(int bytes);

// Hashes as small hexadecimal digits. MD5 only names things; it protects nothing.
std::string md5(std::string_view bytes);
std::string sha256(std::string_view bytes);

std::string toBase64(std::string_view bytes);
// Throws when the text is no Base64.
std::string fromBase64(std::string_view text);

}  // namespace Cipher
