// The message box: a title, a text, Vedov's mood and up to four buttons. What it shows is said by the arguments of
// QCore_UIManager::OpenModal, by their places:
//
//   standard: 0 title, 1 message, 2 TypeInformation, 3 TipeMsgSystem, 4 with "don't tell me again", 5 an object to hide
//     meanwhile, 6 a flag of its animator to set at the end, 7 OK action, 8 cancel action, 9 with a report button,
//     10 report action, 12 with a star, 13 the cancel action also runs when it is closed otherwise
//   special, where 2 is the number 0: 0 title, 1 message, 3 as 4 above, 4 as 5, 5 as 6, 6 OK action, 7 its label,
//     8 cancel action, 9 its label (none: no such button), 12 as 9, 13 as 10, 15 with a picture, 16 as 13
//   other pop-ups: 0 TypePopUpPersonaliser, 1 the hero or the action that it is about
#pragma once

#include "core/QData_Enum_Screens.h"
#include "core/QMonoSingleton.h"
#include "engine/ui/Parts.h"
#include "engine/ui/Toggle.h"
#include "shell/ICoreBaseUIModal.h"

struct Data_Heros;

class UI_WinMessageSystem final : public QMonoSingleton<UI_WinMessageSystem>, public ICoreBaseUIModal {
 public:
  DESCRIBED(UI_WinMessageSystem, Component)

  Ref<Label> textTitle, textMessage;
  Ref<Image> imgIcon, Illustration;
  Picture iconInfos, iconOops, iconHourra;
  List<Picture> listIllustration;  // For Cooking, for Leaderboard, for the special form.
  Ref<Button> btnOK, btnCancel, btnClose, btnClosePanel, btndiscord, ReportBtn;
  Ref<Toggle> toggleAgain;
  Ref<Object> vostraImage;

  bool chooseOk = false;  // Set from outside: the flag above is set only then.

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args& parameters) override;
  bool RefreshModal(const Args& parameters) override;
  bool DisableBGMask() const override { return passesOn; }

  void onFrame() override;
  void onDisabled() override;

 private:
  void OpenWin(const Args& parameters);
  void OpenWinSpecial(const Args& parameters);
  void OpenWin(QData_Enum::TypePopUpPersonaliser type, const Ptr<Data_Heros>& hero);
  void OpenWin(QData_Enum::TypePopUpPersonaliser type, const Action& action);

  void begin(const Args& parameters, int toggle);
  void SetWinContentType(QData_Enum::TypeInformation type);
  void showIllustration(int place);
  void bind(const Ref<Button>& button, Action action, bool chooses = false);
  void ForReport(const Args& parameters, int place);
  void OnClickOk();
  void close();

  Ref<Object> animHeroMenu;
  std::string animTrigger;
  Action cancelCurrentAction;
  bool executeCancelInClose = false;
  bool passesOn = false;  // It opened another pop-up, and is never seen itself.
};
