#include "account_screens/PasswordEye.h"

FIELDS(PasswordEye, field, button, icon, eyeOpenIcon, eyeClosedIcon)

void PasswordEye::onCreated() {
  onClick(button, [this] {
    if (!field) return;
    field->masked = !field->masked;
    setPicture(icon, field->masked ? eyeClosedIcon : eyeOpenIcon);
  });
}
