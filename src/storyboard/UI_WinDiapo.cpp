#include "storyboard/UI_WinDiapo.h"

#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/QData_Diapo.h"
#include "core/records/QData_VoiceDiapo.h"
#include "engine/Clock.h"
#include "engine/anim/Animator.h"
#include "engine/input/DoubleTap.h"
#include "engine/ui/Slider.h"
#include "heroes/UI_WinWiki.h"
#include "platform/VideoPlayer.h"
#include "services/NotificationManager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/SoundManager.h"
#include "shell/UI_WinOption.h"
#include "storyboard/SlidePicture.h"

FIELDS(UI_WinDiapo, title, pagination, txtStory, btnNext, btnPrev, btnSkip, btnReplay, btnPause, goStory, goTutoriel,
       imgStory, imgTutoriel, txtTutoriel, mask, canvastuto, pauseIcon, videoPlayer, videoBar)
ACTIONS(UI_WinDiapo, SetTriggers)

using GameManager::data;
using GameManager::DiapoIntroID;
using QData_Enum::AnalyticEvent;
using QData_Enum::ModeGameplay;
using QData_Enum::TipeDiapo;

namespace {

AT_START = Features::reset([] {
  UI_WinDiapo::listDiapo = {};
  UI_WinDiapo::videoClip = {};
  UI_WinDiapo::exModeGameplay = 0;
  UI_WinDiapo::news.clear();
});

bool isInSlideshowScene() { return GameManager::CurrentScene() == QData_Enum::SceneLoad::Diapositive; }
bool isIntro(const Ptr<QData_Diapo>& diapo) { return diapo && diapo->id == DiapoIntroID; }

// None where an animation plays.
Picture pictureOf(const QData_Diapo& diapo, int slide) {
  return diapo.diapo.has(slide) ? diapo.diapo[slide] : Picture();
}

std::string textOf(const QData_Diapo& diapo, int option) {
  return QTrad_Manager::GetTexte(diapo.textData->KeyTradAttribut(option), 1);
}

}  // namespace

// --- Life ---

void UI_WinDiapo::onStart() {
  NotificationManager::ClearAllNotifications();
  setText(btnReplay, Data_GameVocab::GetTexte("button_19"));
  setText(btnSkip, Data_GameVocab::GetTexte("button_20"));
  for (auto& button : {btnNext, btnSkip}) onClick(button, [this] { navigate(1); });
  for (auto& button : {btnPrev, btnReplay}) onClick(button, [this] { navigate(-1); });
  onClick(btnPause, [this] { TogglePauseBtn(); });
  if (videoBar) videoBar->changed.add(weak(this, [this](float) { ChangeSliderValue(); }));
  if (videoPlayer) videoPlayer->ended.add(weak(this, [this] { endOfClip(); }));
  if (running) return;
  if (!isInSlideshowScene() || !data) return object().active(false);
  // What was seen is over, but for the introduction and whatever the player asked to see again.
  List<int> unseen;
  for (int id : listDiapo)
    if (!data->diaposVues.contains(id)) unseen.add(id);
  bool again = UI_WinOption::isReview > 0 || (!listDiapo.empty() && listDiapo[0] == DiapoIntroID);
  if (!unseen.empty() || !again) listDiapo = unseen;
  openUI(false);
}

void UI_WinDiapo::onDisabled() {
  stopVoice();
  if (instantiatedPrefab) instantiatedPrefab->destroy();
  data_Diapo = {};
  voiceDiapositive = {};
  listDiapo = {};
  running = false;
}

void UI_WinDiapo::OpenDiapo(Action onDiapoEnds, List<int> diaposIDs) {
  onDiapoEnded = onDiapoEnds;
  openUI(true, diaposIDs);
}

bool UI_WinDiapo::GoBack() {
  auto window = Instance();
  if (!window || !window->running) return false;
  bool seenBefore = window->avoidSceneChange || UI_WinOption::isReview > 0;
  if (!window->isOnFirst())
    window->navigate(-1);
  else if (!seenBefore)
    return false;
  else if (!window->onDiapoEnded)
    window->end();
  return true;
}

// --- Loading ---

Task<> UI_WinDiapo::openUI(bool avoidScenechange, List<int> diapoIDs) {
  avoidSceneChange = avoidScenechange;
  if (!avoidSceneChange && data) data->modeGameplay = +ModeGameplay::Diapositive;
  if (!diapoIDs.empty()) {
    listDiapo = diapoIDs.copy();
    videoClip = {};
  }
  running = true;
  DoubleTap::windowRises(object());
  index = indexVideo = 0;
  data_Diapo = {};
  voiceDiapositive = {};
  object().active(true);
  DiveZiz::Log("::: Lancement de la Diapo :::");
  Task<> loaded = load();
  co_await loaded;
  if (data_Diapo.empty() && videoClip.empty()) {
    DiveZiz::Log("::: Impossible de recuperer les diapo à Jouer :::");
    end();
  } else {
    begin();
  }
}

Task<> UI_WinDiapo::load() {
  List<int> ids = listDiapo;
  if (!ids.empty()) videoClip = {};
  for (int id : ids) {
    auto diapo = co_await DiveZiz::GetDiapositive(id, false);
    if (!diapo || !data) continue;
    List<Ptr<QData_VoiceDiapo>> voices;
    for (int place = 0; place < diapo->allid_Voice.size(); ++place)
      if (auto voice = co_await DiveZiz::GetVoiceDiapositives(diapo->allid_Voice[place], place, false))
        voices.add(voice);
    std::size_t language = data->langue();
    std::string film = language < diapo->videoToPlayUrl.size() ? diapo->videoToPlayUrl[language] : "";
    if (!film.empty()) {
      videoClip.add(film);
    } else if (diapo->count()) {
      data_Diapo.add(diapo);
      voiceDiapositive.add(voices);
    }
    if (MarkAsSeen(*diapo) && !isIntro(diapo))
      news = diapo->tipeDiapo == TipeDiapo::Histoire ? "UI_hudNotification_3" : "UI_hudNotification_4";
  }
}

bool UI_WinDiapo::MarkAsSeen(const QData_Diapo& diapo) {
  if (diapo.noSaveWiki || !data || data->diaposVues.contains(diapo.id)) return false;
  data->diaposVues.add(diapo.id);
  UI_WinWiki::ShowNotif();
  return true;
}

// The introduction comes before all films.
void UI_WinDiapo::begin() {
  bool introFirst = !data_Diapo.empty() && isIntro(data_Diapo[0]) && index == 0;
  videoIsFinish = introFirst || indexVideo >= videoClip.size();
  if (videoIsFinish)
    startSlideshow(index);
  else
    PlayVideoClip();
}

// --- Films ---

void UI_WinDiapo::PlayVideoClip() {
  show(mask, false);
  show(goStory, false);
  show(goTutoriel, false);
  if (instantiatedPrefab) instantiatedPrefab->destroy();
  show(videoPlayer, true);
  if (videoPlayer && videoClip.has(indexVideo))
    videoPlayer->Play(videoClip[indexVideo]);
  else
    endOfClip();
}

void UI_WinDiapo::endOfClip() {
  ++indexVideo;
  show(mask, true);
  if (indexVideo < videoClip.size()) return PlayVideoClip();
  show(videoPlayer, false);
  show(mask, false);
  videoIsFinish = true;
  if (data_Diapo.has(index))
    startSlideshow(index);
  else
    end();
}

void UI_WinDiapo::TogglePauseBtn() {
  if (!videoPlayer) return;
  bool plays = videoPlayer->isPlaying();
  plays ? videoPlayer->Pause() : videoPlayer->Play();
  show(pauseIcon, plays);
}

void UI_WinDiapo::ChangeSliderValue() {
  if (follows || !videoPlayer) return;
  DiveZiz::Log("Ca a deja commencer");
  videoPlayer->frame(static_cast<int>(videoBar->value()));
}

// --- Slides ---

void UI_WinDiapo::startSlideshow(int place) {
  index = place;
  if (instantiatedPrefab) instantiatedPrefab->destroy();
  auto& diapo = *data_Diapo[index];
  diapo.Initialiser(0);
  if (diapo.isDiapoAnime && diapo.prefabAnimeDiapo && canvastuto)
    instantiatedPrefab = &diapo.prefabAnimeDiapo.copy(*canvastuto);
  playVoice();
}

void UI_WinDiapo::onFrame() {
  if (!running) return;
  showControls();
  if (!videoIsFinish || !data_Diapo.has(index)) return;
  auto diapo = data_Diapo[index];
  if (!told && isInSlideshowScene() && isIntro(diapo)) {
    told = true;
    QAnalytic_Manager::SendEvent(AnalyticEvent::Story_IntroJeu_Debut, true);
  }
  int before = diapo->index;
  bool tapped = diapo->fini;
  diapo->Update();
  if (diapo->index != before || diapo->fini != tapped) turnedAt = theClock().realNow();
  if (diapo->fini) return endOfSlideshow();
  if (diapo->index != before || voiceWaits) playVoice();
  DrawSlide();
}

void UI_WinDiapo::endOfSlideshow() {
  stopVoice();
  if (!data_Diapo.has(index + 1) && indexVideo >= videoClip.size()) return end();
  bool afterIntro = isIntro(data_Diapo[index]);
  ++index;
  if (afterIntro && indexVideo < videoClip.size()) {
    videoIsFinish = false;
    PlayVideoClip();
  } else {
    startSlideshow(index);
  }
}

void UI_WinDiapo::end() {
  bool intro = !data_Diapo.empty() && isIntro(data_Diapo.back());
  running = false;
  if (avoidSceneChange) {
    object().active(false);
    if (auto then = std::exchange(onDiapoEnded, nullptr)) then();
    return;
  }
  if (intro) QAnalytic_Manager::SendEvent(AnalyticEvent::Story_IntroJeu_Fin, true);
  leaveScene();
}

// The back key may end it under the loading screen, and two scenes can't change at once.
Task<> UI_WinDiapo::leaveScene() {
  co_await until([] { return !LoadingManager::LoadingScreenActive(); });
  LoadingManager::leave(ModeGameplay::Diapositive);
}

// Of the story, also where its next slideshow begins.
Picture UI_WinDiapo::slideAfter(int show, int place) const {
  if (data_Diapo[show]->diapo.has(place + 1)) return data_Diapo[show]->diapo[place + 1];
  bool goesOn = data_Diapo.has(show + 1) && data_Diapo[show + 1]->tipeDiapo == TipeDiapo::Histoire;
  return goesOn ? pictureOf(*data_Diapo[show + 1], 0) : Picture();
}

void UI_WinDiapo::DrawSlide() {
  auto& diapo = *data_Diapo[index];
  if (diapo.index >= diapo.count()) return;
  setText(title, textOf(diapo, 0));
  bool story = diapo.tipeDiapo == TipeDiapo::Histoire;
  showPage(story);
  show(goStory, story);
  show(goTutoriel, !story);
  Picture slide = pictureOf(diapo, diapo.index);
  int captions = story ? 1 : diapo.nbreChamp;  // The story speaks through the first one.
  for (int place = 0; place < txtTutoriel.size(); ++place) {
    show(txtTutoriel[place], place < captions);
    if (txtTutoriel[place]) txtTutoriel[place]->fit = captions > 1 ? Fit::Shrink : Fit::Wrap;  // They share the room.
  }
  if (story) {
    show(imgStory, !instantiatedPrefab);
    if (imgStory && !instantiatedPrefab) imgStory->Show(slide), imgStory->Prepare(slideAfter(index, diapo.index));
    setText(txtStory, textOf(diapo, 2 + diapo.index));
    return;
  }
  bool english = data && data->langue() == +QData_Enum::Langue::Anglais;
  if (english && diapo.diapoBilingue.has(diapo.index) && diapo.diapoBilingue[diapo.index])
    slide = diapo.diapoBilingue[diapo.index];
  setPicture(imgTutoriel, slide);
  for (int place = 0; place < std::min(txtTutoriel.size(), diapo.nbreChamp); ++place)
    setText(txtTutoriel[place], textOf(diapo, 2 + place + diapo.index * diapo.nbreChamp));
}

// Lessons are single cards, so all that are shown in a row are counted together. Who stands alone needs no number.
void UI_WinDiapo::showPage(bool story) {
  int before = 0, all = 0;
  for (int place = 0; place < data_Diapo.size(); ++place) {
    if (story && place != index) continue;
    if (place < index) before += data_Diapo[place]->count();
    all += data_Diapo[place]->count();
  }
  show(pagination, all > 1);
  setText(pagination, std::to_string(before + data_Diapo[index]->index + 1) + "/" + std::to_string(all));
}

void UI_WinDiapo::playVoice() {
  voiceWaits = LoadingManager::LoadingScreenActive();
  if (voiceWaits) return;
  int slide = data_Diapo[index]->index;
  auto& voices = voiceDiapositive[index];
  if (!voices.has(slide) || !SoundManager::instance) return;
  auto& clips = voices[slide]->Voix_Audio;
  if (clips == nullptr || clips.empty()) return;
  int language = data ? data->langue() : 0;
  bool spoken = clips.has(language) && clips[language];
  if (spoken || clips.has(1)) SoundManager::instance->PlayMusic(spoken ? clips[language] : clips[1]);
}

void UI_WinDiapo::stopVoice() {
  bool spoken = voiceDiapositive.has(index) && !voiceDiapositive[index].empty();
  if (SoundManager::instance && spoken) SoundManager::instance->StopSound();
}

// --- Buttons ---

void UI_WinDiapo::navigate(int way) {
  if (!running) return;
  if (!videoIsFinish) {
    if (!videoPlayer) return;
    videoPlayer->frame(way > 0 ? videoPlayer->frameCount() : 0);
    if (!videoPlayer->isPlaying()) videoPlayer->Play();
    return show(pauseIcon, false);
  }
  if (!data_Diapo.has(index)) return;
  // It has just turned by itself: the tap was for the slide before.
  if (way > 0 && theClock().realNow() < turnedAt + 0.4) return;
  auto& diapo = *data_Diapo[index];
  if (way > 0 && diapo.index >= diapo.count() - 1) {
    diapo.AllAnimeTermine();
    diapo.fini = true;
    return;
  }
  // Who turns back reads slowly: from now on the slides wait for him.
  if (way < 0)
    for (auto& show : data_Diapo) show->modeLecture = QData_Enum::ModeLecture::manuel;
  if (way < 0 && diapo.index == 0) {
    if (!isOnFirst()) startSlideshow(index - 1);
    return;
  }
  SetTriggers(way > 0 ? "avancer" : "reculer");
  diapo.Initialiser(diapo.index + way);
  playVoice();
}

void UI_WinDiapo::SetTriggers(std::string name) {
  auto* animator = instantiatedPrefab ? instantiatedPrefab->inChildren<Animator>() : nullptr;
  if (animator) animator->trigger(name);
}

// Films don't come again by going back.
bool UI_WinDiapo::isOnFirst() const {
  return !data_Diapo.has(index) || (data_Diapo[index]->index == 0 && (index == 0 || indexVideo > 0));
}

void UI_WinDiapo::showControls() {
  bool film = !videoIsFinish;
  for (auto& button : {btnReplay, btnSkip, btnPause}) show(button, film);
  for (auto& button : {btnNext, btnPrev}) show(button, !film);
  show(videoBar, film);
  if (btnPrev) btnPrev->interactable = !isOnFirst();
  if (!film || !videoBar || !videoPlayer) return;
  follows = true;  // The bar follows the film, not the other way round.
  videoBar->max = static_cast<float>(std::max(1, videoPlayer->frameCount()));
  videoBar->value(static_cast<float>(videoPlayer->frame()));
  follows = false;
}
