#include "engine/sound/Mixer.h"

#include <thread>

#include "engine/Log.h"

namespace {

// What -50 decibels leave is still heard in a quiet room; who turned a volume down that far wants none.
float gainOf(float decibels) { return decibels > -50 ? std::pow(10.f, decibels / 20) : 0; }

// The device's filter always bends at 250 hertz, so a cut-off decides how much is left there.
float bassOf(float cutOff) { return 1 / std::hypot(1.f, cutOff / 250); }

}  // namespace

Mixer& theMixer() {
  static Mixer& mixer = *new Mixer;  // Voices may outlive everything else.
  return mixer;
}

void Mixer::open() {
  askForSpeaker();
  asked.wait_for(std::chrono::seconds(1));  // Else the first sounds are lost.
  takeSpeaker();
  if (!speaker) logInfo("there is no sound device: the game is silent until there is one");
}

void Mixer::reset() { *this = Mixer(); }

// Who unplugs his headset goes on listening elsewhere, and who plugs one in later hears the game from then on.
void Mixer::replaceLostSpeaker(double seconds) {
  if (speaker && speaker->isLost()) {
    speaker = nullptr;
    for (Playing& playing : all) playing.sound = 0;
    untilNextSpeaker = 0.3;
  }
  if (untilNextSpeaker > 0 && (untilNextSpeaker -= seconds) <= 0) askForSpeaker();
  takeSpeaker();
}

// On a thread of its own: a sound service that hangs answers after half a minute, or never.
void Mixer::askForSpeaker() {
  std::packaged_task<std::unique_ptr<Speaker>()> ask(Speaker::open);
  asked = ask.get_future();
  std::thread(std::move(ask)).detach();
}

// Loops begin there anew; all else is over soon.
void Mixer::takeSpeaker() {
  if (!asked.valid() || asked.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
  speaker = asked.get();
  untilNextSpeaker = speaker ? 0 : 3;
  if (!speaker) return;
  hear();
  for (Playing& playing : all) {
    playing.sent = settings(playing.tone);
    if (!playing.sent.loop || playing.clip.seconds() <= 0) continue;
    playing.time = 0;
    playing.sound = speaker->start(playing.clip, playing.sent);
    if (playing.sound && playing.paused) speaker->pause(playing.sound, true);
  }
}

void Mixer::update(double seconds) {
  if (held) return;
  replaceLostSpeaker(seconds);
  if (speaker) speaker->update();
  std::erase_if(all, [&](Playing& playing) {
    if (!playing.once) playing.tone = *playing.voice;
    auto now = settings(playing.tone);
    double length = playing.clip.seconds();
    if (!playing.paused) playing.time += seconds * now.pitch;
    if (now.loop && length > 0) playing.time = std::fmod(playing.time, length);
    // The device is a little behind the clock: its last notes ring out.
    if (playing.time >= length && (!playing.sound || speaker->ended(playing.sound))) {
      if (playing.sound) speaker->stop(playing.sound);
      return true;
    }
    if (playing.sound && now != playing.sent) speaker->set(playing.sound, playing.sent = now);
    return false;
  });
}

void Mixer::playOnce(const Clip& clip, const Tone& tone) {
  constexpr double moment = 0.03;
  bool heard = std::any_of(all.begin(), all.end(), [&](const Playing& one) {
    return !one.voice && one.clip == clip && one.tone.pitch == tone.pitch && one.time < moment;
  });
  if (!heard) start({.clip = clip, .tone = tone});
}

void Mixer::start(Playing playing) {
  if (!playing.clip) return;
  playing.sent = settings(playing.tone);
  if (speaker && playing.clip.seconds() > 0) playing.sound = speaker->start(playing.clip, playing.sent);
  all.push_back(std::move(playing));
}

Mixer::Playing* Mixer::own(const Voice& voice) {
  auto found = std::find_if(all.begin(), all.end(), [&](const Playing& p) { return p.voice == &voice && !p.once; });
  return found == all.end() ? nullptr : &*found;
}

void Mixer::pause(Playing& playing, bool on) {
  playing.paused = on;
  if (playing.sound) speaker->pause(playing.sound, on);
}

void Mixer::stop(const Voice& voice, bool shortOnes) {
  std::erase_if(all, [&](const Playing& playing) {
    bool ends = playing.voice == &voice && (shortOnes || !playing.once);
    if (ends && playing.sound) speaker->stop(playing.sound);
    return ends;
  });
}

bool Mixer::set(const std::string& parameter, float value) {
  for (Group& group : groups) {
    if (parameter == group.name + "Volume")
      group.decibels = value;
    else if (parameter == "HP" + group.name + "Frequency")
      group.highPass = value;
    else
      continue;
    hear();
    return true;
  }
  return false;
}

const Mixer::Group* Mixer::find(const std::string& name) const {
  auto found = std::find_if(groups.begin(), groups.end(), [&](const Group& group) { return group.name == name; });
  return found == groups.end() ? nullptr : &*found;
}

Speaker::Settings Mixer::settings(const Tone& tone) const {
  const Group* group = find(tone.group);
  return {.gain = tone.volume * (group ? gainOf(group->decibels) : 1),
          .pitch = std::max(tone.pitch, 0.01f),
          .pan = std::clamp(tone.pan, -1.f, 1.f),
          .bass = group ? bassOf(group->highPass) : 1,
          .loop = tone.loop};
}

void Mixer::volume(Volume value) {
  hearing = value;
  hear();
}

void Mixer::hear() {
  if (speaker) speaker->volume(hearing * gainOf(groups[0].decibels));
}

void Mixer::pause(bool on) {
  held = on;
  if (speaker) speaker->pause(on);
}
