#include "save/DiveZiz_SavePatches.h"

#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Continent.h"
#include "platform/Device.h"
#include "save/GameManager_Patch.h"
#include "shop/GameManager_Packs.h"
#include "worldmap/QExploration_Manager.h"

using QData_Enum::StatsValName;

namespace DiveZiz {

namespace {

using GameManager::data;

template <class T>
void extend(const List<T>& list, int size) {
  if (list.size() < size) list.resize(size);
}

// --- Heroes ---

// Heroes who came with a pack that was paid.
void unlockPaidHeroes() {
  List<std::string> tags;
  for (auto& [tag, times] : data->paymentsDone) tags.add(tag);
  for (int id : GameManager::GetHerosInPacks(tags))
    if (auto* hero = data->heroesData.find([&](auto& one) { return one && one->id == id; }))
      GameManager::Welcome(**hero);
}

// Whoever was played has levels. A filled slot says so too, but only until the slots were filled for everybody.
bool wasPlayed(const Data_Heros& hero) {
  if (hero.level >= 1) return true;
  for (auto stat : {StatsValName::HPMax, StatsValName::Force, StatsValName::Defense})
    if (hero.statsLevel.has(+stat) && hero.statsLevel[+stat] > 1) return true;
  return !data->GameSavedEvo->system->patchAutoEquip &&
         hero.skillEquipe.find([](auto& skill) { return skill != nullptr; });
}

// --- Stages ---

// Won epic stages open what comes after them.
void flagEpicStages(const QData_Continent& continent) {
  auto& flags = data->GameSavedEvo->gameEvo->storyBoolContinent;
  for (auto& stage : GameManager::GetEvoMissionByContinent(continent.id))
    if (stage && stage->tipe == +QData_Enum::TipeCombat::Hardcore && stage->isLevelPass)
      Extensions::AddUnique(flags, Int4(continent.id, stage->id));
}

// Earlier versions sent heroes away in another way: they set out anew.
void sendHeroesAgain() {
  for (int i = 0; i < data->listHeroEnMission.size(); ++i) {
    if (!data->listHeroEnMission[i]) continue;
    data->listHeroEnMission[i] = false;
    if (data->listHeroReturnDate.has(i)) data->listHeroReturnDate[i] = 0;
    if (data->heroesData.has(i)) QExploration_Manager::SendHeroExploration(data->heroesData[i], data->continentActu);
  }
}

// --- Bolts ---

// Earlier versions let one kind sink below zero, which lowered the maximum for good.
void settleBolts() {
  int owed = 0;
  auto& energy = *data->data_Energie;
  for (int* bolts : {&energy.vodavazNormaux, &energy.vodavazBonusJournalier, &energy.vodavazBonusKdo})
    if (*bolts < 0) owed -= std::exchange(*bolts, 0);
  energy.RemoveVodavaz(owed);
}

// --- Shop ---

// What the live state once kept itself belongs to the account now.
void moveToAccount() {
  auto& account = *data->GameSavedEvo->zorariVoroz;
  if (!data->packsBoutique.empty()) {
    account.packs = {};
    for (auto& pack : data->packsBoutique) {
      pack->Enhance();  // makes sure of its market
      account.packs.addAll(pack->ToMonoPricePacks());
    }
    account.packs_lastsync_time = data->lastShopSync_timestamp;
    data->packsBoutique = {};
    data->lastShopSync_timestamp = -1;
  }
  account.ongoingPayments.addAll(data->OngoingPayments);
  data->OngoingPayments = {};
}

}  // namespace

Task<> ApplySavePatches(bool fromLoadedGame, bool fromMigration) {
  bool current = fromLoadedGame && !fromMigration;
  auto heroes = PatchHeroData(!current);
  co_await heroes;
  if (current) {
    unlockPaidHeroes();
    for (auto& hero : data->heroesData)
      if (hero && wasPlayed(*hero)) hero->isUnlock = true;
  }
  auto stars = PatchEtoiles();
  co_await stars;
  auto stages = CreateDataEvoMission();
  co_await stages;
  data->modeGameplay = data->exmodeGameplay = +QData_Enum::ModeGameplay::Logo;

  if (fromLoadedGame) {
    if (fromMigration) GameManager::PatchGameResource();
    auto& save = *data->GameSavedEvo;
    auto& game = *save.gameEvo;
    if (game.storyBoolContinent == nullptr) game.storyBoolContinent = {};
    if (game.explorationsEnCours == nullptr) game.explorationsEnCours = {};
    int present = data->heroActuelIndex;
    bool playable = data->heroesData.has(present) && data->heroesData[present] && data->heroesData[present]->isUnlock;
    GameManager::SwapHeros(playable ? data->heroesData[present]->id : 0);
    for (auto& continent : co_await GetAllContinent(true))
      if (continent) flagEpicStages(*continent);
    save.system->patchMissionHardCoreVersion = device().version;
    sendHeroesAgain();
    settleBolts();
    data->storyBoolContinent = game.storyBoolContinent;
  }
  moveToAccount();
  Log("----[VERFICATION]BEFOREAPPLY___  patchAutoEquip: {0}", data->GameSavedEvo->system->patchAutoEquip);
  guarded("Could not Apply Auto Equip", ApplyAutoEquipe);
}

Task<> PatchHeroData(bool lockedToo) {
  auto known = co_await GetAllHeroes(false);
  if (known == nullptr) throw std::runtime_error("Patch Hero Data : Null heroes DataBase");
  extend(GameManager::counterForAddOneHP, known.size());
  for (int i = 0; i < known.size(); ++i) {
    bool joins = i >= data->heroesData.size();
    if (joins) data->heroesData.add(known[i]);
    auto hero = data->heroesData[i];
    if (!hero) continue;
    bool again = lockedToo && !joins && !hero->isUnlock;
    if (again) {
      hero->SkillGem4ID = known[i]->SkillGem4ID;
      hero->SkillGem5ID = known[i]->SkillGem5ID;
      hero->skillEvoParam = known[i]->skillEvoParam;
    }
    if (!joins && !again && !hero->skillEvo.empty()) continue;
    auto making = hero->Initialize(true, true);
    co_await making;
  }
  extend(data->listHeroEnMission, known.size());
  extend(data->listHeroReturnDate, known.size());
  extend(data->heroEnRegeneration, known.size());
  extend(data->timeToRegenerateAll, known.size());
  extend(data->hpToRegenerate, known.size());
  if (data->heroActuelID < 1) GameManager::SwapHeros(0);
}

Task<> PatchEtoiles() {
  auto continents = co_await GetAllContinent(true);
  int all = 0;
  for (auto& continent : continents) {
    if (!continent) continue;
    auto stages = co_await GetScenarioCombats(continent->id, true);
    if (stages == nullptr || stages.empty()) continue;
    int stars = 0;
    for (auto& stage : stages) {
      auto progress = stage ? stage->GetEvoMission(continent->id) : nullptr;
      if (!progress) continue;
      // Epic stages may be open before the story gets there.
      bool open = data->storyVar >= stage->storyVar || (stage->tipe == QData_Enum::TipeCombat::Hardcore &&
                                                        data->storyBoolContinent.contains({continent->id, stage->id}));
      if (!open) {
        progress->isLevelPass = false;
        progress->objectifsOK = {};
      }
      stars += progress->GetEtoiles();
    }
    if (data->unlocksContinents.contains(continent->id)) extend(data->etoileVostra, continent->id + 1);
    if (data->etoileVostra.has(continent->id)) data->etoileVostra[continent->id] = stars;
    all += stars;
  }
  // Earlier versions kept the stars of fights that were lost or left.
  data->etoiles = std::max(data->etoiles, all);
}

bool ApplyAutoEquipe() {
  bool& done = data->GameSavedEvo->system->patchAutoEquip;
  if (done || data->heroesData.empty()) return false;
  bool all = true;
  for (auto& hero : data->heroesData) {
    if (hero->skillEvo.empty() || hero->skillEquipe.empty()) {
      all = false;  // Another load may bring the skills.
      continue;
    }
    bool ready = hero->skillEquipe.find([](auto& skill) { return skill && skill->id > 0; });
    int slots = hero->skillEquipe.size();
    for (int place = 0; place < hero->skillEvo.size(); ++place) {
      auto skill = hero->skillEvo[place];
      if (!skill) continue;
      if (skill->level >= 1)
        ready = true;
      else if (skill->expNext.has(skill->level))
        skill->AddExp(skill->expNext[skill->level] + 1, 1);
      if (place < slots && skill->prixVostra > 0) {
        skill->prixVostra = 0;
        skill->isUnlock = true;  // The price is back with the next load.
      }
    }
    if (ready) continue;
    // One solo, and the first others.
    int solos = 0, others = 0;
    for (auto& skill : hero->skillEvo) {
      if (!skill || skill->id <= 0) continue;
      if (skill->intensity == +QData_Enum::SkillIntensity::Technique_Ultra) {
        if (!solos) solos += hero->EquipSkill(skill, true);
      } else if (others < slots - 1) {
        others += hero->EquipSkill(skill, true);
      }
      if (solos + others == slots) break;
    }
  }
  done = all;
  return true;
}

}  // namespace DiveZiz
