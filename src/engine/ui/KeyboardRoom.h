// Makes room for the phone's keyboard. The first child of a window's root, before the panel, which gives way so that
// the field that is typed in stays in sight. The keyboard's last key leads from field to field. On this machine a plate
// stands for the keyboard, with the two keys that a computer's own may lack: paste, and next or done.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/TextField.h"

class KeyboardRoom final : public Component {
 public:
  DESCRIBED(KeyboardRoom, Component)

  Ref<Object> moves, plate;
  Ref<Label> kind;
  Ref<Button> paste, next;
  Ref<Image> nextIcon;
  Picture nextPicture, donePicture;

  // That of the window in which something stands; none without one.
  static KeyboardRoom* around(const Object& part);
  // Whether the last touch of that window has put its keyboard away. It should do nothing else: what was typed is dear.
  static bool tookTouch(const Object& window);
  // The field that comes next in the form; none after the last.
  TextField* after(const TextField& from) const;

  void onCreated() override;
  void onFrame() override;
  void onBeforeDrawing() override;

 private:
  TextField* typedIn() const;
  float neededFor(const TextField& typed) const;

  Ref<TextField> field;  // that was typed in last
  float lift = 0;
  bool putAway = false;
};
