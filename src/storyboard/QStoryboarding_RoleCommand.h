// One command of a script: what it does, the words that go with it, and what it reports.
#pragma once

#include "core/QCore_Condition.h"
#include "core/QData_Enum_Analytics.h"
#include "core/QData_TextGame.h"
#include "engine/draw/Picture.h"

struct QStoryboarding_RoleCommand {
  DESCRIBED(QStoryboarding_RoleCommand)
  int _dialogID = -1;  // a line of the dialogues, which brings speaker and text
  Ptr<QData_TextGame> _commandText = make<QData_TextGame>();
  Ptr<QVectorN> _commandParameters = make<QVectorN>();  // a code of QData_Enum::TipeCommande
  bool _passerSiNonDispo = false;
  Picture _iconFaceSpeaker;
  Ptr<QVectorN> _commandDialogueMasque = make<QVectorN>();             // what is highlighted while the message shows
  Ptr<QVectorN> _commandDialogueToPass = make<QVectorN>();             // what ends the message instead of a tap
  Ptr<QData_SubList> _commandesChoixDialogue = make<QData_SubList>();  // one command for each choice
  Ptr<QCore_Condition> AnalyticCondition;
  QData_Enum::AnalyticEvent AnalyticEventTolaunch = QData_Enum::AnalyticEvent::Game_LaunchGame;
};
