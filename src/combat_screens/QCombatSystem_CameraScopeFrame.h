// Fits three frames of a scene to the shape of the screen: for each shape a table tells where they stand.
#pragma once

#include "engine/object/Component.h"

// One shape: width by height, times 100, cut to a whole number. 0 is for all others.
struct QCombatSystem_CameraScopeFrameData {
  DESCRIBED(QCombatSystem_CameraScopeFrameData)
  int AspectRatio = 0;
  Vec3 Big_Position, Big_Scale, Medium_Position, Medium_Scale, Small_Position, Small_Scale;
};

struct QCombatSystem_CameraScopeFrame_Asset {
  DESCRIBED(QCombatSystem_CameraScopeFrame_Asset)
  List<Ptr<QCombatSystem_CameraScopeFrameData>> Datas;
};

class QCombatSystem_CameraScopeFrame final : public Component {
 public:
  DESCRIBED(QCombatSystem_CameraScopeFrame, Component)

  Ptr<QCombatSystem_CameraScopeFrame_Asset> Asset;  // data/CameraFrameParams.json where none is given.
  Ref<Object> Big_Frame, Medium_Frame, Small_Frame;

  // Takes the row of this shape, of its round ten, or the one for all others. Gives the shape whose row it is; the one
  // asked for where none fits.
  int SetValues(int aspectKey);

  void onFrame() override;

 private:
  Ptr<QCombatSystem_CameraScopeFrameData> _datas = make<QCombatSystem_CameraScopeFrameData>();
  int lastKeyAspect = -1;
};
