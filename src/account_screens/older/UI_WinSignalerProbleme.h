// Tells the studio about a problem, with the player's saved games. The newer form is QWorld_UI_SignalerProbleme. Two
// names that the settings know are no names, but switches for developers.
#pragma once

#include "account_screens/QWorld_AlertObject_Comp.h"
#include "shell/ICoreBaseUIModal.h"

class UI_WinSignalerProbleme final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(UI_WinSignalerProbleme, Component)

  Ref<TextField> NameField, EmailField, PhoneField, DetailsField;
  Ref<QWorld_AlertObject_Comp> emailAlert;
  Ref<Object> Loadpanel;
  Ref<Label> txt_TextNotice;
  Ref<Button> CloseBtn, ClosePanel, SubmitBtn, WhatsappBtn;

  // A text to begin with.
  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args&) override { return false; }

 private:
  void close();
  void Report();
  // Tells how it went also to who has closed the form meanwhile.
  static Task<> send(Ref<UI_WinSignalerProbleme> form, Task<bool> sending);
  bool obeyDeveloper(const std::string& name);
};
