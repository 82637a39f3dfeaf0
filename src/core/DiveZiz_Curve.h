// Curves of straight lines between points, from which the tables by level are read.
#pragma once

#include "core/records/QVectorN.h"

namespace DiveZiz {

// The line through two points: its slope in x, its height at 0 in y.
Ptr<QVectorN> EquationDroite(const QVectorN& P1, const QVectorN& P2);

// `xnbre` samples of a curve, `xecart` apart: `code` counts them, x and y are the point. The first and the last line go
// on beyond the ends.
List<Ptr<QVectorN>> Interpolation(int xmin, int xecart, int xnbre, const List<Ptr<QVectorN>>& courbe);

// The heights, without their fractions. None for an empty list.
List<int> ConvertListVectQToListint(const List<Ptr<QVectorN>>& listeVectN);

}  // namespace DiveZiz
