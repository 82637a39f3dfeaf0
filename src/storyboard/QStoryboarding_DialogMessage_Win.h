// Somebody says something: a face, a name, a text, and perhaps answers to choose from. It has no dark ground, so the
// player may go on behind it, and it hides while other windows cover it. Lessons show it through the three operations
// below; there is one at a time.
#pragma once

#include "core/records/QData_TextGame.h"
#include "engine/task/Task.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIModal.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

class QStoryboarding_DialogMessage_Win final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(QStoryboarding_DialogMessage_Win, Component)

  enum class Place { Main, Combat, Puzzle, Low };  // Combat leaves the board free, Puzzle the fighters.
  struct Message {
    Ptr<QData_TextGame> text;
    Picture face;
    int speaker = 0;  // Whose colour the name has.
    bool onTheRight = false;
    Place place = Place::Main;
    Box leavesFree;                              // In pixels. It stands elsewhere if it can.
    bool renderOver = false, allowHuds = false;  // Stays in front of other windows; leaves the HUD panels visible.
  };

  // Gives the answer that was chosen, or -1 when there is none to choose. The message stays.
  static Task<int> Show(Message message, Cancel token);
  static Task<> WaitClickOnScreen(Cancel token);
  static void Close();

  Ref<Object> _mainAnchorPoint, lowAnchorPoint, highAnchorPoint, _puzzleAnchorPoint, _combatAnchorPoint,
      _mainMessageBody;
  // In a fight a slim bubble says it, which covers neither fighters nor their numbers. Heroes stand below it.
  Ref<Object> shortBody, shortTail;
  Ref<Label> shortWords;
  Ref<Image> shortFace;
  Ref<Label> _mainMessage_txt, _talker_txt, _tapToPass;
  Ref<Image> _talkerHead, _listenerHead, nameFrame;
  List<Color> nameColors;  // By speaker,
  List<Clip> voices;       // as are the notes with which they begin.
  Ref<Button> _passMask_btn;
  List<Ref<Button>> _choices;

  bool OpenModal(const Args&) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args&) override { return true; }
  bool DisableBGMask() const override { return true; }
  // A window that covers it could never be closed, and it would never be seen again.
  bool HoldsWindows() const override { return false; }
  bool MaskHuds() const override { return !said.allowHuds; }

  void onCreated() override;
  void onFrame() override;
  void onDestroyed() override;

 private:
  Task<int> ShowMessageBox(Message message, Cancel token);
  Task<> waitForTap(Cancel token);
  void RefreshTexts();
  void layOut();
  bool hasAnswers() const;
  bool isShort() const;
  const Ref<Object>& body() const { return isShort() ? shortBody : _mainMessageBody; }
  bool isCovered() const;
  bool wasRead() const;

  Message said;
  bool shortCovers = false;  // The slim bubble would lie over what the words speak of.
  bool _opennedOnce = false, _gotMaskedByUis = false, waitsForTap = false;
  std::optional<QStoryboarding_RoleRealisateur::HandsFree> free;  // While it is hidden: nobody can answer it then.
  int language = 0;
  double saidAt = 0;
  int blowsBefore = 0;
};
