#include "services/QLeaderBoardManager.h"

#include <cmath>

#include "account/QworldServer_Manager.h"
#include "account/WebAnswer.h"
#include "core/DiveZiz_Cipher.h"
#include "core/DiveZiz_Log.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/file/Preferences.h"
#include "save/OnlineSaveManager.h"
#include "save/PlayFabOnlineProvider.h"
#include "services/QUI_WinLeaderBoard.h"

using nlohmann::json;

namespace QLeaderBoardManager {

namespace {

constexpr int mostPlayers = 1'000'000'000;

// Why the cloud can't be asked about this player; nothing when it can. Guests are no error.
std::string whyNoRanking() {
  auto* provider = dynamic_cast<PlayFabOnlineProvider*>(OnlineSaveManager::CurrentSaveProvider());
  if (!provider) return "there is no backend client";
  if (!provider->ServiceReady()) return "the client is not ready";
  return provider->PlayfabID.empty() ? "the client's id is invalid: " + provider->PlayfabID : "";
}

// Each stands one place behind the one before. Anything else is no ranking.
Entries entriesIn(const std::string& reply) {
  json all = foreignJson(reply);
  if (!all.is_array()) return std::nullopt;
  std::vector<Entry> entries;
  for (auto& one : all) {
    if (!hasTexts(one, {}, {"displayName"}) || !one.value("value", json()).is_number()) return std::nullopt;
    json place = one.value("position", json());
    if (!place.is_number_unsigned() || place > mostPlayers) return std::nullopt;
    if (!entries.empty() && place != entries.back().rank + 1) return std::nullopt;
    entries.push_back({place, one["displayName"], one["value"], one.value("self", json()) == true});
  }
  return entries;
}

// --- What the studio hasn't taken yet ---

// The best value of each account in each ranking. Enciphered as the saves are, since whoever writes there leads.
using Owed = std::map<std::string, int>;
constexpr char owedNote[] = "RankingsOwed";

Owed readOwed() {
  std::string note = Preferences::read(owedNote, std::string());
  try {
    if (!note.empty()) return json::parse(DiveZiz::Decrypt(note, DiveZiz::SavePassPhrase())).get<Owed>();
  } catch (const std::exception& error) {
    DiveZiz::LogWarning("[LeaderBoard] - what is owed can't be read: {0}", error.what());
  }
  return {};
}

void writeOwed(const Owed& owed) {
  if (owed.empty()) return Preferences::remove(owedNote);
  Preferences::write(owedNote, DiveZiz::Encrypt(json(owed).dump(), DiveZiz::SavePassPhrase()));
}

// This phone may have another player tomorrow. Empty for guests, who have no place in rankings.
std::string ownMark() {
  auto& client = QworldServer_Manager::instance;
  return client && client->isIdentified() ? client->qwUserInfos->uuidQWUser + "/" : "";
}

void settle(const std::string& place, int score) {
  auto owed = readOwed();
  auto found = owed.find(place);
  if (found == owed.end() || found->second > score) return;
  owed.erase(found);
  writeOwed(owed);
}

// The studio itself says so; a hotel in its place sends a page.
bool isUnknown(const WebRequest& request) { return request.status == 404 && foreignJson(request.reply).is_object(); }

Task<bool> submit(std::string ranking, int score) {
  std::string mark = ownMark();
  json question = {{"name", ranking}, {"value", score}};
  auto request = co_await PlayFabOnlineProvider::ask("score", question);
  bool taken = objectIn(*request).contains("value");
  if (taken || isUnknown(*request)) settle(mark + ranking, score);
  if (taken)
    DiveZiz::Log("[LeaderBoard] - Successfully submitted high score: {0}", score);
  else
    DiveZiz::LogWarning(
        "[LeaderBoard] -Something went wrong with your API call. Here's some debug information: {0} {1}",
        request->status, request->error);
  co_return taken;
}

}  // namespace

Task<Entries> GetLeaderBoard(std::string id_leaderboard, int expectedResults) {
  if (std::string why = whyNoRanking(); !why.empty()) {
    DiveZiz::Log("[LeaderBoard] - Unable to load leaderboard: {0}", why);
    co_return std::nullopt;
  }
  // Who has just won in a tunnel looks for himself there.
  auto owed = readOwed();
  if (auto own = owed.find(ownMark() + id_leaderboard); own != owed.end()) {
    auto sending = submit(id_leaderboard, own->second);
    co_await sending;
  }
  json question = {{"name", id_leaderboard}, {"count", expectedResults}};
  auto request = co_await PlayFabOnlineProvider::ask("ranking", question);
  Entries entries = request->result == WebResult::Success ? entriesIn(request->reply) : std::nullopt;
  if (!entries)
    DiveZiz::LogWarning("[LeaderBoard] - an error occured while retrieving leaderboard: {0}, {1}", request->status,
                        request->error);
  co_return entries;
}

Task<int> GetRank(std::string id_leaderboard) {
  auto found = co_await GetLeaderBoard(id_leaderboard, 20);
  auto entries = found.value_or(std::vector<Entry>());
  DiveZiz::Log("[LeaderBoard] - Get Rank count {0}", entries.size());
  auto own = std::find_if(entries.begin(), entries.end(), [](auto& one) { return one.isPlayer; });
  if (own == entries.end()) co_return -1;
  DiveZiz::Log("[LeaderBoard] - Get Rank index {0}", own - entries.begin());
  int rank = own->score > 0 ? own->rank : -1;
  DiveZiz::Log("[LeaderBoard] - Get Rank Returns: rank= {0} ; score= {1}. Will return {2}", own->rank, own->score,
               rank);
  co_return rank;
}

Task<bool> UpdateCombatLeaderBoard(std::string id_leaderboard, int heroLv, float stageScore, int comboCount, Int2) {
  float value = stageScore / 100 + static_cast<float>(comboCount * 100) + static_cast<float>(heroLv * 10);
  int score = static_cast<int>(std::nearbyint(std::clamp<double>(value, 0, std::numeric_limits<int>::max())));
  if (std::string mark = ownMark(); !mark.empty()) {
    auto owed = readOwed();
    int& best = owed[mark + id_leaderboard];
    best = std::max(best, score);
    writeOwed(owed);
  }
  auto sending = submit(id_leaderboard, score);
  co_return co_await sending;
}

void SendOwed() {
  std::string mark = ownMark();
  if (mark.empty()) return;
  for (auto& [place, score] : readOwed())
    if (place.starts_with(mark)) submit(place.substr(mark.size()), score);
}

bool isOpenTo(const Data_ScenarioCombat& stage) {
  auto& client = QworldServer_Manager::instance;
  return !stage.leaderBoard_AssociatedID.empty() && client && client->isIdentified() &&
         OnlineSaveManager::OnlineSaveSystemState == OnlineSaveSystemState::active;
}

void open(const Data_ScenarioCombat& stage) {
  QUI_WinLeaderBoard::OpenLeaderBoard(stage.leaderBoard_AssociatedID,
                                      QTrad_Manager::GetTexte(stage.textData->KeyTradAttribut(0), 1), "");
}

}  // namespace QLeaderBoardManager
