// Effects, numbers and thrown things: made once and shown again and again, so that a blow costs no more than its frame
// has.
#pragma once

#include "engine/object/Component.h"
#include "engine/object/Template.h"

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
  void onEnabled() override { destroyChrono = longest; }
  void onFrame() override;

 private:
  friend Object& EffectPool::take(const Template&, Object&);
  static constexpr float longest = 10;  // seconds; nothing stays for ever
  std::string name;                     // its template
  float destroyChrono = longest;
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
