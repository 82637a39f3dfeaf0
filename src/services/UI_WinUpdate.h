// Offers new content, shows how it comes, and what it brings. The first scene opens it with what the check found.
#pragma once

#include "engine/object/Template.h"
#include "engine/ui/Parts.h"
#include "engine/ui/Slider.h"
#include "services/DlcManifest.h"

// One thing that a release brings.
class UI_Comp_Update final : public Component {
 public:
  DESCRIBED(UI_Comp_Update, Component)

  Ref<Image> illustration_img;
  Ref<Label> description_txt;
};

class UI_WinUpdate final : public Component {
 public:
  DESCRIBED(UI_WinUpdate, Component)

  enum class Panel { Available, OnGoing, Done, Failed, Required };

  inline static Ref<UI_WinUpdate> Instance;

  Ref<Label> txt_Title, AlertText, UpdateName, UpdateSize, txt_message1, txt_message2;
  Ref<Label> txt_txtRequiertTelechargement, txt_txtEnAttenteDeConnexion, DownloadText;
  Ref<Object> DownloadAvailablePanel, DownloadOnGoingPanel, DownloadDonePanel, DownloadFailedPanel,
      DownloadRequiredPanel;
  Ref<Button> DownloadAvailableInfosButton, DownloadOnGoingInfosButton, DownloadDoneInfosButton,
      DownloadFailedInfosButton;
  Ref<Button> DownloadBtn, RetryBtn, StartDownloadBtn, OkBtn, CloseBtn;
  Ref<Slider> DownloadProgress;
  Ref<Object> FeaturesView, FeaturesContainer;
  Template FeatureBase, InfosWebViewBase;
  std::string InfosURL;
  int totalVersionsCount = 0;
  bool retry = false;

  // With nothing to bring it goes on at once.
  void Open(int version_count, std::int64_t size, Action onDownloadComplete);
  // The game can't go on without: the button looks for it once more.
  void OpenForDownloadRequired(Action StartDownloadAction);
  void SwitchPanel(Panel panel);
  void StartUpdate();
  void OnProgress(int downloaded, float percent_version);
  void OpenInfoURL();
  void CloseWin() { object().active(false); }

  void onCreated() override;
  void onStart() override;

 private:
  std::array<Ref<Button>, 4> infosButtons() const;
  void readInfosURL();
  void showFeature(const UpdateFeatures& feature);
};
