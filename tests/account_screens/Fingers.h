// What a player does with a form.
#pragma once

#include "Testing.h"
#include "engine/input/DoubleTap.h"
#include "engine/input/Input.h"
#include "engine/ui/TextField.h"

inline void tap(const Touchable& part) {
  while (DoubleTap::isUnseen(part.object())) frames(1);
  theInput().press(part.object().worldBox().centre());
  frames(2);
  theInput().release();
  frames(2);
}

inline void write(TextField& field, const std::string& text) {
  tap(field);
  ASSERT_TRUE(field.typing()) << field.object().path();
  field.text("");
  theInput().type(text);
  frames(2);
}
