#include "Testing.h"
#include "core/DiveZiz_Cipher.h"
#include "core/DiveZiz_Json.h"
#include "core/records/QData_GameVar.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"

using namespace DiveZiz;

TEST(Cipher, KeepsTheFormOfOldFiles) {
  std::string phrase = SavePassPhrase(), block = "sixteen letters.";
  EXPECT_EQ(Encrypt(block, phrase).size(), 24u);
  EXPECT_EQ(Encrypt(block + "!", phrase).size(), 44u);
  EXPECT_EQ(Encrypt("", phrase) + Decrypt("", phrase) + DecryptBytes("", phrase), "");
  for (std::string text : {"é", "sixteen letters.", "a longer text than one block"}) {
    EXPECT_EQ(Decrypt(Encrypt(text, phrase), phrase), text);
    EXPECT_EQ(Encrypt(text, phrase), Encrypt(text, phrase));
    EXPECT_NE(Encrypt(text, phrase), Encrypt(text, "another"));
  }
  EXPECT_EQ(Decrypt(Encrypt(std::string("end\0\0", 5), phrase), phrase), "end");
  EXPECT_ANY_THROW(Decrypt("not Base64!", phrase));
  EXPECT_ANY_THROW(Decrypt("aGFsZg==", phrase)) << "half a block";
}

TEST(JsonFiles, ComeBackOnlyTheWayTheyWereWritten) {
  std::string path = Folders::data() + "/record";
  auto record = make<QData_GameVar>();
  record->nom = "a rather long name, which must not stay behind";
  ASSERT_TRUE(SaveObjectToJSON(*record, path, false));
  record->nom = "short";
  for (bool encrypted : {false, true}) {
    ASSERT_TRUE(SaveObjectToJSON(*record, path, encrypted));
    EXPECT_EQ(LoadObjectFromJSON<QData_GameVar>(path, encrypted)->nom, "short");
    EXPECT_ANY_THROW(LoadObjectFromJSON<QData_GameVar>(path, !encrypted));
  }
  EraseSaveFile(path);
  EraseSaveFile(path);
  EXPECT_FALSE(LoadObjectFromJSON<QData_GameVar>(path, true));

  expectError("can't write");
  expectError("Error saving object");
  Files::makeFolder(path);
  EXPECT_FALSE(SaveObjectToJSON(*record, path, false)) << "a failure is told";
}
