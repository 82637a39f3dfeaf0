#include "core/QTrad_Manager.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/LessonFile.h"
#include "core/records/QData_TextGame.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "engine/type/Json.h"

FIELDS(QText_Lignetrad, keyDicoTrad, valText)
FIELDS(QList_LigneTrad, lignesTrad)

void Data_GameVocab::CreateDico(bool garderParam) {
  for (auto& line : paramVocab) dicoVocab[line->keyDicoTrad] = line->valText;
  if (!garderParam) paramVocab.clear();
}

std::string Data_GameVocab::GetTexte(const std::string& tag) {
  auto found = DiveZiz::gamevocab.dicoVocab.find(tag);
  return found == DiveZiz::gamevocab.dicoVocab.end() ? tag : found->second;
}

namespace {

List<Ptr<QText_Lignetrad>> mainLines(QData_Enum::TypeQData kind, const std::string& language) {
  std::string path = assetFile("texts/GameText/JSON/bdtrad_" + nameOf(kind) + "_" + language + ".json");
  if (!Files::exists(path)) return {};
  QList_LigneTrad file;
  try {
    fromJson(file, Files::read(path).value_or(""), Form::General);
  } catch (const JsonError& error) {
    logWarning(path + ": " + error.what());
    return {};
  }
  file.lignesTrad.removeIf([](auto& line) { return !line || line->keyDicoTrad.empty(); });
  return file.lignesTrad;
}

void addTheme(List<Ptr<QText_Lignetrad>>& lines, const std::string& path, const std::string& language) {
  std::map<std::string, std::map<std::string, std::string>> theme;
  try {
    readData(theme, readAsset(path), path);
  } catch (const std::exception& error) {
    return logError(error.what());
  }
  for (auto& [key, texts] : theme) {
    auto text = texts.find(language);
    if (text == texts.end()) {
      logError(path + ": " + key + ": expected a text in \"" + language + "\"");
      continue;
    }
    auto line = make<QText_Lignetrad>();
    line->keyDicoTrad = key;
    line->valText = text->second;
    lines.add(line);
  }
}

}  // namespace

List<Ptr<QText_Lignetrad>> QTrad_Manager::LinesOf(QData_Enum::TypeQData kind, const std::string& language) {
  auto lines = mainLines(kind, language);
  std::string folder = "texts/" + nameOf(kind);
  for (auto& theme : assetNames(folder, ".json")) addTheme(lines, folder + "/" + theme + ".json", language);
  // Without them the game can still say what it lacks.
  if (kind == QData_Enum::TypeQData::dialog)
    guarded("the lessons' words", [&] { lines.addAll(LessonFile::linesIn(language)); });
  return lines;
}

void QTrad_Manager::Reset() {
  DiveZiz::gamevocab = {};
  DiveZiz::dataVocab.clear();
  OnLangageChanged.clear();
}

void QTrad_Manager::ChangeLanguage(int lang) {
  if (GameManager::data) GameManager::data->langue(lang);
  DiveZiz::gamevocab = {};
  DiveZiz::dataVocab.clear();
  const std::string language = lang == +QData_Enum::Langue::Francais ? "fr" : "en";
  for (auto& [name, value] : valuesOf<QData_Enum::TypeQData>()) {
    auto kind = static_cast<QData_Enum::TypeQData>(value);
    auto lines = LinesOf(kind, language);
    if (kind == QData_Enum::TypeQData::gameVocab) {
      DiveZiz::gamevocab.paramVocab = lines;
      DiveZiz::gamevocab.CreateDico(true);
    } else {
      for (auto& line : lines) DiveZiz::dataVocab.emplace(line->keyDicoTrad, line->valText);
    }
  }
  OnLangageChanged(lang);
}

void QTrad_Manager::Translate(QData_TextGame& texts) {
  if (texts.keyDicoTrad.empty()) return;
  texts.nameTitle = GetTexte(texts.KeyTradAttribut(0), 1);
  texts.infos = GetTexte(texts.KeyTradAttribut(1), 1);
  for (int i = 0; texts.choices != nullptr && i < texts.choices.size(); ++i)
    texts.choices[i] = GetTexte(texts.KeyTradAttribut(i + 2), 1);
}

std::string QTrad_Manager::GetTexte(const std::string& tag, int tipeDico) {
  if (tipeDico == 0) return Data_GameVocab::GetTexte(tag);
  auto found = DiveZiz::dataVocab.find(tag);
  return tipeDico == 1 && found != DiveZiz::dataVocab.end() ? found->second : "";
}
