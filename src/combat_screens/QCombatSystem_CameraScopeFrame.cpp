#include "combat_screens/QCombatSystem_CameraScopeFrame.h"

#include "core/DiveZiz_Json.h"
#include "engine/Numbers.h"
#include "engine/draw/Screen.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "engine/type/Json.h"

FIELDS(QCombatSystem_CameraScopeFrameData, AspectRatio, Big_Position, Big_Scale, Medium_Position, Medium_Scale,
       Small_Position, Small_Scale)
FIELDS(QCombatSystem_CameraScopeFrame_Asset, Datas)
FIELDS(QCombatSystem_CameraScopeFrame, Asset, Big_Frame, Medium_Frame, Small_Frame)

namespace {
constexpr char table[] = "data/CameraFrameParams.json";
}

void QCombatSystem_CameraScopeFrame::onFrame() {
  Vec2 screen = Screen::size();
  int key = toInt(screen.x / screen.y * 100);
  if (!_datas) return;
  if (key != lastKeyAspect) {
    key = SetValues(key);
    auto place = [](const Ref<Object>& frame, Vec3 position, Vec3 scale) {
      if (!frame) return;
      frame->worldPosition(position);
      frame->scale(scale);
    };
    place(Big_Frame, _datas->Big_Position, _datas->Big_Scale);
    place(Medium_Frame, _datas->Medium_Position, _datas->Medium_Scale);
    place(Small_Frame, _datas->Small_Position, _datas->Small_Scale);
  }
  lastKeyAspect = key;
}

int QCombatSystem_CameraScopeFrame::SetValues(int aspectKey) {
  if (!Asset && Files::exists(assetFile(table))) {
    Asset = make<QCombatSystem_CameraScopeFrame_Asset>();
    readData(*Asset, readAsset(table), table);
  }
  auto take = [&](int key) {
    auto* row = Asset ? Asset->Datas.find([key](auto& one) { return one && one->AspectRatio == key; }) : nullptr;
    if (row) _datas = DiveZiz::Clone(*row);
    return row != nullptr;
  };
  int roundTen = 10 * divide(aspectKey, 100);
  if (take(aspectKey)) return aspectKey;
  if (take(roundTen)) return roundTen;
  take(0);
  return aspectKey;
}
