#include "platform/Adverts.h"

#include "engine/file/Files.h"
#include "engine/file/Folders.h"

namespace {

// The file stands as long as there is consent.
std::string consent() { return Folders::home() + "/phone/advert-consent"; }

}  // namespace

Answer<bool> Adverts::start() { return answerLater(behaviour, behaviour == Behaviour::Works); }

bool Adverts::hasConsent() { return Files::exists(consent()); }

Answer<bool> Adverts::askConsent() {
  if (behaviour == Behaviour::Works) Files::write(consent(), "yes");
  return answerLater(behaviour, hasConsent());
}

void Adverts::resetConsent() { Files::remove(consent()); }
