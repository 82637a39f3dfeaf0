#include "combat/QCombat_Manager_End.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Magic.h"
#include "combat/Comp_Systems.h"
#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_Hits.h"
#include "combat/QCombat_Manager_Levels.h"
#include "combat/QComp_Collision.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_JournalStat.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "engine/Numbers.h"
#include "engine/ui/Parts.h"
#include "liveops/QSuggestion_Manager.h"
#include "puzzle/Puzzle_Manager.h"
#include "services/Consent.h"
#include "services/NotificationManager.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "services/QLeaderBoardManager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QInternetRequiredManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

namespace QCombat_Manager {

void SendStoryEvents(int stage);  // QCombat_Manager_End_Story.cpp

namespace {

void endSpells(Collisions& spells) {
  for (auto& one : Collisions(spells))
    if (one && one->compMagic) one->compMagic->DestroyMagic(0);
  spells.clear();
}

// Breakfast for the third fight, so that nobody misses it.
void giveFirstGlyph(int stage) {
  auto packed = GameManager::listIdGlypheEquiper();
  if (stage != 11 || GameManager::data->storyVar != 1 || packed.contains(0)) return;
  auto glyph = DiveZiz::GetGlyphe(0, false).result();
  if (!glyph) return;
  packed.add(0);
  GameManager::listGlypheEquiper.add({glyph, glyph->quantiteEquipable});
}

auto& paidPoints = perFight<int>();

// What only the first win of a stage brings; but for the land and the hero that it opens. Who won it before it opened
// them finds them when he comes again.
void openWhatFollows(const Data_ScenarioCombat& stage, Data_EvoMission& mission) {
  auto& game = *GameManager::data;
  if (stage.continentDebloque > 0) GameManager::UnlockContinent(stage.continentDebloque);
  if (stage.persoDebloque >= 0) GameManager::UnlockPerso(stage.persoDebloque);
  // Where stages were added to the story, it may wait for one that was won before.
  bool storyWaits = stage.tipe != QData_Enum::TipeCombat::Hardcore && stage.storyVar == game.storyVar;
  if (mission.isLevelPass && !storyWaits) return;
  auto& summary = *game.dataProgressionJoueur->summary;
  mission.isLevelPass = true;
  if (stage.tipe == QData_Enum::TipeCombat::Hardcore) {
    QAnalytic_Manager::EventCombatEpiqueGagne();
  } else {
    if (stage.storyVar >= game.storyVar) ++game.storyVar;  // One that was added behind the player moves nothing.
    game.dejaplay = true;
    game.LastUnlockVar = stage.id;
    if (game.journalStat) ++game.journalStat->etapeMainWin;
  }
  if (mission.GetEtoiles() >= 3) ++summary.nbre_etape_fullwin;
  summary.id_etape_actuelle = stage.id;
}

// Games of earlier versions say here who gets better, and how much he lacks.
void countRegeneration(const Data_Heros& hero) {
  auto& game = *GameManager::data;
  int place = game.heroActuelID;
  if (!game.heroEnRegeneration.has(place) || !game.heroEnRegeneration[place]) return;
  using enum QData_Enum::StatsValName;
  if (game.hpToRegenerate.has(place)) game.hpToRegenerate[place] = hero.statsval[+HPMax] - hero.statsval[+HP];
  if (game.timeToRegenerateAll.has(place)) game.timeToRegenerateAll[place] += toInt(timeSession);
}

// The hero gets better while the game is away, and the phone tells when it is done.
void tellWhenAwake(const Data_Heros& hero) {
  countRegeneration(hero);
  float rest = hero.GetHealDuration();
  if (outcome != Outcome::Lost || rest <= 0) return;
  auto& game = *GameManager::data;
  std::string name = QTrad_Manager::GetTexte(hero.textData->KeyTradAttribut(0), 1);
  game.idNotifRegenFull = NotificationManager::UpdateNotification(
      game.idNotifRegenFull, name + " " + Data_GameVocab::GetTexte("Notif_Out_Game_1"), rest + 60);
}

void win(const Data_ScenarioCombat& stage, const Ptr<Data_RegionCombat>& region) {
  auto& game = *GameManager::data;
  Puzzle_Manager::EndGame();
  if (auto& hero = game.heroActuelData; hero && region && !stage.leaderBoard_AssociatedID.empty())
    QLeaderBoardManager::UpdateCombatLeaderBoard(stage.leaderBoard_AssociatedID, hero->levelUnlock + hero->level,
                                                 static_cast<float>(game.scoreCombat), statsCombat->hitComboMax,
                                                 {region->lvHerosMin, region->lvHerosMax});
  SendStoryEvents(stage.id);
  giveFirstGlyph(stage.id);
  if (GameManager::missionActuelle) {
    GameManager::missionActuelle->EvalAllObjectives(true);
    openWhatFollows(stage, *GameManager::missionActuelle);
  }
  PayOut();
}

}  // namespace

void DropEffects(Data_Heros& hero) {
  hero.HitCancel_Remove(hero.hitCancel() + 1);
  hero.aptitudes = {};
}

void PayOut() {
  auto& game = *GameManager::data;
  if (auto& mission = GameManager::missionActuelle) mission->EvalAllObjectives(true);
  GameManager::ScoreUpdate(game.scoreCombat - std::exchange(paidPoints, game.scoreCombat), true);
  game.scoreCombatRecord = std::max(game.scoreCombatRecord, game.scoreCombat);
  if (DiveZiz::sauvegardeAuto) GameManager::SavePartie(DiveZiz::slotSauvegardeActu);
}

Task<> EndGame() {
  // First of all, while the hero who fought is still the present one.
  outcome = GameManager::data->heroActuelData->mort ? Outcome::Lost : Outcome::Won;
  paidPoints = 0;
  SetCombatTimeScale(1);
  if (compHero) compHero->IsGreatAttack = false;
  QStoryboarding_RoleRealisateur::SwapBackHero();
  canShowMenuEnd = combatEnd = true;
  attackMax = false;
  if (compSystem) {
    show(compSystem->goAttackMax, false);
    if (compSystem->animatorAttack) compSystem->animatorAttack->play("AttackOff", 0);
  }
  if (sharesData() && QAdsSystem_Manager::CanSeeInterRew())
    QAdsSystem_Manager::LoadInterRewarded(eventType::finCombatSuivantInterstitial);
  if (!GameManager::data->unlocksNewContinents.empty()) --GameManager::data->cmptPopNewContinent;
  endSpells(ennemiesMagicsCollisions);
  endSpells(herosMagicsCollisions);

  const bool won = outcome == Outcome::Won;
  auto stage = GameManager::scenCombatActuel;
  // After a revival the fight ends again.
  auto region = compSystem ? compSystem->region : nullptr;
  _currentRegion = nullptr;
  if (stage) {
    Task<> closing = QStoryboarding_RoleRealisateur::CheckAndForceRole(
        won ? stage->role_Page_FinCombat : stage->role_Page_Defeat, stage->id);
    co_await closing;
    if (won) win(*stage, region);
  }
  QSuggestion_Manager::AddCombatJoue();
  if (auto hero = GameManager::data->heroActuelData) {
    tellWhenAwake(*hero);
    DropEffects(*hero);
  }
}

namespace {

// A fight always has an end, also where its window can't open.
void openOr(const char* window, const Args& with, const char* title) {
  if (QCore_UIManager::OpenWindow(window, with, {"QCurrencies_WalletMain_Hud"}, true)) return;
  auto leave = [] {
    GameManager::SavePartie();
    LoadingManager::leave(QData_Enum::ModeGameplay::Combat);
  };
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Special{
          .title = Data_GameVocab::GetTexte(title),
          .okAction = leave,
          .okText = Data_GameVocab::GetTexte("Scene_Next"),
          .cancelAction = leave,
          .executeCancelInClose = true,
      },
      true);
}

}  // namespace

Task<> ShowEndCombatMenu() {
  DiveZiz::Log("[end] show menu call");
  if (!combatEnd || !compSystem || outcome == Outcome::Open) co_return;
  DiveZiz::Log("[end] show menu Ok");
  auto& game = *GameManager::data;
  auto hero = game.heroActuelData;
  if (outcome == Outcome::Lost) {
    DiveZiz::Log("[end] hero mort");
    ++deathTime;
    co_return openOr("QCombatSystem_Defaite_UIWin", {hero}, "Fight_Lost");
  }
  guarded("what a fight pays", PayOut);
  if (hero) hero->SoigneTout(true);
  for (auto& one : game.heroesData)
    if (one) one->SoigneTout(true);
  Picture illustration;
  if (auto& stage = GameManager::scenCombatActuel) {
    illustration = stage->illustrationForcer;
    auto& byHero = stage->illustrationForcerPerso;
    if (!illustration && hero && byHero != nullptr && byHero.has(hero->id)) illustration = byHero[hero->id];
  }
  if (!illustration) illustration = co_await SelectRandomIllustration();
  openOr("UI_WinVictory", {illustration}, "Fight_Won");
  QInternetRequiredManager::ShowNoInternetPopUp(false);
}

}  // namespace QCombat_Manager
