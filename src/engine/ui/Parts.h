// For windows and screens: what to do with a part that a template may have left out. It is skipped then.
#pragma once

#include "engine/draw/Image.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

inline void show(const Ref<Object>& part, bool on) {
  if (part) part->active(on);
}
// The object of a component: its label, its button.
template <class T>
requires std::is_base_of_v<Component, T>
void show(const Ref<T>& part, bool on) {
  if (part) part->object().active(on);
}

inline void setText(const Ref<Label>& label, std::string_view text) {
  if (label && label->text != text) label->text = text;
}
// A button's caption.
inline void setText(const Ref<Button>& button, std::string_view text) {
  if (button) setText(Ref<Label>(button->object().inChildren<Label>()), text);
}

inline void setPicture(const Ref<Image>& image, const Picture& picture) {
  if (image) image->picture = picture;
}

// In place of all that code had added to it before.
inline void onClick(const Ref<Button>& button, Action action) {
  if (button) button->onClick(std::move(action));
}
