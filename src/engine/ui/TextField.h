// A line, or several, that the player types.
#pragma once

#include "engine/Event.h"
#include "engine/draw/Label.h"
#include "engine/ui/Control.h"

// What the player types, so that the phone shows the right keys.
ENUM(KeyboardKind, Text, Email, Phone, Password)

class TextField final : public Control {
 public:
  DESCRIBED(TextField, Control)
  TextField() { springs = false; }

  Ref<Label> label;   // Shows the text. Its parent is the window through which a longer one is seen.
  Ref<Object> caret;  // Hangs in the label's object, at its lower left.
  Ref<Object> hint;   // Shown while there is no text.
  Picture typingPicture, wrongPicture;

  KeyboardKind keyboard = KeyboardKind::Text;
  bool wrong = false;
  bool masked = false;  // A password.
  bool multiline = false;
  int longest = 0;  // In 16-bit units; 0 is no limit.

  const std::string& text() const { return written; }
  // Tells of a change, also when code makes it, unless told otherwise.
  void text(std::string to, bool tell = true);
  Event<std::string> changed;
  // The player is done with it.
  Event<std::string> ended;

  bool typing() const { return edits; }
  void type() { edit(true); }
  // The keyboard's last key: on to the next field of the form (see KeyboardRoom.h), or done.
  void goOn();

  void onTap() override;
  void onPointerDown(const Touch& touch) override;
  void onType(const std::string& typed, std::vector<Key>& keys) override;
  void onFrame() override;
  void onDisabled() override;
  void onBeforeDrawing() override;

 protected:
  const Picture* statePicture() const override;

 private:
  bool answer(Key key);
  void insert(std::string typed);
  std::size_t before(std::size_t place) const;
  std::size_t after(std::size_t place) const;
  void edit(bool on);
  void showText();
  void showCaret();

  std::string written;
  std::size_t place = 0;  // Of the caret, in bytes.
  bool edits = false;
  double movedAt = 0;
};
