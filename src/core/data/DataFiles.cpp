#include "core/data/DataFiles.h"

#include "core/QData_Enum_Game.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"

namespace DataFiles {

std::string text(const std::string& name) { return readAsset("data/" + name + ".json"); }
bool has(const std::string& name) { return Files::exists(assetFile("data/" + name + ".json")); }

Ptr<QData_TextGame> texts(QData_Enum::TypeQData kind, int id, const std::string& name) {
  auto texts = make<QData_TextGame>(+kind, id);
  texts->nameTitle = name;
  return texts;
}

List<Ptr<QVectorN>> curve(const std::vector<std::array<float, 2>>& points) {
  List<Ptr<QVectorN>> curve;
  for (auto& [x, y] : points) curve.add(make<QVectorN>(x, y));
  return curve;
}

Ptr<QVectorN> codedFields(int code, std::istream& words, const std::string& place) {
  auto record = make<QVectorN>();
  for (std::string field, value; words >> field;) {
    if (!(words >> value)) throw std::runtime_error(filled("{0}: \"{1}\" has no value", place, field));
    if (auto comparison = valueOf<QData_Enum::ComparaisonOperator>(value)) value = std::to_string(+*comparison);
    bool isNumber = value.find_first_not_of("-.0123456789") == std::string::npos;
    if (!isNumber) value = toJson(value, Form::General);
    readData(*record, "{" + toJson(field, Form::General) + ": " + value + "}", place);
  }
  record->code = code;
  return record;
}

}  // namespace DataFiles
