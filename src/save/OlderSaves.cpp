// The saves that earlier versions of the game left on this phone, one reader for each format. What can't be read is set
// aside; the rest goes once the game is saved anew (QMgr_SaveManager::EraseAllOldData).
#include <nlohmann/json.hpp>

#include "core/DiveZiz_Cipher.h"
#include "core/DiveZiz_Json.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/type/ForeignJson.h"
#include "engine/type/Json.h"
#include "save/GameManager_Load.h"
#include "save/ObjectStream.h"
#include "save/QData_SaveInfos.h"
#include "save/QMgr_SaveManager.h"
#include "save/SaveDatas.h"
#include "save/SavePayloads.h"

using nlohmann::json;
using Found = QMgr_SaveManager::Found;
using State = Ptr<QData_GameManager>;

namespace {

constexpr char olderSlot = '0';  // Only one was ever used in files of their own.

bool wasPlayed(const State& state) { return state && (state->storyVar >= 1 || state->dureePartie > 0); }

std::string readAll(const std::string& path) {
  auto content = Files::read(path);
  if (!content) throw DiveZiz::Unreadable("can't read " + path);  // It may well be readable tomorrow.
  return *content;
}

void setOlderAside(const std::string& path, const std::string& why) {
  logWarning("[LOAD]: Coul'nt load " + path + " due to: " + why + ". It is set aside");
  Files::setAside(path);
}

using Restore = Task<State> (*)(std::string text);

// What can't become a game is set aside.
Task<State> gameIn(std::string path, Restore restore) {
  std::string secret = readAll(path);
  try {
    auto restoring = restore(DiveZiz::Decrypt(secret, DiveZiz::SavePassPhrase()));
    co_return co_await restoring;
  } catch (const std::exception& error) {
    setOlderAside(path, error.what());
  }
  co_return nullptr;
}

// Oldest first.
std::vector<std::string> GetSaveNames(const std::string& start) {
  bool complete;
  auto names = Files::list(Folders::data(), &complete);
  if (!complete) throw DiveZiz::Unreadable("can't look for older saves");
  std::erase_if(names, [&](auto& name) { return !name.starts_with(start); });
  return names;
}

// The best game in the newest files of a kind, of which five count at most.
Task<State> bestOf(std::string start, Restore restore,
                   bool (*better)(const QData_GameManager& one, const QData_GameManager& best)) {
  auto names = GetSaveNames(start);
  State best;
  for (int i = 0, size = static_cast<int>(names.size()); i < std::min(size, 5); ++i) {
    auto reading = gameIn(Folders::data() + "/" + names[size - 1 - i], restore);
    auto state = co_await reading;
    if (wasPlayed(state) && (!best || better(*state, *best))) best = state;
  }
  co_return best;
}

Task<State> restored(Ptr<QData_SaveEvo> root) {
  root->ConfigSaveTambour();
  return GameManager::CompleteData(root);
}

// --- Slots: three files each, the first of which describes the others ---

template <class Record>
Ptr<Record> ReadDataFromDisk(const std::string& name, bool secret) {
  std::string path = QMgr_SaveManager::DataSaveDirectory() + "/" + name;
  if (!Files::exists(path)) return nullptr;
  std::string bytes = readAll(path), why;
  for (auto decipher : {DiveZiz::DecryptBytes, DiveZiz::Decrypt}) try {
      std::string content = secret ? decipher(bytes, DiveZiz::SavePassPhrase()) : bytes;
      Ptr<Record> record;
      fromJson(record, ObjectStream::isOne(content) ? ObjectStream::read(content).dump() : content, Form::General);
      return record;
    } catch (const std::exception& error) {
      why = error.what();
    }
  setOlderAside(path, why);
  return nullptr;
}

Task<Found> slots() {
  std::vector<std::pair<Ptr<QData_SaveInfos>, std::string>> known;
  for (std::string label : {"BackUp", "0", "1", "2", "3", "4"}) {
    auto meta = ReadDataFromDisk<QData_SaveInfos>("SelvaneZVXSaves_Meta_" + label, false);
    known.emplace_back(meta ? meta : make<QData_SaveInfos>(), label);
  }
  std::stable_sort(known.begin(), known.end(),
                   [](auto& one, auto& other) { return one.first->CompareTo(other.first) > 0; });
  State mixed;  // Its files belong to several saves: better than nothing.
  for (auto& [meta, label] : known) {
    auto core = ReadDataFromDisk<CoreGameSavedata>("SelvaneZVXSaves_A_" + label, true);
    if (!core || !core->gameEvo) continue;
    auto root = make<QData_SaveEvo>();
    core->ToSaveEvo(root);
    bool fits = QData_SaveInfos::Equals(meta, QData_SaveInfos::GetSaveInfosSimple(root, nullptr));
    if (!fits && mixed) continue;
    if (auto misc = ReadDataFromDisk<MiscSavedata>("SelvaneZVXSaves_B_" + label, false)) misc->ToSaveEvo(root);
    try {
      auto restoring = restored(root);
      auto state = co_await restoring;
      if (!wasPlayed(state)) continue;
      if (fits) co_return Found(state, false);
      mixed = state;
    } catch (const std::exception& error) {
      setOlderAside(QMgr_SaveManager::DataSaveDirectory() + "/SelvaneZVXSaves_A_" + label, error.what());
    }
  }
  co_return Found(mixed, false);
}

// --- Single files ---

Task<State> wholeRoot(std::string text) {
  auto root = make<QData_SaveEvo>();
  fromJson(*root, text, Form::General);
  return restored(root);
}

// As the very first version wrote it. The account had no part of its own then.
Task<State> liveState(std::string text) {
  auto state = make<QData_GameManager>();
  fromJson(*state, text, Form::General);
  fromJson(*state->GameSavedEvo->zorariVoroz, text, Form::General);
  if (json language = foreignJson(text).value("langue", json()); language.is_number_integer()) state->langue(language);
  if (state->heroesData.has(state->heroActuelIndex)) state->heroActuelData = state->heroesData[state->heroActuelIndex];
  co_return state;
}

Task<Found> LoadGameV3() {
  auto reading = bestOf("SelvaneZVXSaves_LigthweightSave_v3_0_", wholeRoot, [](auto&, auto&) { return false; });
  co_return Found(co_await reading, false);
}

// Of the copies the best one; without any the file itself.
Task<Found> LoadGameV2() {
  std::string single = "SelvaneZVXSaves_LigthweightSave";
  auto reading = bestOf(single + "_" + olderSlot, SaveDatas::RestoreAll, [](auto& one, auto& best) {
    return one.etoiles > best.etoiles || one.dureePartie >= best.dureePartie;
  });
  State state = co_await reading;
  if (!state && Files::exists(Folders::data() + "/" + single)) {
    reading = gameIn(Folders::data() + "/" + single, SaveDatas::RestoreAll);
    state = co_await reading;
    if (state) SaveDatas::LoadLocalCache(state);
  }
  co_return Found(state, false);
}

Task<Found> LoadGameV1() {
  auto reading = bestOf(std::string("SelvaneZVXSaves_") + olderSlot, liveState,
                        [](auto& one, auto& best) { return one.etoiles > best.etoiles; });
  State state = co_await reading;
  co_return Found(state, state != nullptr);
}

}  // namespace

std::vector<std::function<Task<Found>()>> QMgr_SaveManager::olderFormats = {slots, LoadGameV3, LoadGameV2, LoadGameV1};
