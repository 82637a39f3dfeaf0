#include "core/records/QStoryboarding_RolePage.h"

#include "combat/QCombat_Manager_StaticEffects.h"
#include "core/DiveZiz_Json.h"
#include "core/DiveZiz_Log.h"
#include "engine/Clock.h"
#include "puzzle/Puzzle_Manager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QStoryboarding_RolePage, _id, _roleUID, _name, _declencheur, _delaiReplay, _playOnlyOnceInScene,
       _nePasSupprimerEffetsStatiques, _forcerExecutionToutesCommandes, _forcerMaskOnWorldMapFirstTime, _condition,
       _persistentCondition, _commands, _combatPasiveEffects, _puzzlePasiveEffects, _parentID)
FIELDS(QStoryboarding_RoleListePage, _labelName, _rolePages, _conditionChargement, _executerTousLesXcombats)
FIELDS(QStoryboarding_AssetDB, ListePagesBD)

bool QStoryboarding_RolePage::operator==(const QStoryboarding_RolePage& other) const {
  return _id == other._id && _name == other._name && _commands.size() == other._commands.size();
}

Task<bool> QStoryboarding_RolePage::TestCondition(Ptr<QStoryboarding_RolePage> page, int parentID) {
  page->_parentID = parentID;
  Args key{page->_roleUID};
  auto condition = page->_condition;
  Task<bool> test = condition->TestAllConditions(false, key);
  co_return co_await test;
}

Task<bool> QStoryboarding_RolePage::ConditionNotValidAnyMore(Ptr<QStoryboarding_RolePage> page, Args extraParameters) {
  extraParameters.insert(extraParameters.begin(), Value(page->_roleUID));
  auto condition = page->_condition;
  Task<bool> test = condition->TestAllConditions(false, extraParameters);
  co_return !co_await test;
}

namespace {

// Seconds of tries before a command that may be passed over is.
constexpr float patience = 2;

using Run = QStoryboarding_RoleCommand::Run;

// Again in each frame until it is done. False when the page can't go on: the player has left what it is about.
Task<bool> insist(Run run) {
  double began = theClock().realNow();
  while (run.goesOn()) {
    Task<bool> command = QStoryboarding_RoleCommand::ExecuteCommand(run);
    if (co_await command || !run.goesOn()) break;
    // What it speaks of has gone, or the player is busy with something else: another time.
    using enum QData_Enum::TipeCommande;
    if (auto type = run.command->TypeCommande(); type == AfficherMessage || type == OrderedAutoWindowsShow)
      co_return false;
    if (run.command->_passerSiNonDispo && theClock().realNow() - began > patience) break;
    Args alsoWithWindows{true};
    Task<bool> test = QStoryboarding_RolePage::ConditionNotValidAnyMore(run.page, alsoWithWindows);
    if (co_await test) co_return false;
    co_await nextFrame();
  }
  co_return true;
}

Task<bool> once(Run run) { return QStoryboarding_RoleCommand::ExecuteCommand(run); }

}  // namespace

Task<bool> QStoryboarding_RolePage::ExecuteCommands(Ptr<QStoryboarding_RolePage> page, Cancel token) {
  if (page->_commands.empty()) co_return false;
  // Each page says anew what it suspends, but for what the one before hands on.
  QStoryboarding_RoleRealisateur::GetLastRoleEffects(*page);
  QCombat_Manager::ApplyStatisEffects(page->_combatPasiveEffects.copy());
  Puzzle_Manager::ApplyStatisEffects(page->_puzzlePasiveEffects.copy());
  DiveZiz::Log("[TUTO]-Tuto {0} : Executing Commands Start", page->_name);
  try {
    for (int place = 0; place < page->_commands.size() && !token.cancelled(); ++place) {
      auto command = DiveZiz::Clone(page->_commands[place]);
      Task<> ready = QStoryboarding_RoleCommand::InitializeParameters(command);
      co_await ready;
      Run run{command, page, token, nullptr};
      Task<bool> task = page->_forcerExecutionToutesCommandes ? insist(run) : once(run);
      if (!co_await task) co_return false;
    }
  } catch (...) {
    logCaught("a page of a lesson");
    page->_nePasSupprimerEffetsStatiques = false;
    co_return false;
  }
  if (page->_nePasSupprimerEffetsStatiques) QStoryboarding_RoleRealisateur::CacheRoleEffects(*page);
  co_return true;
}
