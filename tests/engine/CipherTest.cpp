#include "engine/file/Cipher.h"

#include <cstdio>

#include "Testing.h"

namespace {

std::string hex(const std::string& bytes) {
  std::string digits;
  char two[3];
  for (unsigned char c : bytes) std::snprintf(two, 3, "%02x", c), digits += two;
  return digits;
}

// What a command prints.
std::string outputOf(const std::string& command) {
  std::string output;
  FILE* pipe = popen(command.c_str(), "r");
  for (int c; (c = std::fgetc(pipe)) != EOF;) output += static_cast<char>(c);
  pclose(pipe);
  return output;
}

}  // namespace

TEST(Cipher, AgreesWithTheSystemsOwnTool) {
  std::string key = Cipher::deriveKey("a pass phrase", "some salt", 1000, 16), vector = "0123456789abcdef";
  EXPECT_EQ(outputOf("openssl kdf -keylen 16 -binary -kdfopt digest:SHA1 -kdfopt pass:'a pass phrase' "
                     "-kdfopt salt:'some salt' -kdfopt iter:1000 PBKDF2"),
            key);
  for (std::string plain :
       {"", "sixteen letters!", "seventeen letters", "Un été à Selvane, et bien plus long encore"}) {
    std::string secret = Cipher::encrypt(plain, key, vector);
    EXPECT_EQ(secret.size(), (plain.size() + 15) / 16 * 16);
    if (!plain.empty()) {
      EXPECT_EQ(outputOf("echo " + Cipher::toBase64(secret) + " | openssl enc -d -a -A -aes-128-cbc -nopad -K " +
                         hex(key) + " -iv " + hex(vector) + " | tr -d '\\0'"),
                plain);
    }
    EXPECT_EQ(Cipher::decrypt(secret, key, vector).c_str(), plain);
  }
  EXPECT_THROW(Cipher::decrypt("half a block", key, vector), std::invalid_argument);
  EXPECT_THROW(Cipher::encrypt("text", "short", vector), std::invalid_argument);
}

TEST(Cipher, HashesAndBase64) {
  EXPECT_EQ(Cipher::md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
  EXPECT_EQ(Cipher::sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
  for (auto& [bytes, text] : std::map<std::string, std::string>{
           {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xff\xfe\xfd!", "//79IQ=="}}) {
    EXPECT_EQ(Cipher::toBase64(bytes), text);
    EXPECT_EQ(Cipher::fromBase64(text), bytes);
  }
  for (std::string damaged : {"Zg=", "Zg", "Z===", "====", "Zg==Zm9v", " Zm9", "Zm9v\n", "{\"a\": 1}", "Zm\xe9v"})
    EXPECT_THROW(Cipher::fromBase64(damaged), std::invalid_argument) << damaged;
}
