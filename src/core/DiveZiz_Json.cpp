#include "core/DiveZiz_Json.h"

#include "core/DiveZiz_Cipher.h"
#include "core/DiveZiz_Log.h"
#include "engine/file/Files.h"

namespace DiveZiz {

std::optional<std::string> json::read(const std::string& path, bool encrypted) {
  if (!Files::exists(path)) {
    Log("La sauvegarde existe pas ::: {0}", path);
    return std::nullopt;
  }
  auto text = Files::read(path);
  if (!text) throw Unreadable("can't read " + path);
  return encrypted ? Decrypt(*text, SavePassPhrase()) : *text;
}

bool json::write(const std::string& path, const std::string& text, bool encrypted) {
  bool written = Files::write(path, encrypted ? Encrypt(text, SavePassPhrase()) : text);
  if (!written) LogError("Error saving object to JSON: {0}", path);
  return written;
}

void EraseSaveFile(const std::string& fileFullPath) {
  if (!Files::exists(fileFullPath))
    LogWarning("File not found: {0}", fileFullPath);
  else if (!Files::remove(fileFullPath))
    LogError("Error deleting file: {0}", fileFullPath);
}

}  // namespace DiveZiz
