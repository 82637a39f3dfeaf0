#include "platform/VideoPlayer.h"

#include "engine/Clock.h"

FIELDS(VideoPlayer, framesPerSecond)

void VideoPlayer::Play(const std::string& url) {
  pictures.clear();
  if (url.starts_with("art:"))
    for (int number = 1;; ++number) {
      std::string name = url.substr(4) + "-" + std::to_string(number);
      if (!Picture::exists(name)) break;
      pictures.emplace_back(name);
    }
  at = 0;
  playing = true;
}

void VideoPlayer::frame(int to) { at = static_cast<float>(std::clamp(to, 0, std::max(0, frameCount() - 1))); }

void VideoPlayer::onFrame() {
  if (!playing) return;
  at += theClock().realDelta() * framesPerSecond;
  if (frame() < frameCount()) {
    if (auto* image = object().get<Image>()) image->picture = pictures[frame()];
    return;
  }
  frame(frameCount() - 1);
  playing = false;
  ended();
}
