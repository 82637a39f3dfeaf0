// One command of a script: what it does, the words that go with it, and what it reports. Its code is one of
// QData_Enum::TipeCommande, its parameters are the numbers of the record; QStoryboarding_RoleCommand_Codes.cpp tells
// which. Flags are on above 0, numbers that count things are cut to whole ones.
#pragma once

#include "core/QCore_Condition.h"
#include "core/QData_Enum_Analytics.h"
#include "core/QData_Enum_Story.h"
#include "core/records/QData_TextGame.h"
#include "engine/draw/Picture.h"

struct QStoryboarding_RolePage;

struct QStoryboarding_RoleCommand {
  DESCRIBED(QStoryboarding_RoleCommand)
  using TipeCommande = QData_Enum::TipeCommande;

  int _dialogID = -1;  // a line of the dialogues, which brings speaker and text
  Ptr<QData_TextGame> _commandText = make<QData_TextGame>();
  Ptr<QVectorN> _commandParameters = make<QVectorN>();
  bool _passerSiNonDispo = false;  // what can't be waited for is passed over
  Picture _iconFaceSpeaker;
  Ptr<QVectorN> _commandDialogueMasque = make<QVectorN>();             // what is highlighted while the message shows
  Ptr<QVectorN> _commandDialogueToPass = make<QVectorN>();             // what ends the message instead of a tap
  Ptr<QData_SubList> _commandesChoixDialogue = make<QData_SubList>();  // one command for each choice
  Ptr<QCore_Condition> AnalyticCondition;
  QData_Enum::AnalyticEvent AnalyticEventTolaunch = QData_Enum::AnalyticEvent::Game_LaunchGame;
  int speaker = 0;  // of a copy that runs: whose colour the name has

  TipeCommande TypeCommande() const { return TipeCommande(_commandParameters->code); }

  // --- The director runs copies, so that nothing a command changes reaches the data ---

  // One run of a command.
  struct Run {
    Ptr<QStoryboarding_RoleCommand> command;
    Ptr<QStoryboarding_RolePage> page;
    Cancel token;
    Ptr<QVectorN> with;  // its own parameters, or those of another command that is run in its place

    bool goesOn() const { return !token.cancelled(); }
    bool isOwn() const { return with == command->_commandParameters; }
  };

  // Brings the text and face of its dialogue line.
  static Task<> InitializeParameters(Ptr<QStoryboarding_RoleCommand> command);
  // True when it is done. False when it can't be: a code that no page can use, a button that isn't there...
  static Task<bool> ExecuteCommand(Run run);

  // What a page's command of this code does. None for codes without a command: most of them name what a message lights
  // up.
  using Step = Task<bool> (*)(Run run);
  static Step StepOf(TipeCommande code);

  // Seconds on the player's watch; it stands still while the player has paused the fight. True unless cancelled.
  static Task<bool> Wait(float seconds, Cancel token);

  // --- What many codes share ---

  static Task<bool> WaitButtonPress(Run run);
  static Task<bool> ScopeTo(Run run);
  static Task<bool> DisplayMessage(Run run);
  // Waits until what a command lights up has come in and stands still.
  static Task<> WaitUntilStill(Run run);
  // Lights something up, until the director hides its light. Gives its box in pixels; none when it isn't there.
  static std::optional<Box> Highlight(const Run& run);
  // Whether a command speaks of a gem; and where that lies now, in pixels. None while it falls, or once it has burst.
  static bool IsAboutGem(TipeCommande code);
  static std::optional<Box> GemPlace(const Run& run);
};
