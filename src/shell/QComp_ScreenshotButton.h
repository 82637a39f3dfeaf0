// Saves what the screen shows to the photo gallery.
#pragma once

#include "engine/ui/Button.h"

class QComp_ScreenshotButton final : public Component {
 public:
  DESCRIBED(QComp_ScreenshotButton, Component)

  Ref<Button> Trigger;
  std::string FolderName = "SelvaneZVX";  // The album.
  std::string InPrefix;                   // A word for the file's name.
  bool UseGameManager = false;            // Numbers the files.
  Ref<Object> AnimatorSceneObject;        // Shows that it worked.

  Task<> TakeScreenshot();

  void onStart() override;

 private:
  std::string fileName() const;
};
