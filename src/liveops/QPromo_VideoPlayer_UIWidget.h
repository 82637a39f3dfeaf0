// Plays some short films one after the other, with buttons to stop and to go on.
#pragma once

#include "engine/ui/Parts.h"
#include "platform/VideoPlayer.h"

class QPromo_VideoPlayer_UIWidget final : public Component {
 public:
  DESCRIBED(QPromo_VideoPlayer_UIWidget, Component)

  Ref<VideoPlayer> player;
  Ref<Button> btnPlayPause, btnNext, btnPrev;
  Ref<Object> playImage, pauseImage;  // on the first button
  Ref<Object> hider;                  // covers the film until it plays

  // Takes these films, by their addresses. `OnPlayEnd` runs after the last one.
  void SetPlayList(std::vector<std::string> clips, Action OnPlayEnd);
  void Play_Pause();
  void Next();
  // Another one stands still when the last one played, and plays when it stood.
  void Prev();
  void ResetPlayer();

  void onCreated() override;

 private:
  void take(int index);
  void CheckEnd();
  void showState();

  std::vector<std::string> playList;
  int currentClipIndex = -1;
  Action OnPlayEnd;
};
