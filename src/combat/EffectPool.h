// Effects, numbers and thrown things: made once and shown again and again, so that a blow costs no more than its frame
// has.
#pragma once

#include "engine/object/Component.h"
#include "engine/object/Template.h"

class Comp_Magic;

namespace EffectPool {

// An effect as its template shows it, in front of all in `parent`. It begins at once, and goes by the fight's time.
Object& take(const Template& effect, Object& parent);

}  // namespace EffectPool

// Stands on each of them, and puts it back when it is over.
class Comp_MagicHolder final : public Component {
 public:
  DESCRIBED(Comp_MagicHolder, Component)

  // Hides it until it is needed again. Whatever is below it may call this.
  void release();
  void endIn(float seconds) { destroyChrono = seconds; }

  // For an effect of several things that come and go: it ends with the last of them, and a spell among them says how.
  void AddChild(Object& child);
  void RemoveChild(Object& child);

  void onEnabled() override;
  void onFrame() override;

 private:
  friend Object& EffectPool::take(const Template&, Object&);
  void end();
  static constexpr float longest = 10;  // seconds; nothing stays for ever
  std::string name;                     // its template
  float destroyChrono = longest;
  std::vector<Ref<Object>> childrens;
  Ref<Comp_Magic> _haveMagicChild;
};

// Ends an effect when its animation, its sparks and `delay` are over.
class QComp_AnimAutoDestroy final : public Component {
 public:
  DESCRIBED(QComp_AnimAutoDestroy, Component)
  float delay = 0;

  void onEnabled() override;
  void onFrame() override;

 private:
  float left = 0;
};
