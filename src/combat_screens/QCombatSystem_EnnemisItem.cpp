#include "combat_screens/QCombatSystem_EnnemisItem.h"

FIELDS(QCombatSystem_EnnemisItem, ennemisIcone, size, highest, capAt, tick, snore, number)

// Large foes are large here too, and all of them stand on the same ground.
void QCombatSystem_EnnemisItem::Show(const Picture& asleep, bool awake, int count) {
  if (count > 1) setText(number, "x" + std::to_string(count));
  show(tick, awake);
  show(snore, !awake);
  if (!ennemisIcone) return;
  std::string name = asleep.name(), open = name.ends_with("-shut") ? name.substr(0, name.rfind('-')) : name + "-open";
  Picture picture = awake && Picture::exists(open) ? Picture(open) : asleep;
  ennemisIcone->picture = picture;
  if (!picture || size <= 0) return;
  Object& body = ennemisIcone->object();
  float scale = highest > 0 ? std::min(size, highest / picture.size().y) : size;
  body.size(picture.size() * scale);
  body.pivot(picture.pivot() * Vec2{1 / picture.size().x, 1 / picture.size().y});
  // A tall one's snores rise beside his head, not before his face.
  if (snore && body.size().y > 150) snore->at({46, body.size().y * 0.8f});
  if (capAt <= 0) return;
  // Who wears no cap has his forehead at three quarters of his height.
  std::string cap = asleep.name() + "/cap";
  Vec2 forehead = Picture::exists(cap) ? Picture(cap).joint() : Vec2{0, picture.size().y * 0.75f};
  body.at(Vec2{0, capAt} - forehead * scale);
}
