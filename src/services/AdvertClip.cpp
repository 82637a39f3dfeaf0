#include "services/AdvertClip.h"

#include "core/Features.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "platform/Adverts.h"
#include "shell/QCore_UIManager.h"

FIELDS(AdvertClip, length, progress, timeLeft, leave, thanks, scenes)

AT_START = Features::service([] {
  Adverts::setPlayer([](AdvertClip::Ended ended) { return QCore_UIManager::OpenModal<AdvertClip>({ended}, true); });
});

bool AdvertClip::OpenModal(const Args& parameters) {
  ended = arg<Ended>(parameters, 0);
  if (!ended) return false;
  for (auto& button : {leave, thanks})
    onClick(button, [this] {
      tell();
      QCore_UIManager::CloseModal(this, true);
    });
  show(thanks, false);
  return true;
}

void AdvertClip::onFrame() {
  // A frame that lasted longer was no watching: the phone slept, or the player was elsewhere.
  constexpr float longest = 0.25f;
  played = std::min(length, played + std::min(longest, theClock().realDelta()));
  bool over = played >= length;
  if (progress) progress->value(played / length, false);
  setText(timeLeft, replaced(Data_GameVocab::GetTexte(over ? "Advert_over" : "Advert_left"), "#X",
                             std::to_string(static_cast<int>(std::ceil(length - played)))));
  show(leave, !over);
  show(thanks, over);
  auto now = static_cast<std::size_t>(played / length * static_cast<float>(scenes.size()));
  for (std::size_t i = 0; i < scenes.size(); ++i) show(scenes[i], i == std::min(now, scenes.size() - 1));
}

void AdvertClip::tell() {
  if (auto tellNow = std::exchange(ended, nullptr)) tellNow(played >= length);
}
