// Shows what the phone itself asks: its store, or an operator. On a real phone this lies outside the game, so it looks
// like nothing in it.
#pragma once

#include "engine/ui/Parts.h"
#include "platform/PhoneSheet.h"
#include "shell/ICoreBaseUIModal.h"

class PhoneSheetModal final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(PhoneSheetModal, Component)
  using Answered = std::function<void(int choice)>;

  Ref<Label> title, details, price, message;
  List<Ref<Button>> choices;
  Ref<Button> close;

  // The sheet, and who waits for the answer.
  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args&) override { return false; }
  bool ClosesOnBackKey() const override { return true; }
  void onDestroyed() override { tell(PhoneSheet::left); }

 private:
  void tell(int choice);
  Answered answered;
};
