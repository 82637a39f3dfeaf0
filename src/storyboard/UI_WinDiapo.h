// Tells the story: films first, then slideshows, one after the other. It stands in the slideshow scene, where the way
// leads on when it has ended, and hidden in the map's scene, where others open it.
//
//   UI_WinDiapo::listDiapo = {11, 12};                          // for the slideshow scene: what it plays
//   UI_WinDiapo::Instance()->OpenDiapo([] { ... }, {13});       // here and now
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/task/Task.h"
#include "engine/type/Value.h"
#include "engine/ui/Parts.h"

class SlidePicture;
class Slider;
class VideoPlayer;
class Animator;
struct QData_Diapo;
struct QData_VoiceDiapo;

class UI_WinDiapo final : public QMonoSingleton<UI_WinDiapo> {
 public:
  DESCRIBED(UI_WinDiapo, Component)

  // What the slideshow scene plays: ids, then films. And the mode (QData_Enum::ModeGameplay) that it leads back from.
  inline static List<int> listDiapo;
  inline static List<std::string> videoClip;
  inline static int exModeGameplay;

  // Words for what the encyclopaedia has got since the map last told, by their key. There is its door; over the
  // pictures a banner would be in the way.
  inline static std::string news;

  // Over the present scene; the action follows at the end. Without one the player may leave early.
  void OpenDiapo(Action onDiapoEnds, List<int> diaposIDs);
  // The phone's back key, while one plays over the scene: a slide back, or out. False when none does.
  static bool GoBack();
  // Without ids it plays the list above. `avoidScenechange` stays in this scene at the end.
  Task<> openUI(bool avoidScenechange, List<int> diapoIDs = {});

  // Tells the animated slide what to do: its own buttons and animations may call this.
  void SetTriggers(std::string name);

  // Puts a slideshow among those that the player has seen, from where the encyclopaedia takes them. False when it was.
  static bool MarkAsSeen(const QData_Diapo& diapo);

  Ref<Label> title, pagination, txtStory;
  Ref<Button> btnNext, btnPrev, btnSkip, btnReplay, btnPause;
  Ref<Object> goStory, goTutoriel;
  Ref<SlidePicture> imgStory;
  Ref<Image> imgTutoriel;
  List<Ref<Label>> txtTutoriel;
  Ref<Object> mask, canvastuto, pauseIcon;  // Between two films; where animated slides stand.
  Ref<VideoPlayer> videoPlayer;
  Ref<Slider> videoBar;

  void onStart() override;
  void onFrame() override;
  void onDisabled() override;

 private:
  Task<> load();
  void begin();
  void PlayVideoClip();
  void endOfClip();
  void endOfSlideshow();
  void end();
  Task<> leaveScene();
  void navigate(int way);
  void startSlideshow(int place);
  Picture slideAfter(int show, int place) const;
  void DrawSlide();
  void showPage(bool story);
  void playVoice();
  bool voiceWaits = false;  // Nobody listens under the loading screen.
  void stopVoice();
  void TogglePauseBtn();
  void ChangeSliderValue();
  void showControls();
  bool isOnFirst() const;

  List<Ptr<QData_Diapo>> data_Diapo;
  List<List<Ptr<QData_VoiceDiapo>>> voiceDiapositive;  // By slideshow, then by slide.
  int index = 0, indexVideo = 0;
  double turnedAt = -1;  // By itself, on the clock's real time.
  bool running = false, videoIsFinish = true, avoidSceneChange = false, follows = false, told = false;
  Action onDiapoEnded;
  Ref<Object> instantiatedPrefab;  // The animated slides in play.
};
