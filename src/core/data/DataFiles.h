// Reads the files of assets/data that are written for people, so that the assets can be made from them. What such a
// file may say stands as a described type beside the code that reads it; assets/data/README.md tells it to authors.
#pragma once

#include <set>
#include <sstream>

#include "core/records/QData_TextGame.h"
#include "core/records/QVectorN.h"
#include "engine/Text.h"
#include "engine/type/Json.h"

struct Data_PatternPuzzle;
struct Data_Skill;
struct QCore_Condition;

// Fields of a game's record, by the names that they have in the code. Files have words of their own for what authors
// need often; this is for the rest: "fields": { "toleranceStatHero": 2 }.
struct RecordFields {
  std::string json;

  // Writes them over what the record holds. Throws one line with the place and the field when one is wrong.
  template <class Record, class Id>
  void into(Record& record, const std::string& file, const Id& id) const {
    if (!json.empty()) readData(record, json, filled("{0}.json: {1}.fields", file, id));
  }
};
namespace types {
struct FieldsAsWritten final : Plain<RecordFields, NamedType> {
  std::string text(const void* p) const override { return at(p).json; }
  bool read(void* p, const std::string& text) const override { return at(p).json = text, true; }
  bool keepsObjects() const override { return true; }
};
}  // namespace types
template <>
struct TypeOf<RecordFields> {
  using Is = types::FieldsAsWritten;
};

namespace DataFiles {

std::string text(const std::string& name);
bool has(const std::string& name);

// assets/data/NAME.json. Throws one line with file, place and field when something in it is wrong.
template <class T>
T read(const std::string& name) {
  T source;
  readData(source, text(name), name + ".json");
  return source;
}

// The texts of a record: its key, and its name as the file gives it.
Ptr<QData_TextGame> texts(QData_Enum::TypeQData kind, int id, const std::string& name);

// A list in which place and id are the same: what the file leaves out is an empty record.
template <class Record, class Source, class Make>
List<Ptr<Record>> byPlace(const std::map<int, Source>& sources, Make make) {
  List<Ptr<Record>> records;
  for (auto& [id, source] : sources) {
    if (id < records.size()) throw std::runtime_error("ids below 0 have no place in a list");
    while (records.size() < id) records.add(::make<Record>());
    records.add(make(id, source));
  }
  return records;
}

// The same from assets/data/NAME.json, where the ids are the keys.
template <class Record, class Source>
List<Ptr<Record>> readByPlace(const std::string& name, Ptr<Record> (*make)(int id, const Source& source)) {
  return byPlace<Record>(read<std::map<int, Source>>(name), make);
}

// A coded record in words: its code by name, then its fields with their values: "NombreDeGlyphesEquipees x
// GreaterThan y 3". Throws one line with the place when a word is wrong.
template <class Code>
Ptr<QVectorN> coded(const std::string& words, const std::string& place);
Ptr<QVectorN> codedFields(int code, std::istream& words, const std::string& place);

// A question in words, as data files write it: all must hold; "or" begins another group, one of which is enough.
// `place` is for who finds a wrong word.
Ptr<QCore_Condition> conditionOf(const std::vector<std::string>& when, const std::string& place);

// What breaks with a gem, or falls ill with it, in a word: the built-in patterns, and the 24 cells around. Each entry
// gets one of its own, so that its fields may go on from there.
ENUM(Cells, none, row, column, cross, around, x, slash, backslash, square, color)
Ptr<Data_PatternPuzzle> patternOf(Cells cells);

// Points of a curve from [x, y] pairs.
List<Ptr<QVectorN>> curve(const std::vector<std::array<float, 2>>& points);

// Enemies bring their skills along; this puts them in their places among the others.
void addEnemySkills(const List<Ptr<Data_Skill>>& skills);
// The skills that skills.json holds; all others are enemies'.
std::set<int> heroSkills();

template <class Code>
Ptr<QVectorN> coded(const std::string& words, const std::string& place) {
  std::istringstream rest(words);
  std::string name;
  rest >> name;
  auto code = valueOf<Code>(name);
  if (!code) throw std::runtime_error(filled("{0}: there is no \"{1}\"", place, name));
  return codedFields(+*code, rest, place);
}

}  // namespace DataFiles
