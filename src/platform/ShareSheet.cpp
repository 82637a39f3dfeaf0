#include "platform/ShareSheet.h"

#include "platform/PhoneSheet.h"

Answer<bool> ShareSheet::share(const std::string& subject, const std::string& text, const std::string&) {
  if (behaviour != Behaviour::Works) return answerLater(behaviour, false);
  Answer<bool> answer;
  [](std::string subject, std::string text, Answer<bool> answer) -> Task<> {
    constexpr int send = 0;
    PhoneSheet sheet{
        .title = "PhoneSheet_share", .details = {subject, text}, .choices = {"PhoneSheet_send", "PhoneSheet_cancel"}};
    auto asking = PhoneSheet::ask(sheet);
    int choice = co_await asking;
    answer.give(choice == send);
  }(subject, text, answer);
  return answer;
}
