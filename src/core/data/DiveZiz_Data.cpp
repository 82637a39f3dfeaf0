#include "core/data/DiveZiz_Data.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Assets.h"
#include "core/data/QAssets.h"
#include "core/records/Data_Country.h"
#include "core/records/Data_Dialogue.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_IA.h"
#include "core/records/Data_MaladieGem.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "core/records/PackPaiement.h"
#include "core/records/QAsset_CollisionMatrice.h"
#include "core/records/QData_Continent.h"
#include "core/records/QData_Diapo.h"
#include "core/records/QData_PubMissionTavrin.h"
#include "core/records/QData_VoiceDiapo.h"
#include "core/records/QNotificationPopUp_Data.h"

namespace DiveZiz {

namespace {

template <class T>
Ptr<T> handedOut(const Ptr<T>& record, bool original) {
  return original ? record : Clone(record);
}
template <class T>
List<Ptr<T>> handedOut(const List<Ptr<T>>& records, bool original) {
  if (original || records == nullptr) return records;
  List<Ptr<T>> copies;
  for (auto& record : records) copies.add(Clone(record));
  return copies;
}

// The list that the asset under this key holds, as all share it.
template <class Asset, class T>
Task<List<T>> shared(std::string key, List<T> Asset::*list) {
  auto asset = co_await LoadAssetAsync<Asset>(key, true);
  co_return asset ? (*asset).*list : List<T>(nullptr);
}

template <class Asset, class T>
Task<List<T>> all(std::string key, List<T> Asset::*list, bool original) {
  co_return handedOut(co_await shared(key, list), original);
}

template <class Asset, class T>
Task<Ptr<T>> atPlace(std::string key, List<Ptr<T>> Asset::*list, int place, bool original) {
  if (place < 0) co_return nullptr;
  auto records = co_await shared(key, list);
  co_return (records != nullptr && records.has(place)) ? handedOut(records[place], original) : nullptr;
}

template <class Asset, class T>
Task<Ptr<T>> withId(std::string key, List<Ptr<T>> Asset::*list, int id, bool original) {
  auto records = co_await shared(key, list);
  auto* found = records == nullptr ? nullptr : records.find([&](auto& record) { return record && record->id == id; });
  co_return found ? handedOut(*found, original) : nullptr;
}

// The same for what all ask for at once, with lines in the log.
template <class Asset, class T>
Task<List<T>> logged(std::string key, List<T> Asset::*list, const char* asks, const char* reads) {
  auto records = co_await shared(key, list);
  Log(asks, records == nullptr ? "" : key);
  if (records != nullptr) Log(reads);
  co_return records;
}

const std::string heroes = "bd_heros", glyphs = "bd_glyphes", dialogs = "bd_notifPopUp/notifsPopUp";

}  // namespace

// --- Heroes and skills ---

Task<Ptr<Data_Heros>> GetHeros(int id, bool original, bool forced) {
  if (id < 0 && !forced) co_return nullptr;
  auto hero = co_await withId(heroes, &QAsset_ListHero::bdHeros, id, original);
  if (hero) hero->baseStatSuperArmor = hero->superArmorMax;
  co_return hero;
}

Task<List<Ptr<Data_Heros>>> GetAllHeroes(bool original) {
  auto records = co_await all(heroes, &QAsset_ListHero::bdHeros, original);
  if (records == nullptr) co_return nullptr;
  List<Ptr<Data_Heros>> real;
  for (auto& hero : records) {
    hero->baseStatSuperArmor = hero->superArmorMax;
    if (hero->id >= 0) real.add(hero);
  }
  Log("Test Only: heroes retrieved...");
  co_return real;
}

Task<Ptr<Data_Skill>> GetSkill(int id, bool original) {
  return atPlace("bd_skills", &QAsset_ListSkill::bdSkills, id, original);
}
Task<List<Ptr<Data_Skill>>> GetAllSkills(bool original) {
  return all("bd_skills", &QAsset_ListSkill::bdSkills, original);
}
Task<Ptr<QData_Aptitude>> GetAptitude(int id, bool original) {
  return atPlace("bd_aptitudes", &QAsset_ListAptitude::bdAptitudes, id, original);
}

// --- Enemies ---

Task<Ptr<Data_Warrior>> GetWarrior(int id, bool original) {
  return atPlace("Warriors/bd_warriors_" + std::to_string(id), &QAsset_ListWarriors::bdWarriors, 0, original);
}
Task<List<Ptr<Data_Warrior>>> GetAllWarriors(bool original) {
  return all("bd_warriors", &QAsset_ListWarriors::bdWarriors, original);
}
Task<Ptr<Data_IA>> GetIA(int id, bool original) { return withId("bd_dataIA", &QAsset_ListIA::bdIAs, id, original); }
Task<List<Ptr<Data_IA>>> GetAllIA(bool original) { return all("bd_dataIA", &QAsset_ListIA::bdIAs, original); }

// --- The world ---

namespace {

// The wishes of players without a subscription are the stage's own.
void shareObjectives(const Ptr<Data_ScenarioCombat>& stage) {
  if (!stage) return;
  for (int i = 0; i < std::min(stage->objectifs.size(), stage->objectifsFreemium.size()); ++i)
    stage->objectifsFreemium[i] = stage->objectifs[i];
}

std::string stagesOf(int continent) { return "bd_scenarioCombats_" + std::to_string(continent); }

}  // namespace

Task<Ptr<Data_ScenarioCombat>> GetScenarioCombat(int id, int idContinent, bool original) {
  if (idContinent < 1) co_return nullptr;
  auto stage = co_await atPlace(stagesOf(idContinent), &QAsset_ListScenarioCombat::bdScenarioCombat, id, original);
  shareObjectives(stage);
  co_return stage;
}

Task<List<Ptr<Data_ScenarioCombat>>> GetScenarioCombats(int idContinent, bool original) {
  if (idContinent < 1) co_return nullptr;
  auto stages = co_await all(stagesOf(idContinent), &QAsset_ListScenarioCombat::bdScenarioCombat, original);
  if (stages != nullptr)
    for (auto& stage : stages) shareObjectives(stage);
  co_return stages;
}

Task<Ptr<Data_RegionCombat>> GetRegionCombat(int id, bool original) {
  return atPlace("bd_regionCombats", &QAsset_ListRegionCombat::bdRegionCombat, id, original);
}
Task<Ptr<QData_Continent>> GetContinent(int continentID, bool original) {
  return withId("bd_continents", &QAsset_ListContinent::bdContinent, continentID, original);
}
Task<List<Ptr<QData_Continent>>> GetAllContinent(bool original) {
  return all("bd_continents", &QAsset_ListContinent::bdContinent, original);
}
Task<Ptr<QData_ExplorationEvo>> GetAPTimeExplorationsEvo(bool original) {
  auto asset = co_await LoadAssetAsync<QAsset_ExplorationEvo>("data_explorationEvo", true);
  co_return asset ? handedOut(asset->dataExplorationEvo, original) : nullptr;
}

// --- The board ---

Task<Ptr<Data_Glyphe>> GetGlyphe(int id, bool original) {
  return atPlace(glyphs, &QAsset_ListGlyphe::bdGlyphes, id, original);
}
Task<List<Ptr<Data_Glyphe>>> GetGlyphes(bool original) { return all(glyphs, &QAsset_ListGlyphe::bdGlyphes, original); }

Task<List<Ptr<Data_Glyphe>>> GetGlyphes(List<int> listId, bool original) {
  if (listId == nullptr) co_return List<Ptr<Data_Glyphe>>();
  auto records = co_await shared(glyphs, &QAsset_ListGlyphe::bdGlyphes);
  if (records == nullptr) co_return nullptr;
  List<Ptr<Data_Glyphe>> wanted;
  for (auto& glyph : records)
    if (glyph && listId.contains(glyph->id)) wanted.add(handedOut(glyph, original));
  co_return wanted;
}

Task<Ptr<Data_MaladieGem>> GetMaladieGem(int idMaladieGemme, bool original) {
  return atPlace("bd_maladies", &QAsset_ListMaladiesGemme::BdMaladies, idMaladieGemme, original);
}

// --- Slideshows and words ---

Task<Ptr<QData_Diapo>> GetDiapositive(int id, bool original) {
  return atPlace("bd_diapos", &QAsset_ListDiapo::bdDiapos, id, original);
}
Task<List<Ptr<QData_Diapo>>> GetDiapositives(bool original) {
  return all("bd_diapos", &QAsset_ListDiapo::bdDiapos, original);
}

Task<Ptr<QData_VoiceDiapo>> GetVoiceDiapositives(int id, int, bool original) {
  auto records = co_await shared("bd_voiceDiapos", &QAsset_ListVoiceDiapo::bdVoiceDiapos);
  if (records == nullptr) co_return nullptr;
  auto found = make<QData_VoiceDiapo>();
  for (auto& record : records)
    if (record->id == id) found = record;  // the last one counts
  co_return handedOut(found, original);
}

Task<Ptr<Data_Dialogue>> GetDialog(int id, bool original) {
  return withId("bd_dialogs", &QAsset_BbDialog::bd_dialogs, id, original);
}

// --- Services ---

Task<List<Ptr<QData_PubMissionTavrin>>> GetAllMissionTavrin(bool original) {
  return all("bd_pubmissiontavrin", &QAsset_ListPubMissionTavrincs::bdMissionTavrin, original);
}

Task<Ptr<QNotificationPopUp_Data>> GetNotif(int id, int, bool original) {
  auto dialog = co_await withId(dialogs, &QNotificationPopUp_Asset::listNotif, id, true);
  if (!dialog) co_return nullptr;
  auto translate = [&](const char* ending, std::string& text) {
    std::string found = QTrad_Manager::GetTexte("Notif" + std::to_string(id) + ending, 1);
    if (!found.empty()) text = found;
  };
  translate("_nameTitle", dialog->title->nameTitle);
  translate("_infos", dialog->title->infos);
  co_return handedOut(dialog, original);
}
Task<List<Ptr<QNotificationPopUp_Data>>> GetAllNotif() {
  return logged(dialogs, &QNotificationPopUp_Asset::listNotif,
                "[notificationPopUp] je veux charge les notif de la bd {0}",
                "[notificationPopUp] je charge les notif de la bd ");
}
Task<List<Ptr<Data_Country>>> GetAllCountry() {
  return logged("bd_Countries/CountriesDatatabase", &QAsset_Country::listCountries,
                "[country] je veux charge les pays  de la bd {0}", "[country] je charge les pays de la bd ");
}

Task<Ptr<Zorarivoroz_ShopData>> GetShopData(bool original) {
  auto asset = co_await LoadAssetAsync<QAsset_DataBoutique>("shop_data", true);
  co_return asset && asset->shopData ? handedOut(asset->shopData, original) : make<Zorarivoroz_ShopData>();
}

// --- Looks and sounds ---

Task<List<Clip>> GetSFXList(int tipe, bool) {
  auto clips = co_await shared("Sons_" + nameOf(static_cast<QData_Enum::SoundTipe>(tipe)), &QAsset_SFXList::sfxList);
  co_return clips.copy();
}

Task<> CreaBD() {
  using enum QData_Enum::SoundTipe;
  for (auto kind : {BattleCry, Combat, Puzzle, Menu}) bdSFX[+kind] = co_await GetSFXList(+kind);
}

Task<Template> GetCombatFX(int id, bool) {
  if (id < 0) co_return Template();
  auto effects = co_await shared("Bd_fxList/QAssetFx_" + std::to_string(id), &QAsset_FXList::fxList);
  co_return effects == nullptr || effects.empty() ? Template() : effects[0];
}

Task<Ptr<QAsset_CollisionMatrice>> GetCombatCollisionMatrice() {
  auto asset = co_await LoadAssetAsync<QAsset_CollisionMatrice>("combat_collisionMatrice", false);
  if (!asset) co_return nullptr;
  for (auto& table : {asset->CollisionMatrice, asset->MagicCollisionMatrice})
    if (table) table->PostLoadInit();
  co_return asset;
}

// --- Progress ---

Task<> CreateDataEvoMission() {
  List<int> open = GameManager::data->unlocksContinents.copy();
  auto& progress = GameManager::data->evoMission;
  if (progress == nullptr) progress = {};
  while (progress.size() < open.size() + 1) progress.add(make<QData_SubList>());
  for (int continent : open) {
    auto stages = co_await GetScenarioCombats(continent, false);
    if (stages == nullptr) continue;
    while (progress.size() <= continent) progress.add(make<QData_SubList>());  // They may open in any order.
    auto& missions = GameManager::data->evoMission[continent]->listeDataEvoMission;
    for (int i = missions.size(); i < stages.size(); ++i) {
      if (!stages[i]) continue;
      auto mission = make<Data_EvoMission>();
      mission->id = stages[i]->id;
      mission->tipe = +stages[i]->tipe;
      mission->objectifs = stages[i]->objectifs;
      missions.add(mission);
    }
  }
}

}  // namespace DiveZiz
