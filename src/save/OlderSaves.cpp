// The saves that earlier versions of the game left on this phone, one reader for each format. What can't be read is set
// aside; the rest goes once the game is saved anew (QMgr_SaveManager::EraseAllOldData).
#include <nlohmann/json.hpp>

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Cipher.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/type/Json.h"
#include "heroes/Data_Heros.h"
#include "save/ObjectStream.h"
#include "save/QData_SaveInfos.h"
#include "save/QMgr_SaveManager.h"
#include "save/SaveDatas.h"
#include "save/SavePayloads.h"

using nlohmann::json;
using Found = QMgr_SaveManager::Found;
using State = Ptr<QData_GameManager>;

namespace {

// Only one slot was ever used in files of their own.
const std::string prefix = "SelvaneZVXSaves_", slot = "0";

bool wasPlayed(const State& state) { return state && (state->storyVar >= 1 || state->dureePartie > 0); }

// The newest files of a kind, five at most.
std::vector<std::string> newest(const std::string& start) {
  std::vector<std::string> paths;
  auto names = Files::list(Folders::data());
  for (auto name = names.rbegin(); name != names.rend() && paths.size() < 5; ++name)
    if (name->starts_with(start)) paths.push_back(Folders::data() + "/" + *name);
  return paths;
}

// The text in an enciphered file; none when it holds no JSON object, and is set aside.
std::optional<std::string> textIn(const std::string& path) {
  auto secret = Files::read(path);
  if (!secret) return std::nullopt;  // It may well be readable tomorrow.
  try {
    std::string text = DiveZiz::Decrypt(*secret, DiveZiz::SavePassPhrase());
    if (json::parse(text).is_object()) return text;
  } catch (const std::exception&) {
  }
  DiveZiz::LogWarning("[LOAD]: Coul'nt load {0}: it is set aside", path);
  Files::setAside(path);
  return std::nullopt;
}

// --- Slots: three files each, the first of which describes the others ---

template <class Record>
Ptr<Record> recordIn(const std::string& name, bool secret) {
  std::string path = QMgr_SaveManager::DataSaveDirectory() + "/" + name;
  auto bytes = Files::exists(path) ? Files::read(path) : std::nullopt;
  if (!bytes) return nullptr;
  auto read = [](const std::string& content) {
    Ptr<Record> record;
    fromJson(record, ObjectStream::isOne(content) ? ObjectStream::read(content).dump() : content, Form::General);
    return record;
  };
  for (auto decipher : {DiveZiz::DecryptBytes, DiveZiz::Decrypt}) try {
      return read(secret ? decipher(*bytes, DiveZiz::SavePassPhrase()) : *bytes);
    } catch (const std::exception&) {
    }
  DiveZiz::LogWarning("[Save System] - Failed to Read {0}: it is set aside", path);
  Files::setAside(path);
  return nullptr;
}

Task<Found> slots() {
  std::vector<std::pair<Ptr<QData_SaveInfos>, std::string>> known;
  for (std::string label : {"BackUp", "0", "1", "2", "3", "4"})
    if (auto meta = recordIn<QData_SaveInfos>("SelvaneZVXSaves_Meta_" + label, false)) known.emplace_back(meta, label);
  std::stable_sort(known.begin(), known.end(),
                   [](auto& one, auto& other) { return one.first->CompareTo(other.first) > 0; });
  auto& client = QworldServer_Manager::instance;
  for (auto& [meta, label] : known) {
    auto core = recordIn<CoreGameSavedata>("SelvaneZVXSaves_A_" + label, true);
    if (!core || !core->gameEvo) continue;
    auto root = make<QData_SaveEvo>();
    core->ToSaveEvo(root);
    auto rebuilt = QData_SaveInfos::GetSaveInfosSimple(root, client ? client->qwDeviceSession : nullptr);
    if (!QData_SaveInfos::Equals(meta, rebuilt)) continue;  // Its files belong to several saves.
    if (auto misc = recordIn<MiscSavedata>("SelvaneZVXSaves_B_" + label, false)) misc->ToSaveEvo(root);
    root->ConfigSaveTambour();
    auto restoring = root->RestoreFields(nullptr);
    auto state = co_await restoring;
    state->GameSavedEvo = root;
    co_return Found(wasPlayed(state) ? state : nullptr, false);
  }
  co_return Found();
}

// --- Single files ---

Task<Found> wholeRoots() {
  for (auto& path : newest("SelvaneZVXSaves_LigthweightSave_v3_0_")) {
    auto text = textIn(path);
    if (!text) continue;
    auto root = make<QData_SaveEvo>();
    fromJson(*root, *text, Form::General);
    root->ConfigSaveTambour();
    auto restoring = root->RestoreFields(nullptr);
    auto state = co_await restoring;
    state->GameSavedEvo = root;
    if (wasPlayed(state)) co_return Found(state, false);
  }
  co_return Found();
}

// Of the copies the best one; without any the file itself.
Task<Found> splitSaves() {
  std::string best;
  auto progress = [](const std::string& text) {
    json save = json::parse(text);
    return std::pair(save["storySave"].value("etoiles", 0), save["gameplaySave"].value("dureePartie", 0.0));
  };
  for (auto& path : newest(prefix + "LigthweightSave_" + slot)) {
    auto text = textIn(path);
    if (!text) continue;
    if (best.empty() || progress(*text).first > progress(best).first || progress(*text).second >= progress(best).second)
      best = *text;
  }
  bool single = best.empty();
  std::string path = Folders::data() + "/SelvaneZVXSaves_LigthweightSave";
  if (single && Files::exists(path)) best = textIn(path).value_or("");
  if (best.empty()) co_return Found();
  auto restoring = SaveDatas::RestoreAll(best);
  auto state = co_await restoring;
  if (single) SaveDatas::LoadLocalCache(state);
  co_return Found(state, false);
}

// The whole live state, as the very first version wrote it.
Task<Found> liveStates() {
  State best;
  for (auto& path : newest(prefix + slot)) {
    auto text = textIn(path);
    if (!text) continue;
    auto state = make<QData_GameManager>();
    fromJson(*state, *text, Form::General);
    if (json language = json::parse(*text).value("langue", json()); language.is_number_integer())
      state->langue(language);
    if (best && state->etoiles <= best->etoiles) continue;
    best = state;
    if (best->heroesData.has(best->heroActuelIndex)) best->heroActuelData = best->heroesData[best->heroActuelIndex];
  }
  co_return Found(best, best != nullptr);
}

// What one format can't do keeps nobody from the others, and its files stay.
template <Task<Found> (*read)()>
Task<Found> careful() {
  try {
    auto reading = read();
    co_return co_await reading;
  } catch (...) {
    logCaught("reading a save of an older version");
  }
  co_return Found();
}

}  // namespace

std::vector<std::function<Task<Found>()>> QMgr_SaveManager::olderFormats = {careful<slots>, careful<wholeRoots>,
                                                                            careful<splitSaves>, careful<liveStates>};
