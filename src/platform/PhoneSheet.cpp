#include "platform/PhoneSheet.h"

namespace {

PhoneSheet::Shower& sheetShower() {
  static PhoneSheet::Shower one;
  return one;
}

}  // namespace

void PhoneSheet::setShower(Shower shower) { sheetShower() = std::move(shower); }

Answer<int> PhoneSheet::ask(PhoneSheet sheet) {
  Answer<int> answer;
  if (!sheetShower() || !sheetShower()(sheet, [answer](int choice) { answer.give(choice); })) answer.give(left);
  return answer;
}
