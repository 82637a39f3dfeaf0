// What each code of a command does. All others of QData_Enum::TipeCommande only name something that a message lights
// up.
#include "combat/QCombat_Manager_StaticEffects.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QStoryboarding_RoleTrigger.h"
#include "core/records/Data_Heros.h"
#include "core/records/QStoryboarding_RolePage.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "puzzle/Puzzle_Manager.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/QStoryboarding_RoleCommand_Fight.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"
#include "worldmap/Comp_Etape.h"
#include "worldmap/UI_WinContinent.h"

using Command = QStoryboarding_RoleCommand;
using Director = QStoryboarding_RoleRealisateur;
using Run = Command::Run;
using QData_Enum::TipePageDeclencheur;

namespace {

// --- Waiting ---

// x: seconds. Meanwhile the player may do what he likes.
Task<bool> pause(Run run) {
  Director::HandsFree free;
  Task<bool> over = Command::Wait(run.with->x, run.token);
  co_return co_await over;
}

// Until so many more of them have come.
Task<bool> events(Run run, TipePageDeclencheur event, int count) {
  using QStoryboarding_RoleTrigger::GetCount;
  int start = GetCount(event);
  co_await until([&] { return std::abs(GetCount(event) - start) >= count || !run.goesOn(); });
  co_return run.goesOn();
}
// x: how many
template <TipePageDeclencheur event, int more = 0>
Task<bool> waitFor(Run run) {
  return events(run, event, toInt(run.with->x) + more);
}
Task<bool> endOfWave(Run run) { return events(run, TipePageDeclencheur::OnEndWave, 1); }

Task<bool> fullRound(Run run) {
  auto ready = [] {
    auto& data = GameManager::data;
    return !data || !data->heroActuelData || data->heroActuelData->comboDispo >= data->heroActuelData->comboLv;
  };
  if (!GameManager::data || !GameManager::data->heroActuelData) co_return false;
  co_await until([&] { return ready() || !run.goesOn(); });
  co_return run.goesOn();
}

// --- Rules that are suspended ---

// x: the effect, y: take it away, z: the page remembers it
template <class Effect>
Task<bool> suspend(Run run, List<Effect> QStoryboarding_RolePage::*kept, void (*add)(Effect), void (*remove)(Effect)) {
  auto effect = Effect(toInt(run.with->x));
  bool away = run.with->y > 0;
  if (run.with->z > 0 && run.page) {
    auto& list = (*run.page).*kept;
    if (away)
      list.remove(effect);
    else if (!list.contains(effect))
      list.add(effect);
  }
  (away ? remove : add)(effect);
  co_return true;
}
Task<bool> suspendInFight(Run run) {
  return suspend(run, &QStoryboarding_RolePage::_combatPasiveEffects, QCombat_Manager::AddStaticEffect,
                 QCombat_Manager::RemoveStaticEffect);
}
Task<bool> suspendOnBoard(Run run) {
  return suspend(run, &QStoryboarding_RolePage::_puzzlePasiveEffects, Puzzle_Manager::AddPassiveEffect,
                 Puzzle_Manager::RemovePassiveEffect);
}

// x: the switch, y: on
Task<bool> localSwitch(Run run) {
  Director::ChangerInterrupteurLocal(toInt(run.with->x), run.with->y > 0);
  co_return true;
}

// --- The map ---

// x: the stage, y: seconds that the camera stays there before it comes back
Task<bool> zoomToStage(Run run) {
  int stage = toInt(run.with->x);
  bool returns = run.with->y > 0;
  // The map puts its markers up one after the other.
  double end = theClock().realNow() + 3;
  co_await until([&] { return UI_WinContinent::GetKnoobEtape(stage) || !run.goesOn() || theClock().realNow() > end; });
  if (UI_WinContinent::GetKnoobEtape(stage) && run.goesOn())
    QCore_UIManager::OpenWindow("QWorldMap_FocusOnStageWindow",
                                {stage, Director::GetStagePointer(), 3.f, -1.f, returns, returns ? run.with->y : -1.f});
  co_return run.goesOn();
}

// Not over what the player has opened himself: he may have a lesson to hear there. What comes up takes its taps.
Task<bool> waitingWindows(Run run) {
  if (QCore_UIManager::UIOpenned()) co_return false;
  Director::HandsFree free;
  Task<> sequence = QCore_UIManager::RunAutoShowSequence(run.token);
  co_await sequence;
  co_return run.goesOn();
}

// --- Gifts ---

// w: its kind, x, y, z: ids, t: how many
Ptr<QVectorN> rewardOf(const QVectorN& with) {
  using namespace QLootingSystem_RewardManager;
  constexpr auto source = RewardSource::SuccesInGame;
  int x = toInt(with.x), y = toInt(with.y), z = toInt(with.z), quantity = toInt(with.t);
  switch (toInt(with.w)) {
    case 1: return MakeCurrencyReward(source, QData_Enum::CurrencyTypes(x), quantity);
    case 2: return MakeConsummableReward(source, x, quantity);
    case 3: return MakeCollectableReward(source, x, quantity);
    case 4: return MakeEnnemyCardReward(source, x, y, quantity);
    case 5: return MakeSelvaneiteReward(source, x, y, z, quantity);
    case 6: return MakeLegacyReward(source, x, y, quantity);
    case 7: return MakeStageReward(source, x, y);
    default:
      auto reward = make<QVectorN>(with);
      reward->code = toInt(with.w);
      reward->w = 0;
      reward->val = 0;
      reward->k = static_cast<float>(+source);
      return reward;
  }
}

// val: with a window of its own, special: the dialogue that follows
Task<bool> reward(Run run) {
  auto& with = *run.with;
  char* end = nullptr;
  long dialogue = std::strtol(with.special.c_str(), &end, 10);
  if (with.special.empty() || *end) dialogue = -1;
  QLootingSystem_RewardManager::AddReward(rewardOf(with), with.val > 0, nullptr, static_cast<int>(dialogue));
  co_return run.goesOn();
}

using enum QData_Enum::TipeCommande;
using enum QData_Enum::TipePageDeclencheur;

const std::map<QData_Enum::TipeCommande, Command::Step> steps = {
    // Buttons that the player is to press.
    {Btn_HUD_Annonces, Command::WaitButtonPress},
    {Btn_HUD_Missions, Command::WaitButtonPress},
    {Btn_HUD_Heros_DernierUtilise, Command::WaitButtonPress},
    {Btn_HUD_Heros_IDX, Command::WaitButtonPress},
    {Btn_HUD_Attack, Command::WaitButtonPress},
    {Btn_HUD_Bouffe_SlotW, Command::WaitButtonPress},
    {Btn_HUD_BurstBtn, Command::WaitButtonPress},
    {Btn_Menu_Hero_stats_Force, Command::WaitButtonPress},
    {Btn_Menu_Hero_stats_Defence, Command::WaitButtonPress},
    {Btn_Menu_Hero_stats_Sante, Command::WaitButtonPress},
    {Btn_Menu_Hero_stats_Attaques, Command::WaitButtonPress},
    {Btn_Menu_Hero_skillGem4, Command::WaitButtonPress},
    {Btn_Menu_Hero_skillGem5, Command::WaitButtonPress},
    {Btn_Menu_Hero_EquipSkill, Command::WaitButtonPress},
    {Btn_Menu_Hero_AllerEnMission, Command::WaitButtonPress},
    {MenuSelectEtape_BtnGlypheIDX, Command::WaitButtonPress},
    {MenuHero_BtnTabSkills, Command::WaitButtonPress},
    // What lights up for x seconds.
    {Scope_masque_toutECran, Command::ScopeTo},
    {Scope_Enemi_Position_1, Command::ScopeTo},
    {Scope_Enemi_Position_2, Command::ScopeTo},
    {Scope_Enemi_Position_3, Command::ScopeTo},
    {Scope_HUD_SanteHero, Command::ScopeTo},
    {Scope_HUD_ScoreCombat, Command::ScopeTo},
    {Scope_HUD_ScoreTotal, Command::ScopeTo},
    {Scope_HUD_EnemisRestants, Command::ScopeTo},
    {Scope_MasquerCombat, Command::ScopeTo},
    {Scope_MasquerPuzzle, Command::ScopeTo},
    {Scope_GemSpeciale, Command::ScopeTo},
    {Scope_GemSkill, Command::ScopeTo},
    {Scope_GemSkillUltra, Command::ScopeTo},

    {AfficherMessage, Command::DisplayMessage},
    {AttendreXsecondes, pause},
    {InterrupteurLocalX, localSwitch},
    {EffetStatiqueCombatX, suspendInFight},
    {EffetStatiquePuzzleX, suspendOnBoard},

    {StartHeroBurstMode, FightCommands::startRound},
    {SkillTutoOffensive, FightCommands::lessonBlow},
    {SkillTutoDefensive, FightCommands::lessonGuard},
    {EquiperSkill, FightCommands::skill},
    {SwapVersHeroIdX, FightCommands::swapTo},
    {SwapVersHeroTuto, FightCommands::swapToLessonHero},
    {SpawnEnemyXwithIaY, FightCommands::addEnemy},
    {EquipGlyphIdY, FightCommands::packGlyph},
    {PauseCombat, FightCommands::hold},
    {LaunchEnemyPositionXNextAiAction, FightCommands::enemyActs},
    {EnemyPosXLaunchSkillIDYLvZ, FightCommands::enemyPlays},
    {SetCharacterInPowerStance, FightCommands::gatherPower},
    {DetruireAllGemSpeciales, FightCommands::clearBigGems},
    {DetruireAllGemSkill, FightCommands::clearSkillGems},

    {AttenteFinVague, endOfWave},
    {WaitPlayerGetHitXTimes, waitFor<OnPlayerGotHit>},
    {AttentePlayerLaunchXSkill, waitFor<OnSkillMatchedLaunch>},
    {AttenteFormationGemSpeciale, waitFor<OnSpecialGemFormation, 1>},  // one more than x
    {AttenteDestructionXGemSpeciale, waitFor<OnSpecialGemDestroy>},
    {AttenteFormationSkill, waitFor<OnGridSkillAppear>},
    {AttenteOnAttackUp, waitFor<OnGetNewAttack>},
    {WaitBurstReady, fullRound},

    {ZoomToStageXDuringYTime, zoomToStage},
    {OrderedAutoWindowsShow, waitingWindows},
    {GiveReward, reward},
};

}  // namespace

Command::Step Command::StepOf(TipeCommande code) {
  auto found = steps.find(code);
  return found == steps.end() ? nullptr : found->second;
}
