// A country that players can choose.
#pragma once

#include "engine/draw/Picture.h"
#include "engine/type/Record.h"

struct Data_Country {
  DESCRIBED(Data_Country)
  int id = 0;
  std::string iso;   // "US"
  std::string name;  // the key of its text
  std::string flagLink;
  Picture flag;
  std::string phonecode;  // without "+"

  // "+1"; empty without a code.
  std::string GetFormattedPhoneCode() const { return phonecode.empty() ? "" : "+" + phonecode; }
};
