// A variable or switch of the game, by name.
#pragma once

#include "engine/type/Record.h"

struct QData_GameVar {
  DESCRIBED(QData_GameVar)
  int id = 0;
  std::string nom;
  float valf = 0;
  bool valb = false;
};
