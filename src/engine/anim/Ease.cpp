#include "engine/anim/Ease.h"

#include <tweeny/easing.h>
#include <cstdint>

float eased(Ease ease, float share) {
  using Curves = tweeny::easing;
  if (share <= 0) return 0;
  if (share >= 1) return 1;
  switch (ease) {
    case Ease::InOut: return Curves::quadraticInOut.run(share, 0.f, 1.f);
    case Ease::Linear: return share;
    case Ease::In: return Curves::quadraticIn.run(share, 0.f, 1.f);
    case Ease::Out: return Curves::quadraticOut.run(share, 0.f, 1.f);
    case Ease::InExpo: return Curves::exponentialIn.run(share, 0.f, 1.f);
    case Ease::OutExpo: return Curves::exponentialOut.run(share, 0.f, 1.f);
    case Ease::InOutExpo: return Curves::exponentialInOut.run(share, 0.f, 1.f);
    case Ease::Back: return (Curves::backOut.run(share, 0.f, 1.f) + Curves::cubicOut.run(share, 0.f, 1.f)) / 2;
    case Ease::InBack: return Curves::backIn.run(share, 0.f, 1.f);
    case Ease::OutBack: return Curves::backOut.run(share, 0.f, 1.f);
    case Ease::OutBounce: return Curves::bounceOut.run(share, 0.f, 1.f);
    case Ease::OutElastic: return Curves::elasticOut.run(share, 0.f, 1.f);
    case Ease::Step: return 0;
  }
  return share;
}
