#include "core/DiveZiz_Cipher.h"

#include <mutex>

#include "engine/file/Cipher.h"
#include "engine/file/Settings.h"

namespace DiveZiz {

namespace {

constexpr int KeyLength = 128, rounds = 1000;

// Deriving a key is slow on purpose, and nearly always it is the same one.
std::string keyOf(const std::string& password) {
  static std::mutex mutex;
  static std::string lastPassword, lastKey;
  std::lock_guard lock(mutex);
  if (lastKey.empty() || lastPassword != password) {
    lastKey = Cipher::deriveKey(password, Settings::text("cipher.salt"), rounds, KeyLength / 8);
    lastPassword = password;
  }
  return lastKey;
}

}  // namespace

std::string SavePassPhrase() { return Settings::text("cipher.passPhrase"); }

std::string EncryptBytes(std::string_view value, const std::string& password) {
  return Cipher::encrypt(value, keyOf(password), Settings::text("cipher.vector"));
}

std::string DecryptBytes(std::string_view value, const std::string& password) {
  return value.empty() ? "" : Cipher::decrypt(value, keyOf(password), Settings::text("cipher.vector"));
}

std::string Encrypt(std::string_view value, const std::string& password) {
  return Cipher::toBase64(EncryptBytes(value, password));
}

std::string Decrypt(std::string_view value, const std::string& password) {
  std::string text = DecryptBytes(Cipher::fromBase64(value), password);
  text.erase(text.find_last_not_of('\0') + 1);
  return text;
}

}  // namespace DiveZiz
