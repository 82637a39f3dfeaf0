#include "liveops/QNotificationAndAlert_Manager.h"

#include <map>

#include "core/DiveZiz.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/object/World.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "liveops/QNotification_Event_ModalWin.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ProcessDeepLinkManager.h"
#include "worldmap/UI_WinContinent.h"

FIELDS(QNotificationAndAlert_Manager)

using GameManager::data;
using QData_Enum::TipeCombat;
using namespace QLootingSystem_RewardManager;

namespace {

constexpr auto earned = QData_Enum::RewardSource::SuccesInGame;

AT_START = Features::service([] {
  theWorld().lasting().addChild("~~~~~ NotificationAndAlert_Manager ~~~~~~").add<QNotificationAndAlert_Manager>();
});
// A log-out forgets the window that waits: it would keep all later events away.
AT_START = Features::reset(QNotificationAndAlert_Manager::ConsommerWaitingEvent);

}  // namespace

// The ferry brings the player to a land whose stages nobody has looked at yet.
void QNotificationAndAlert_Manager::onCreated() {
  travelled = UI_WinContinent::OnTravelled.add([] {
    CheckAll(data->continentActu);
    QCore_UIManager::RunAutoShowSequence();
  });
}
void QNotificationAndAlert_Manager::onDestroyed() { UI_WinContinent::OnTravelled.remove(travelled); }

void QNotificationAndAlert_Manager::onFrame() {
  bool onMap =
      LoadingManager::CurrentScene == QData_Enum::SceneLoad::Continent && !LoadingManager::LoadingScreenActive();
  if (!onMap || !data || !DiveZiz::loadingDataOK) {
    checked = false;
  } else if (!std::exchange(checked, true)) {
    CheckAll(data->continentActu);
  }
  if (onMap) CheckEvent();
}

void QNotificationAndAlert_Manager::CheckEvent() {
  auto& links = QNotification_ProcessDeepLinkManager::Instance;
  auto game = data && data->GameSavedEvo ? data->GameSavedEvo->gameEvo : nullptr;
  if (!links || links->ChargeEvent.empty() || newEventId >= 0 || !game || game->eventIdList == nullptr) return;
  int id = links->ChargeEvent.front();
  links->ChargeEvent.pop_front();
  if (game->eventIdList.contains(id)) return;
  if (QCore_UIManager::RegisterWinForAutoShowSequence<QNotification_Event_ModalWin>(
          QData_Enum::UIAutoShowSequenceType::PlayerFidelity, {id}, {"QCurrencies_WalletMain_Hud"}))
    newEventId = id;
}

void QNotificationAndAlert_Manager::ConsommerWaitingEvent() {
  if (auto* manager = theWorld().find<QNotificationAndAlert_Manager>()) manager->newEventId = -1;
}

void QNotificationAndAlert_Manager::CheckAll(int idContinent) {
  if (!data) return;
  AnnounceAgain();
  giveSkills();
  giveGlyphs();
  giveEpicStages(idContinent);
}

// False when the player had it before.
bool QNotificationAndAlert_Manager::give(const Ptr<QVectorN>& reward, bool announced) {
  if (!reward || IsRewardAlreadyGiven(reward->Libelle)) return false;
  AddReward(reward, announced);
  return true;
}

// What a hero knows from the start is nobody's reward, and what he wears already is no news. Skills of heroes who still
// sleep come with them.
void QNotificationAndAlert_Manager::giveSkills() {
  std::multimap<int, std::pair<Ptr<QVectorN>, bool>> byStars;  // The newest is given last, and shown.
  for (auto& hero : data->heroesData) {
    if (!hero || !hero->isUnlock || hero->skillEvo == nullptr || hero->skillEquipe == nullptr) continue;
    for (auto& skill : hero->skillEvo) {
      if (!skill || skill->prixVostra < 1 || data->etoiles < skill->prixVostra || skill->level > 1) continue;
      bool worn = hero->skillEquipe.find([&](auto& one) { return one && one->id == skill->id; });
      byStars.emplace(skill->prixVostra, std::pair(MakeLegacyReward(earned, hero->id, skill->id, 1), !worn));
    }
  }
  for (auto& [stars, skill] : byStars) give(skill.first, skill.second);
}

void QNotificationAndAlert_Manager::giveGlyphs() {
  for (auto& glyph : DiveZiz::GetGlyphes(true).result()) {
    if (!glyph || glyph->dataSystem || data->etoiles < glyph->requiredStarNber) continue;
    if (data->glyphesUnlock.contains(glyph->id)) continue;
    auto reward = MakeConsummableReward(earned, glyph->id, 1);
    // The gifts' window tells of all of them together. The first ones are eaten before anybody looks at the map.
    constexpr int firstLook = 2;
    if (give(reward, false) && data->storyVar <= firstLook) CollectReward(reward);
  }
}

void QNotificationAndAlert_Manager::giveEpicStages(int idContinent) {
  auto stages = DiveZiz::GetScenarioCombats(idContinent, true).result();
  if (stages == nullptr || data->storyBoolContinent == nullptr) return;
  for (auto& stage : stages) {
    if (!stage || stage->tipe != TipeCombat::Hardcore) continue;
    if (data->etoiles < stage->vostraUnlock || data->storyVar < stage->storyVar) continue;
    Int4 key(idContinent, stage->id);
    if (data->storyBoolContinent.contains(key)) continue;
    data->storyBoolContinent.add(key);
    QAnalytic_Manager::EventCombatEpiqueDebloque();
    QAnalytic_Manager::EventCombatEpiqueDebloqueContinent(idContinent);
    if (give(MakeStageReward(earned, idContinent, stage->id), true)) UI_WinContinent::RefreshOneKnob(stage->id, false);
  }
}
