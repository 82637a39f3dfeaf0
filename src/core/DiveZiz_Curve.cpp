#include "core/DiveZiz_Curve.h"

#include <limits>

#include "engine/Numbers.h"

namespace DiveZiz {

Ptr<QVectorN> EquationDroite(const QVectorN& P1, const QVectorN& P2) {
  if (P1.x == P2.x) return make<QVectorN>(P1.x, std::numeric_limits<float>::max());
  float slope = (P1.y - P2.y) / (P1.x - P2.x);
  return make<QVectorN>(slope, P1.y - P1.x * slope);
}

List<Ptr<QVectorN>> Interpolation(int xmin, int xecart, int xnbre, const List<Ptr<QVectorN>>& courbe) {
  std::vector<Ptr<QVectorN>> lines;
  for (int i = 0; i + 1 < courbe.size(); ++i) lines.push_back(EquationDroite(*courbe[i], *courbe[i + 1]));

  auto heightAt = [&](float x) {
    if (lines.empty()) return courbe.front()->y;
    std::size_t line = 0;
    if (x >= courbe.back()->x)
      line = lines.size() - 1;
    else
      for (std::size_t i = 0; i < lines.size(); ++i)
        if (courbe[i]->x <= x && x < courbe[i + 1]->x) line = i;
    return x * lines[line]->x + lines[line]->y;
  };

  List<Ptr<QVectorN>> samples;
  float x = static_cast<float>(xmin);
  for (int i = 0; i < xnbre; ++i, x += static_cast<float>(xecart))
    samples.add(courbe.empty() ? make<QVectorN>(i, 0.f, 0.f) : make<QVectorN>(i, x, heightAt(x)));
  return samples;
}

List<int> ConvertListVectQToListint(const List<Ptr<QVectorN>>& listeVectN) {
  if (listeVectN == nullptr || listeVectN.empty()) return nullptr;
  List<int> heights;
  for (auto& point : listeVectN) heights.add(toInt(point->y));
  return heights;
}

}  // namespace DiveZiz
