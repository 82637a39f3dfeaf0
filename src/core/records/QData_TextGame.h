// The texts of one record of the game's data: the key under which its translations are found.
#pragma once

#include "core/QData_Enum_Game.h"
#include "engine/type/Record.h"

struct QData_TextGame {
  DESCRIBED(QData_TextGame)

  std::string nameTitle, infos;
  List<std::string> choices;
  std::string noteTrad;     // for translators
  std::string keyDicoTrad;  // "Heros3"

  QData_TextGame() = default;
  // The key of record `idParent` of a kind; none for an id below 0 or a kind without texts of its own.
  QData_TextGame(int typeData, int idParent);

  // The full key of one text: 0 its name, 1 its description, 2 and up its choices.
  std::string KeyTradAttribut(int option) const;
};
