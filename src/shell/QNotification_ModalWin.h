// The short banner at the top of the screen. It goes by itself, or when it is tapped. Arguments of OpenModal:
//   0 a TypeNotif, for one of the game's own banners (1 the file, for a picture's); or a TypeIconNotif, and then
//   1 message, 2 title, 3 what a tap does besides (with the seconds left), 4 picture, 5 seconds (3),
//   6 whether the game goes on behind it, lit and touchable
#pragma once

#include "core/QData_Enum_Screens.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIModal.h"

class QNotification_ModalWin final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(QNotification_ModalWin, Component)

  List<Picture> iconList, defaultImages;  // By TypeIconNotif, as are the colours.
  List<Color> colorList;
  Ref<Image> imageNotification, imageBackground, bgMessage, iconMessage;
  Ref<Label> textNotification, titreNotification;
  Ref<Button> btnNotification;
  Ref<Object> everywhere;  // With the dark ground on, a tap anywhere closes it.
  float activeTime = 10;

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args&) override { throw std::logic_error("a banner can't be refreshed"); }
  bool DisableBGMask() const override { return maskBG; }
  // Where the game goes on behind it, so do the windows: they close as ever.
  bool HoldsWindows() const override { return !maskBG; }
  bool ClosesOnBackKey() const override { return !maskBG; }

  void onFrame() override;

  // A box in place of a banner: it leads to the shop.
  static void tellOfBiggerShop();

 private:
  using TapAction = std::function<void(float)>;

  // False for a kind without a banner of its own.
  bool LaunchNotifByType(QData_Enum::TypeNotif notifType, const std::string& extra);
  void LaunchNotif(QData_Enum::TypeIconNotif notifType, const std::string& message, const std::string& titre,
                   TapAction onTapAction, const Picture& image, float duration);
  void tap();

  TapAction onTapAction;
  float activeTimeCounter = 0;  // Seconds left.
  bool maskBG = false;
};
