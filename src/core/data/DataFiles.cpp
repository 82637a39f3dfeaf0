#include "core/data/DataFiles.h"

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

}  // namespace DataFiles
