#include "account_screens/QWorld_AlertObject_Comp.h"

#include "core/QTrad_Manager.h"
#include "engine/Clock.h"

FIELDS(QWorld_AlertObject_Comp, txtAlert, field)

void QWorld_AlertObject_Comp::onCreated() {
  if (!field) return;
  field->changed.add(weak(this, [this](const std::string&) { HideAlert(); }));
}

void QWorld_AlertObject_Comp::ShowAlert(const std::string& text) {
  static Ref<QWorld_AlertObject_Comp> last;
  if (last) last->HideAlert();  // That field may be right by now: each answer names one.
  last = this;
  object().active(true);
  setText(txtAlert, text);
  if (!field) return;
  field->wrong = true;
  shake();
}

void QWorld_AlertObject_Comp::HideAlert() {
  object().active(false);
  if (field) field->wrong = false;
}

// Twice to and fro.
Task<> QWorld_AlertObject_Comp::shake() {
  constexpr double length = 0.25;
  for (double begin = theClock().realNow(), passed = 0; passed < length; passed = theClock().realNow() - begin) {
    if (!field) co_return;
    field->object().pose({.shift = {8 * static_cast<float>(std::sin(passed / length * 4 * M_PI)), 0}});
    co_await nextFrame();
  }
  if (field) field->object().pose({});
}

void alert(const Ref<QWorld_AlertObject_Comp>& beside, const char* key) {
  if (beside) beside->ShowAlert(Data_GameVocab::GetTexte(key));
}
