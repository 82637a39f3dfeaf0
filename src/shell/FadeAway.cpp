#include "shell/FadeAway.h"

#include "engine/anim/Animator.h"
#include "engine/anim/Tween.h"
#include "engine/object/SceneFile.h"
#include "engine/object/World.h"
#include "engine/sound/Mixer.h"

void fadeAway(Object& screen) {
  auto* animator = screen.get<Animator>();
  if (theWorld().draw && screen.activeInTree() && animator && animator->hasState("Out")) {
    Object& looks = copyLooks(screen, *screen.parent());
    auto& leaving = looks.add<Animator>();
    leaving.animation = animator->animation;
    leaving.mute = true;
    leaving.play("Out");
    after(looks, 0.16f, [&looks] { looks.destroy(); }).realTime();
    theMixer().playOnce("ui/close");
  }
  screen.destroy();
}
