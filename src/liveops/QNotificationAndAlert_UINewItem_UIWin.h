// Shows one new thing: a skill, a glyph, an epic stage, or whatever it is told. Arguments:
//   0 a NewItemWindowsType, 1 a second title, 2 name, 3 description, 4 picture, 5 title (Custom only),
//   6 what lies behind, 7 what the button does, 8 the gem colour of a skill, 9 a figure in place of what lies behind,
//   10 what happens when it is closed, 11 how many more of its kind are new
#pragma once

#include "engine/anim/Animator.h"
#include "engine/type/Enum.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

ENUM(NewItemWindowsType, None, Skill, Glyphe, EpicBattle, Custom)

class QNotificationAndAlert_UINewItem_UIWin final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QNotificationAndAlert_UINewItem_UIWin, Component)

  // Where the new thing is shown, in pixels: it flies off from there.
  inline static Vec2 IllustrationPosition;

  Ref<Label> title, secondTitle, nomObject, description, others;
  Ref<Image> illustrationObject, illustrationBackGround, back;
  Ref<Button> btnAction, btnClose;
  // Beside the panel: the first passes over the thing's coming, then the second closes the window.
  Ref<Button> btnPass, btnCLoseBackGround;
  Picture placeHolderEpic;
  Ref<Animator> animator;
  std::string animationTrigger1, animationTrigger2;  // to pass over its coming, and to go

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override;
  bool RefreshWindow(const Args&) override { return true; }
  bool AllowMultipleInstances() const override { return true; }

  // For the window's animation. The thing has come; but nobody loses a skill by a tap beside it.
  void ActiveCLoseBack();
  void StopHere();
  // Closes it with a last movement.
  void Close();

  void onFrame() override;

 private:
  NewItemWindowsType windowsType = NewItemWindowsType::None;
  bool close = false;
  Action closed;
};
