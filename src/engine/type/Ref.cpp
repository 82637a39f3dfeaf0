#include "engine/type/Ref.h"

Referable::Life* Referable::hold() {
  if (gone) return nullptr;
  if (!life) life = new Life;
  return life;
}

void Referable::forget() {
  gone = true;
  if (!life) return;
  life->alive = false;
  if (life->holders == 0) delete life;
  life = nullptr;
}
