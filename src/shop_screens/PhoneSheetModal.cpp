#include "shop_screens/PhoneSheetModal.h"

#include "core/Features.h"
#include "core/QTrad_Manager.h"
#include "engine/input/DoubleTap.h"
#include "shell/QCore_UIManager.h"

FIELDS(PhoneSheetModal, title, details, price, message, choices, close)

AT_START = Features::service([] {
  PhoneSheet::setShower([](const PhoneSheet& sheet, PhoneSheetModal::Answered answered) {
    return QCore_UIManager::OpenModal<PhoneSheetModal>({sheet, answered}, true);
  });
});

bool PhoneSheetModal::OpenModal(const Args& parameters) {
  auto sheet = arg<PhoneSheet>(parameters, 0);
  std::string lines;
  for (auto& line : sheet.details)
    if (!line.empty()) lines += (lines.empty() ? "" : "\n") + line;
  setText(title, sheet.title.starts_with("PhoneSheet_") ? vocab(sheet.title) : sheet.title);
  setText(details, lines);
  setText(price, sheet.price);
  setText(message, sheet.message.empty() ? "" : vocab(sheet.message));
  show(details, !lines.empty());
  show(price, !sheet.price.empty());
  show(message, !sheet.message.empty());
  auto end = [this](int choice) {
    tell(choice);
    QCore_UIManager::CloseModal(this, true);
  };
  for (int i = 0; i < choices.size(); ++i) {
    bool offered = i < static_cast<int>(sheet.choices.size());
    show(choices[i], offered);
    if (!offered) continue;
    setText(choices[i], vocab(sheet.choices[i]));
    onClick(choices[i], [end, i] { end(i); });
  }
  onClick(close, [end] { end(PhoneSheet::left); });
  answered = arg<Answered>(parameters, 1);
  // "Buy" may lie where the price was: three slow taps there spend no money.
  DoubleTap::waitsForCalm(object());
  return true;
}

void PhoneSheetModal::tell(int choice) {
  if (auto tellNow = std::exchange(answered, nullptr)) tellNow(choice);
}
