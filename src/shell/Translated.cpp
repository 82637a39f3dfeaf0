#include "shell/Translated.h"

#include "core/QTrad_Manager.h"
#include "engine/ui/Parts.h"

FIELDS(Translated, key, required)

void Translated::onCreated() {
  listener = QTrad_Manager::OnLangageChanged.add([this](int) { show(); });
  show();
}

void Translated::onDestroyed() { QTrad_Manager::OnLangageChanged.remove(listener); }

void Translated::show() {
  setText(Ref<Label>(object().get<Label>()),
          Data_GameVocab::GetTexte(key) + (required ? " <b><color=#FF9D8A>*</color></b>" : ""));
}
