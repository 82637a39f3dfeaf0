// Plays a film from an address. There is no decoder on this machine, so a local film is a series of pictures: the
// address "art:slides/storm" shows slides/storm-1, slides/storm-2 and so on. A film that can't be played ends at once.
#pragma once

#include "engine/Event.h"
#include "engine/draw/Image.h"

class VideoPlayer final : public Component {
 public:
  DESCRIBED(VideoPlayer, Component)

  float framesPerSecond = 12;

  void Play(const std::string& url);
  void Play() { playing = frameCount() > 0; }
  void Pause() { playing = false; }
  bool isPlaying() const { return playing; }
  int frame() const { return static_cast<int>(at); }
  void frame(int to);
  int frameCount() const { return static_cast<int>(pictures.size()); }

  Event<> ended;

  void onFrame() override;

 private:
  std::vector<Picture> pictures;
  float at = 0;
  bool playing = false;
};
