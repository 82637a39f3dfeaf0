// One whole configuration as it travels from the studio to the phones and is kept there: a number that changes with the
// content, and the enciphered entries. It is either whole and sound, or it isn't made at all.
#pragma once

#include <map>

#include "core/QData_Enum_Services.h"

class PublishedSet {
 public:
  // Throws one line when the text is no configuration, an entry in it can't be read, or one is missing that `before`
  // has.
  PublishedSet(const std::string& text, const PublishedSet* before);

  int version() const { return number; }
  bool has(const std::string& key) const;
  // The entry's record as JSON; empty when there is none.
  std::string text(const std::string& key) const;

  // How an entry is called in it; empty for what is none.
  static std::string keyOf(QData_Enum::TypeRemote type);

  // The text of one with these enciphered entries, by key.
  static std::string textWith(const std::map<std::string, std::string>& entries);

 private:
  int number = 0;
  std::map<std::string, std::string> entries;
};
