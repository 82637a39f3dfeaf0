#include "liveops/QPromo_VideoPlayer_UIWidget.h"

FIELDS(QPromo_VideoPlayer_UIWidget, player, btnPlayPause, btnNext, btnPrev, playImage, pauseImage, hider)

void QPromo_VideoPlayer_UIWidget::onCreated() {
  onClick(btnPlayPause, [this] { Play_Pause(); });
  onClick(btnNext, [this] { Next(); });
  onClick(btnPrev, [this] { Prev(); });
  player->ended.add([this] { CheckEnd(); });
}

void QPromo_VideoPlayer_UIWidget::SetPlayList(std::vector<std::string> clips, Action end) {
  playList = std::move(clips);
  OnPlayEnd = std::move(end);
  for (auto& arrow : {btnNext, btnPrev}) show(arrow, playList.size() > 1);  // Alone, it would but begin anew.
  ResetPlayer();
}

void QPromo_VideoPlayer_UIWidget::take(int index) {
  int count = static_cast<int>(playList.size());
  currentClipIndex = count ? (index + count) % count : -1;
  if (!count) return;
  player->Play(playList[currentClipIndex]);
  player->Pause();
}

void QPromo_VideoPlayer_UIWidget::ResetPlayer() {
  take(0);
  show(hider, true);
  showState();
}

void QPromo_VideoPlayer_UIWidget::Play_Pause() {
  if (currentClipIndex < 0) return;
  if (!player->frameCount()) return CheckEnd();  // It can't be played.
  show(hider, false);
  player->isPlaying() ? player->Pause() : player->Play();
  showState();
}

void QPromo_VideoPlayer_UIWidget::Next() {
  take(currentClipIndex + 1);
  Play_Pause();
}

void QPromo_VideoPlayer_UIWidget::Prev() {
  bool stands = !player->isPlaying();
  take(currentClipIndex - 1);
  stands ? Play_Pause() : showState();
}

void QPromo_VideoPlayer_UIWidget::CheckEnd() {
  if (currentClipIndex + 1 < static_cast<int>(playList.size())) return Next();
  Action end = std::exchange(OnPlayEnd, nullptr);
  ResetPlayer();
  if (end) end();
}

void QPromo_VideoPlayer_UIWidget::showState() {
  show(playImage, !player->isPlaying());
  show(pauseImage, player->isPlaying());
}
