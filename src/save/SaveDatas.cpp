#include "save/SaveDatas.h"

#include <nlohmann/json.hpp>

#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/PackPaiement.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/type/ForeignJson.h"
#include "engine/type/Json.h"
#include "save/GameManager_Load.h"

using nlohmann::json;
using QData_Enum::StatsValName;

namespace {

// A part of the old save, the part of today's save that has its members, and these.
struct Part {
  const char *old, *now;
  std::vector<const char*> members;
};

const std::vector<Part>& parts() {
  static const std::vector<Part> all = {
      {"gameplaySave",
       "gameEvo",
       {"dejaplay",
        "nbTimeWorldMap",
        "nbJoursJouer",
        "firstTimeInSceneContinent",
        "ReviewAskedCount",
        "idNotifMission",
        "idNotifEclairFull",
        "idNotifRegenFull",
        "idNotifXDayWithoutPlay",
        "journalStat",
        "shareTipSeen",
        "energie",
        "continentActu",
        "continentPrec",
        "unlocksContinents",
        "unlocksNewContinents",
        "dureePartie",
        "regenDateInteruption",
        "sessionDateLastStart",
        "lastOnlineSave",
        "creationDate",
        "sessionDateLastEnd"}},
      {"glypheSave", "gameEvo", {"glyphesUnlock", "glyphesDecouvert", "glyphesUnlockNew"}},
      {"shopSave",
       "payments",
       {"lastPaiementId", "lastAbonneId", "OngoingPayments", "PacksAsGift", "NotSentGoogleData",
        "shopData_packsUnlocks", "paymentsDone", "paimentArchiveReussi", "paiementArchiveEchec",
        "paiementArchiveOkDoute", "paiementDouteLastDate", "paiementDouteDateLimiteJour", "paiementDouteDateLimiteWeek",
        "paiementDouteDateLimiteTrimestre", "paiementDouteNbreJour", "paiementDouteNbreWeek", "paiementDouteNbreMois"}},
      {"systemDataSave", "system", {"langue", "sFXVolume", "musicVolume", "majAPKLastDate", "majAPKdelaiCombat"}},
      {"storySave",
       "gameEvo",
       {"gameVariable", "gameSwitches", "storyVar", "LastUnlockVar", "storyBoolContinent", "storyBool",
        "unlockStoryEpiques", "enemisRencontres", "diaposVues", "etoileVostra", "evoMission_listeDataEvoMission",
        "etoiles"}},
      {"userSave", "gameEvo", {"dataProgressionJoueur", "argent", "score", "scoreCombatRecord", "apCompte"}},
      {"userSave", "payments", {"shopData"}},
      {"userSave",
       "zorariVoroz",
       {"ghostSend", "phoneFacture", "emailFacture", "consecutiveGiftDays", "new_annonces", "other_annonces",
        "deleted_annonces", "new_missions", "other_missions", "deleted_missions"}},
      {"heroesSave", "gameEvo", {"heroActuelID", "heroActuelIndex"}}};
  return all;
}

constexpr std::pair<StatsValName, const char*> compactStats[] = {
    {StatsValName::Force, "force"}, {StatsValName::Defense, "defense"}, {StatsValName::HPMax, "hpMax"}};
std::string slot(int place) { return "skill_slot_" + std::to_string(place + 1); }

json recordOf(const json& skill, int hero) {
  return {{"id", skill.value("id", -1)},
          {"level", skill.value("level", 0)},
          {"exp", skill.value("exp", 0)},
          {"isUnlock", skill.value("isUnlock", false)},
          {"parentID", hero}};
}

// The first versions kept the levels of each hero's stats; what they are worth comes from the game's data.
Task<> addCompactHeroes(const json& old, json& save) {
  auto heroes = co_await DiveZiz::GetAllHeroes(false);
  for (auto& hero : heroes) {
    std::string key = std::to_string(hero->id);
    if (!old["Heroes"].contains(key)) continue;
    const json& known = old["Heroes"][key];
    hero->CreateStatsEvo();
    hero->CreateStatsExpNext();
    auto number = [&](const char* stat, const char* part) { return known.value(stat, json::object()).value(part, 0); };
    for (auto [stat, name] : compactStats) hero->StatsLevelUpSetLevel(+stat, number(name, "x"), true);
    hero->statsval[+StatsValName::HP] = number("hpMax", "z");
    hero->isUnlock = known.value("isUnlock", false);
    QData_StatsEvo record;
    record.FillStats(*hero);
    record.comboLv = std::max(hero->comboLv, known.value("comboLv", 0));
    for (int i = 0; i < 4; ++i) record.objectsEquipes.add(known.value(slot(i), -1));
    record.enMission = known.value("enMission", false);
    record.returnMissionDate = known.value("returnMissionDate", std::int64_t{0});
    record.enRegen = known.value("enRegen", false);
    record.regenTime = known.value("regenTime", std::int64_t{0});
    record.hpRegen = known.value("hpRegen", 0);
    save["StatsEvoHeros"].push_back(json::parse(toJson(record, Form::General)));
    for (auto name : {"defaultAttack", "skill4", "skill5"})
      save["StatsEvoSkills"].push_back(recordOf(known.value(name, json::object()), hero->id));
    if (old.contains("SkillEvo") && old["SkillEvo"].contains(key))
      for (auto& skill : old["SkillEvo"][key]) save["StatsEvoSkills"].push_back(recordOf(skill, hero->id));
  }
}

// What a skill is worth stands in the first row of its values; one without it is none.
json GetSkillStat(const Data_Skill& skill) {
  auto row = skill.statsEvo != nullptr && skill.statsEvo.has(0) ? skill.statsEvo[0] : nullptr;
  if (!row || !row->listeInt.has(+StatsValName::Defense))
    return {{"level", 0}, {"exp", 0}, {"id", -1}, {"force", 0}, {"defence", 0}, {"isUnlock", false}};
  return {{"level", skill.level},
          {"exp", skill.exp},
          {"id", skill.id},
          {"force", row->listeInt[+StatsValName::Force]},
          {"defence", row->listeInt[+StatsValName::Defense]},
          {"isUnlock", skill.isUnlock}};
}

json GetHeroStat(const Data_Heros& hero) {
  json one = {{"level", hero.level}, {"exp", hero.exp}, {"comboLv", hero.comboLv}, {"isUnlock", hero.isUnlock}};
  for (auto [stat, name] : compactStats)
    one[name] = {{"x", hero.statsLevel[+stat]}, {"y", hero.statsExp[+stat]}, {"z", hero.statsval[+stat]}};
  one["hpMax"]["z"] = hero.statsval[+StatsValName::HP];
  one["defaultAttack"] = GetSkillStat(*hero.skillAttak);
  one["skill4"] = GetSkillStat(*hero.SkillGem4);
  one["skill5"] = GetSkillStat(*hero.SkillGem5);
  for (int i = 0; i < 4; ++i) one[slot(i)] = hero.skillEquipe[i] ? hero.skillEquipe[i]->id : -1;
  for (auto name : {"enMission", "enRegen"}) one[name] = false;  // The live state's lists held these.
  for (auto name : {"returnMissionDate", "hpRegen", "regenTime"}) one[name] = 0;
  return one;
}

void writeCompactHeroes(const QData_GameManager& data, json& heroes) {
  for (auto& hero : data.heroesData) {
    std::string key = std::to_string(hero->id);
    heroes["Heroes"][key] = GetHeroStat(*hero);
    heroes["SkillEvo"][key] = json::array();
    for (auto& skill : hero->skillEvo)
      if (skill) heroes["SkillEvo"][key].push_back(GetSkillStat(*skill));
  }
}

// What the file beside the save holds under a name.
json RetrieveJson(const json& cache, const char* name) {
  auto& names = cache["namesBank"];
  auto place = static_cast<std::size_t>(std::find(names.begin(), names.end(), name) - names.begin());
  bool has = place < names.size() && place < cache["jsonBank"].size() && cache["jsonBank"][place].is_string();
  return has ? json::parse(cache["jsonBank"][place].get<std::string>(), nullptr, false) : json();
}

}  // namespace

Task<Ptr<QData_GameManager>> SaveDatas::RestoreAll(std::string text) {
  json old = foreignJson(text), save = json::object();
  for (auto& part : parts()) {
    if (!old.contains(part.old) || !old[part.old].is_object())
      throw std::runtime_error(std::string("the save has no ") + part.old);
    for (auto member : part.members)
      if (old[part.old].contains(member)) save[part.now][member] = old[part.old][member];
  }
  json& heroes = old["heroesSave"];
  if (heroes.contains("unlocksNewHeros")) save["gameEvo"]["newHeroUnlock"] = heroes["unlocksNewHeros"];
  save["StatsEvoHeros"] = heroes.value("HeroesStats", json::array());
  save["StatsEvoSkills"] = heroes.value("SkillStats", json::array());
  if (save["StatsEvoHeros"].empty() && heroes.contains("Heroes") && heroes["Heroes"].is_object()) {
    Task<> adding = addCompactHeroes(heroes, save);
    co_await adding;
  }
  auto root = make<QData_SaveEvo>();
  fromJson(*root, save.dump(), Form::General);
  root->ConfigSaveTambour();
  auto completing = GameManager::CompleteData(root);
  auto state = co_await completing;
  // These stand in the live state, too.
  auto& account = *root->zorariVoroz;
  state->ghostSend = account.ghostSend;
  state->phoneFacture = account.phoneFacture;
  state->emailFacture = account.emailFacture;
  auto list = [](auto& from, auto& to) {
    if (from == nullptr) from = {};
    to = from;
  };
  list(account.new_annonces, state->new_annonces);
  list(account.other_annonces, state->other_annonces);
  list(account.deleted_annonces, state->deleted_annonces);
  list(account.new_missions, state->new_missions);
  list(account.other_missions, state->other_missions);
  list(account.deleted_missions, state->deleted_missions);
  co_return state;
}

std::string SaveDatas::ExtractAll(const Ptr<QData_GameManager>& data, bool compactHeroes) {
  auto& root = *data->GameSavedEvo;
  root.FillFields(*data);
  json now = json::parse(toJson(root, Form::General)), old = {{"saveVersion", 1.0}};
  // Progress by continent was a list of lists.
  json missions = json::array();
  for (auto& continent : now["gameEvo"]["evoMission"]) missions.push_back(continent["data_EvoMissions"]);
  now["gameEvo"]["evoMission_listeDataEvoMission"] = missions;
  for (auto& part : parts())
    for (auto member : part.members) old[part.old][member] = now[part.now][member];
  old["userSave"]["confirmedAccount"] = false;
  json& heroes = old["heroesSave"];
  for (auto name : {"Heroes", "SkillEvo"}) heroes[name] = json::object();
  for (auto name : {"HeroesStats", "SkillStats"}) heroes[name] = json::array();
  heroes["unlocksNewHeros"] = now["gameEvo"]["newHeroUnlock"];
  if (compactHeroes) {
    writeCompactHeroes(*data, heroes);
  } else {
    heroes["HeroesStats"] = now["StatsEvoHeros"];
    heroes["SkillStats"] = now["StatsEvoSkills"];
  }
  return old.dump();
}

void SaveDatas::LoadLocalCache(const Ptr<QData_GameManager>& data) {
  std::string path = Folders::data() + "/SaveCache";
  auto text = Files::exists(path) ? Files::read(path) : std::nullopt;
  json cache = json::parse(text.value_or(""), nullptr, false);
  if (!cache.is_object() || !cache["namesBank"].is_array() || !cache["jsonBank"].is_array()) return;
  if (json packs = RetrieveJson(cache, "packsBoutique"); packs.is_array())
    fromJson(data->packsBoutique, packs.dump(), Form::General);
  if (json start = RetrieveJson(cache, "sessionDateLastStart"); start.is_string()) data->sessionDateLastStart = start;
  if (json end = RetrieveJson(cache, "sessionDateLastEnd"); end.is_number_integer()) data->sessionDateLastEnd = end;
}

void SaveDatas::SaveLocalCache(const Ptr<QData_GameManager>& data) {
  json cache = {{"namesBank", {"packsBoutique", "sessionDateLastEnd", "sessionDateLastStart"}},
                {"jsonBank",
                 {toJson(data->packsBoutique, Form::General), json(data->sessionDateLastEnd).dump(),
                  json(data->sessionDateLastStart).dump()}}};
  Files::write(Folders::data() + "/SaveCache", cache.dump());
}
