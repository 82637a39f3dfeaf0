// Records in files of their own: as JSON that people can read, or enciphered with the save pass phrase.
#pragma once

#include "engine/type/Json.h"

namespace DiveZiz {

// What is on the disk can't be read at this moment. It may be sound.
struct Unreadable : std::runtime_error {
  using std::runtime_error::runtime_error;
};

namespace json {
std::optional<std::string> read(const std::string& path, bool encrypted);
bool write(const std::string& path, const std::string& text, bool encrypted);
// Whether the game enciphers its files: the client of the studio's servers says so. Without one it does.
bool enciphers();
}  // namespace json

// None when there is no such file. Throws when it is Unreadable, or no T: then try the other way.
template <class T>
Ptr<T> LoadObjectFromJSON(const std::string& filefullPath, bool encryptOption) {
  auto text = json::read(filefullPath, encryptOption);
  if (!text) return nullptr;
  Ptr<T> record;
  fromJson(record, *text, Form::Local);
  return record;
}

// Puts the record in place of what the file held, whole or not at all. Tells whether it did.
template <class T>
bool SaveObjectToJSON(const T& sourceObjet, const std::string& filefullPath, bool encryptOption) {
  return json::write(filefullPath, toJson(sourceObjet, Form::Local, !encryptOption), encryptOption);
}

// A copy that shares nothing with the record.
template <class T>
Ptr<T> Clone(const Ptr<T>& source) {
  if (!source) return nullptr;
  auto copy = make<T>();
  copyDeep(typeOf<T>(), copy.get(), source.get());
  return copy;
}

// Deletes a file. What goes wrong is only logged.
void EraseSaveFile(const std::string& fileFullPath);

}  // namespace DiveZiz
