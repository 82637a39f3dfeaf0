// A map's button for the studio's announcements, or for its missions, with the number that nobody has looked at.
// Lessons can point at it. It stands on no map today.
#pragma once

#include "engine/ui/Parts.h"

class QComp_AnnonceButton final : public Component {
 public:
  DESCRIBED(QComp_AnnonceButton, Component)
  enum class TargetType { Annonce, Mission };

  int targetType = 0;
  Ref<Object> CountBadge;
  Ref<Label> CountBadgeText, txt_name;
  Ref<Button> Trigger;

  // The first of this kind in the scene.
  static Ref<Button> find(TargetType type);

  void DisplayHelperOnAnnonce() { help(true); }
  void DisplayHelperOnMission() { help(true); }
  void HideHelperOnAnnonce() { help(false); }
  void HideHelperOnMission() { help(false); }

  void onStart() override;
  void onFrame() override;

 private:
  // A hand below the button, called "Finger_Hint".
  void help(bool on);
};
