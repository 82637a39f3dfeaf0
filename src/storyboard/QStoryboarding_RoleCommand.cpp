#include "core/records/QStoryboarding_RoleCommand.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Dialogue.h"
#include "core/records/QStoryboarding_RolePage.h"
#include "engine/Clock.h"
#include "services/QAnalytic_Manager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QStoryboarding_RoleCommand, _dialogID, _commandText, _commandParameters, _passerSiNonDispo, _iconFaceSpeaker,
       _commandDialogueMasque, _commandDialogueToPass, _commandesChoixDialogue, AnalyticCondition,
       AnalyticEventTolaunch)

Task<> QStoryboarding_RoleCommand::InitializeParameters(Ptr<QStoryboarding_RoleCommand> command) {
  if (command->_dialogID < 0) co_return;
  auto line = co_await DiveZiz::GetDialog(command->_dialogID, false);
  if (!line) co_return;
  command->_iconFaceSpeaker = line->talkerFace;
  command->speaker = line->messageWinStyle;
  command->_commandText = line->textData;
  QTrad_Manager::Translate(*command->_commandText);
  if (command->TypeCommande() == TipeCommande::AfficherMessage)
    command->_commandParameters->y = line->talkerAlaDroite ? 1 : 0;
}

Task<bool> QStoryboarding_RoleCommand::Wait(float seconds, Cancel token) {
  co_await until([&] {
    if (!QStoryboarding_RoleRealisateur::IsRealisatorOnPause()) seconds -= theClock().realDelta();
    return seconds <= 0 || token.cancelled();
  });
  co_return !token.cancelled();
}

namespace {

Task<> report(Ptr<QStoryboarding_RoleCommand> command) {
  auto condition = command->AnalyticCondition;
  if (!condition || condition->listeConditions == nullptr || condition->listeConditions.empty()) co_return;
  Task<bool> holds = condition->TestAllConditions(false);
  if (!co_await holds) co_return;
  auto& account = Zorarivoroz_AccountManager::userAccount;
  QAnalytic_Manager::SendAnalyticRepeatEvent(command->AnalyticEventTolaunch,
                                             "User: " + (account ? std::to_string(account->id) : ""),
                                             "at: " + theClock().local().iso().substr(0, 10));
}

}  // namespace

Task<bool> QStoryboarding_RoleCommand::ExecuteCommand(Run run) {
  if (!run.with) run.with = run.command->_commandParameters;
  auto code = TipeCommande(run.with->code);
  DiveZiz::Log("[TUTO]-Command {0}->{1}: {2} on storyboardingRole: {3}", run.with->code, nameOf(code),
               run.with->Libelle, run.page ? run.page->_name : "");
  std::exception_ptr error;
  bool done = false;
  try {
    if (auto step = StepOf(code)) {
      Task<bool> task = step(run);
      done = co_await task;
    }
  } catch (...) {
    error = std::current_exception();
  }
  // Not for each try, nor for what runs in its place. A message that waits for something tells when that was done.
  auto& awaited = run.command->_commandDialogueToPass;
  if (done && (awaited && awaited->code > 0 ? run.with == awaited : run.isOwn())) {
    Task<> reported = report(run.command);
    co_await reported;
  }
  if (error) std::rethrow_exception(error);
  co_return done;
}
