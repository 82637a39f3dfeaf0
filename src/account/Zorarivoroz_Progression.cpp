// The player's progress as the studio's servers get it.
#include <nlohmann/json.hpp>
#include <set>

#include "account/Zorarivoroz_AccountManager.h"
#include "core/GameManager.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/QWebManager.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "core/records/QData_SubList.h"
#include "engine/Clock.h"
#include "platform/Device.h"

using GameManager::data;
using QData_Enum::StatsValName;

namespace {

void tellHeroes(PlayerSelvaneZVX& record) {
  std::set<int> seen;
  record.heroes.removeIf([&](auto& one) { return !one || !seen.insert(one->id).second; });
  for (auto& hero : data->heroesData) {
    if (!hero || !hero->isUnlock) continue;
    auto& told = *record.of(*hero)->data;
    auto stat = [&](StatsValName name) { return hero->statsval.has(+name) ? hero->statsval[+name] : 0; };
    told.level = hero->level;
    told.lv_sante = stat(StatsValName::HP);
    told.lv_def = stat(StatsValName::Defense);
    told.lv_force = stat(StatsValName::Force);
    told.lv_combo = hero->comboLv;
  }
}

void tellStages(PlayerSelvaneZVX& record) {
  record.progressions = {};
  for (int id : data->unlocksContinents) {
    auto continent = make<ProgressionEtape>();
    continent->id = id;
    continent->name = nameOf(static_cast<QData_Enum::ContinentSelvane>(id));
    if (continent->name.empty()) continent->name = std::to_string(id);
    if (data->evoMission.has(id)) {
      auto& stages = data->evoMission[id]->listeDataEvoMission;
      for (int i = GameManager::premsEtape; i < stages.size(); ++i) {
        if (!stages[i] || !stages[i]->isLevelPass) continue;
        auto& won = *stages[i];
        auto stage = make<ProgressionDataEtape>();
        stage->id = i;
        stage->status = std::to_string(static_cast<int>(won.animPlay));
        stage->nbre_replay = won.nb_play;
        stage->nbre_vostga_star = won.GetEtoiles();
        stage->ap_cumule = won.ap_cumule;
        stage->nbre_win = won.nb_win;
        stage->nbre_perdue = won.nb_lost;
        stage->ap_max_atteint = won.maxScore;
        continent->etapes.add(stage);
      }
    }
    record.progressions.add(continent);
  }
}

}  // namespace

Task<> Zorarivoroz_AccountManager::UpdateProgressionToSync() {
  if (!data || !userAccount) co_return;
  if (!data->dataProgressionJoueur) data->dataProgressionJoueur = make<PlayerSelvaneZVX>();
  data->dataProgressionJoueur->user_id = userAccount->id;  // Known without internet, too.
  auto locating = QWebManager::GetUserLocationByIp();
  std::string location = co_await locating;
  auto place = nlohmann::json::parse(location);
  if (!data || !data->dataProgressionJoueur) co_return;
  auto& record = *data->dataProgressionJoueur;
  record.country_code = place.value("country_code", "");
  record.time_zone = place.value("timezone", "");
  record.app_version = device().version;
  record.langage_code = GameManager::GetLangageCode(static_cast<QData_Enum::Langue>(data->langue()));
  record.last_sync = static_cast<double>(theClock().unixSeconds());
  record.summary->id_continent_actuel = data->continentActu;
  record.summary->ap_maxSurEtape = data->scoreCombatRecord;
  record.summary->story_var = data->storyVar;
  tellHeroes(record);
  tellStages(record);
}
