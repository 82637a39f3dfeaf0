// The ground of a panel is only there while something stands on it.
#pragma once

#include "engine/draw/Image.h"

class QWorldMapSystem_AutoHide_Comp final : public Component {
 public:
  DESCRIBED(QWorldMapSystem_AutoHide_Comp, Component)

  void onStart() override;
  void onFrame() override;
};
