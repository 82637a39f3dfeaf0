#include "core/records/QData_TextGame.h"

FIELDS(QData_TextGame, nameTitle, infos, choices, noteTrad, keyDicoTrad)

QData_TextGame::QData_TextGame(int typeData, int idParent) {
  static constexpr const char* categories[] = {
      "Item",    "Skills", "Quete",      "Diapo",        "Dialog",    "Ennemis",    "Heros", "Aptitudes",
      "Glyphes", "Ia",     "ScenCombat", "RegionCombat", "Gamevocab", "GemMaladie", "Pack",  "PubMission"};
  static_assert(std::size(categories) == +QData_Enum::TypeQData::pubMissionTavrin + 1);
  if (idParent >= 0 && typeData >= 0 && typeData < static_cast<int>(std::size(categories)))
    keyDicoTrad = categories[typeData] + std::to_string(idParent);
}

std::string QData_TextGame::KeyTradAttribut(int option) const {
  if (option < 0) return "";
  if (option == 0) return keyDicoTrad + "_nameTitle";
  if (option == 1) return keyDicoTrad + "_infos";
  return keyDicoTrad + "_choices" + std::to_string(option - 2);
}
