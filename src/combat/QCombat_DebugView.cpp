#include "combat/QCombat_DebugView.h"

#include "combat/QCombat_Manager_Debug.h"
#include "combat/QCombat_Manager_Hits.h"
#include "combat/QComp_Collision.h"

FIELDS(QCombat_DebugView)

namespace {

Color colorOf(QData_Enum::CollisionType type) {
  switch (type) {
    case QData_Enum::CollisionType::HitBox: return {1, 0, 0};
    case QData_Enum::CollisionType::HurtBox: return {0, 0, 1};
    case QData_Enum::CollisionType::MagicBox: return {0, 1, 0};
    case QData_Enum::CollisionType::DefenseBox: return {1, 0, 1};
  }
  return {};
}

}  // namespace

// A blade strikes for a moment only: at rest it shows faintly.
void QCombat_DebugView::draw(Painter& painter, Color) {
  using namespace QCombat_Manager;
  if (!Debug) return;
  for (auto* list : {&herosCollisions, &ennemiesCollisions, &herosMagicsCollisions, &ennemiesMagicsCollisions})
    for (auto& one : *list)
      if (one && one->live())
        one->object().eachInChildren<BoxCollider>([&](BoxCollider& box) {
          Color color = colorOf(one->collisionType);
          color.a = one->strikesWith(box) ? 0.4f : 0.1f;
          painter.box(box.object().matrix(), {box.offset - box.size * 0.5f, box.offset + box.size * 0.5f}, color);
        });
}
