#include "engine/file/Cipher.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

namespace {

const unsigned char* data(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }
unsigned char* data(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

void require(bool good, const char* problem) {
  if (!good) throw std::invalid_argument(problem);
}

// Whole blocks in, as many out.
std::string cipher(std::string_view input, std::string_view key, std::string_view vector, bool encrypting) {
  auto kind = key.size() == 16 ? EVP_aes_128_cbc() : key.size() == 32 ? EVP_aes_256_cbc() : nullptr;
  require(kind && vector.size() == 16, "cipher: the key or the vector has a wrong length");
  std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  std::string output(input.size(), '\0');
  int length = 0;
  require(EVP_CipherInit_ex(context.get(), kind, nullptr, data(key), data(vector), encrypting) == 1 &&
              EVP_CIPHER_CTX_set_padding(context.get(), 0) == 1 &&
              EVP_CipherUpdate(context.get(), data(output), &length, data(input), static_cast<int>(input.size())) == 1,
          "cipher: the cipher library refused");
  return output;
}

std::string hash(std::string_view bytes, const EVP_MD* kind) {
  unsigned char sum[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  require(EVP_Digest(bytes.data(), bytes.size(), sum, &size, kind, nullptr) == 1, "hash: the cipher library refused");
  std::string digits;
  for (unsigned i = 0; i < size; ++i) {
    digits += "0123456789abcdef"[sum[i] >> 4];
    digits += "0123456789abcdef"[sum[i] & 15];
  }
  return digits;
}

}  // namespace

std::string Cipher::encrypt(std::string_view plain, std::string_view key, std::string_view vector) {
  std::string padded(plain);
  padded.resize((plain.size() + 15) / 16 * 16);
  return cipher(padded, key, vector, true);
}

std::string Cipher::decrypt(std::string_view secret, std::string_view key, std::string_view vector) {
  require(secret.size() % 16 == 0, "cipher: the text does not end with a whole block");
  return cipher(secret, key, vector, false);
}

std::string Cipher::deriveKey(std::string_view passPhrase, std::string_view salt, int rounds, int length) {
  std::string key(length, '\0');
  require(PKCS5_PBKDF2_HMAC_SHA1(passPhrase.data(), static_cast<int>(passPhrase.size()), data(salt),
                                 static_cast<int>(salt.size()), rounds, length, data(key)) == 1,
          "cipher: the key can't be derived");
  return key;
}

std::string Cipher::md5(std::string_view bytes) { return hash(bytes, EVP_md5()); }
std::string Cipher::sha256(std::string_view bytes) { return hash(bytes, EVP_sha256()); }

std::string Cipher::toBase64(std::string_view bytes) {
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // The library ends it with a zero.
  text.resize(EVP_EncodeBlock(data(text), data(bytes), static_cast<int>(bytes.size())));
  return text;
}

std::string Cipher::fromBase64(std::string_view text) {
  // The library passes over blanks at both ends and signs of filling in the middle; a damaged text must not pass.
  auto filling = text.size() - std::min(text.find('='), text.size());
  bool good = text.size() % 4 == 0 && filling <= 2 && text.substr(text.size() - filling) == std::string(filling, '=') &&
              text.find_first_of(" \t\r\n") == std::string_view::npos;
  std::string bytes(text.size() / 4 * 3, '\0');
  require(
      good && EVP_DecodeBlock(data(bytes), data(text), static_cast<int>(text.size())) == static_cast<int>(bytes.size()),
      "this is no Base64 text");
  bytes.resize(bytes.size() - filling);
  return bytes;
}

std::string Cipher::chance(int bytes) {
  std::string chosen(bytes, '\0'), text;
  require(RAND_bytes(data(chosen), bytes) == 1, "this machine has no chance left");
  for (unsigned char byte : chosen) {
    constexpr char digits[] = "0123456789abcdef";
    text += {digits[byte >> 4], digits[byte & 15]};
  }
  return text;
}
