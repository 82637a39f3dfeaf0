// The player's language: reads its texts and finds them by key.
//
// Each kind of text has one file for each language, assets/texts/GameText/JSON/bdtrad_KIND_fr.json and _en.json. Beside
// them a window or another theme has a file of its own, assets/texts/KIND/THEME.json, with both languages side by side:
// { "UI_WinBread_0": { "fr": "Pain", "en": "Bread" } }
#pragma once

#include "core/QData_Enum_Game.h"
#include "engine/Event.h"
#include "engine/type/Record.h"

struct QData_TextGame;

struct QText_Lignetrad {
  DESCRIBED(QText_Lignetrad)
  std::string keyDicoTrad, valText;
};
struct QList_LigneTrad {
  DESCRIBED(QList_LigneTrad)
  List<Ptr<QText_Lignetrad>> lignesTrad;
};

// The words of windows and buttons.
struct Data_GameVocab {
  std::unordered_map<std::string, std::string> dicoVocab;
  List<Ptr<QText_Lignetrad>> paramVocab;  // what the dictionary was made from

  // Later lines win over earlier ones with the same key.
  void CreateDico(bool garderParam);
  // The text under this key in the player's language; the key itself when there is none.
  static std::string GetTexte(const std::string& tag);
};
// The same, for those who need many.
inline std::string vocab(const std::string& key) { return Data_GameVocab::GetTexte(key); }

namespace DiveZiz {
inline Data_GameVocab gamevocab;
inline std::unordered_map<std::string, std::string> dataVocab;  // names and descriptions of the game's data
}  // namespace DiveZiz

namespace QTrad_Manager {

inline Event<int> OnLangageChanged;

// Reads all texts of a language (QData_Enum::Langue), keeps the choice in the player's state and tells everybody.
void ChangeLanguage(int lang);
inline void Init(int lang) { ChangeLanguage(lang); }
// No texts, no listeners: as before the first language.
void Reset();

// All lines of a kind. A file that is missing or damaged gives none, for the other files still help.
List<Ptr<QText_Lignetrad>> LinesOf(QData_Enum::TypeQData kind, const std::string& language);

// Puts the record's name, description and choices into the player's language. One without a key stays as it is.
void Translate(QData_TextGame& texts);

// 0: the words of windows, 1: the texts of data, where a missing one is empty.
std::string GetTexte(const std::string& tag, int tipeDico);

}  // namespace QTrad_Manager
