#include "platform/Adverts.h"

#include <set>

#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "platform/PhoneSheet.h"

namespace {

// Holds "yes" or "no", once the player has said so.
std::string consent() { return Folders::home() + "/phone/advert-consent"; }

std::set<std::string>& ready() {
  static std::set<std::string> units;
  return units;
}
Adverts::Player& player() {
  static Adverts::Player one;
  return one;
}

}  // namespace

Answer<bool> Adverts::start() { return answerLater(behaviour, behaviour == Behaviour::Works); }

bool Adverts::hasConsent() { return Files::read(consent()).value_or("") == "yes"; }
bool Adverts::consentObtained() { return Files::exists(consent()); }
void Adverts::forgetConsent() { Files::remove(consent()); }

Answer<bool> Adverts::askConsent(bool) {
  return consentObtained() ? answerLater(behaviour, hasConsent()) : changeConsent();
}

Answer<bool> Adverts::changeConsent() {
  if (behaviour != Behaviour::Works) {
    logWarning("consent error is: the service " + nameOf(behaviour));
    return answerLater(behaviour, hasConsent());
  }
  Answer<bool> answer;
  [](Answer<bool> answer) -> Task<> {
    constexpr int allow = 0, refuse = 1;
    PhoneSheet sheet{.title = "PhoneSheet_adverts",
                     .message = "PhoneSheet_advertConsent",
                     .choices = {"PhoneSheet_allow", "PhoneSheet_refuse"}};
    auto asking = PhoneSheet::ask(sheet);
    int choice = co_await asking;
    if (choice == allow || choice == refuse) Files::write(consent(), choice == allow ? "yes" : "no");
    answer.give(hasConsent());
  }(answer);
  return answer;
}

Answer<std::string> Adverts::load(const std::string& unit, const std::string&) {
  if (behaviour == Behaviour::Refuses && !isReady(unit)) return answerLater<std::string>(behaviour, "No fill");
  if (behaviour != Behaviour::Silent) ready().insert(unit);
  return answerLater<std::string>(behaviour, "");
}

bool Adverts::isReady(const std::string& unit) { return ready().contains(unit); }

Answer<AdvertEnd> Adverts::show(const std::string& unit, Action opened) {
  Answer<AdvertEnd> end;
  auto ended = [end](bool watched) { end.give(watched ? AdvertEnd::Watched : AdvertEnd::Left); };
  bool shown = ready().erase(unit) && behaviour == Behaviour::Works && player() && player()(ended);
  if (!shown) return answerLater(Behaviour::Works, AdvertEnd::Failed);
  if (opened) opened();
  return end;
}

void Adverts::setPlayer(Player one) { player() = std::move(one); }
