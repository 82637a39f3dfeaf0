// The message box: a title, a text, Vedov's mood and up to four buttons.
//
//   QCore_UIManager::OpenModal<UI_WinMessageSystem>(
//       UI_WinMessageSystem::Standard{.title = "...", .message = "...", .okAction = [] { ... }});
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

  // What it is asked for, in place of arguments by number. The actions run before it closes.
  struct Standard {
    std::string title, message;
    QData_Enum::TypeInformation typeInfos = QData_Enum::TypeInformation::messageSytem;
    QData_Enum::TipeMsgSystem tipeMsg = QData_Enum::TipeMsgSystem::Infos;  // Only Hourra has a cancel button.
    bool displayToggle = false;                                            // "Don't tell me again"
    Ref<Object> anim;                                                      // Hidden meanwhile.
    std::string boolAnimTrigger;  // A flag of its animator, to be set at the end.
    Action okAction, cancelAction;
    Action reportAction;  // With a button for it.
    bool activateVostraIcone = false;
    bool executeCancelInClose = false;  // The cancel action also runs when it is closed without a choice.

    operator Args() const;
  };
  // With labels of its own.
  struct Special {
    std::string title, message;
    bool displayToggle = false;
    Action okAction;
    std::string okText;
    Action cancelAction;
    std::string cancelTxt;  // None: no such button.
    Action reportAction;
    bool userData = false;  // With the picture about data.
    bool executeCancelInClose = false;

    operator Args() const;
  };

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

  bool ClosesOnBackKey() const override { return true; }

 private:
  static std::string aboutHero(const std::string& key);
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
