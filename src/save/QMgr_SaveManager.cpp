#include "save/QMgr_SaveManager.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Json.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "engine/file/Files.h"
#include "engine/object/World.h"
#include "save/PlayerRun_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"

FIELDS(QMgr_SaveManager)

namespace {

// The time away counts from the last save. A clock that was set back, and right again, adds none to it. What stands
// more than two days ahead came from a wrong clock.
std::int64_t dateOfSave(std::int64_t before) {
  constexpr std::int64_t twoDays = 2 * 864000000000;
  DateTime now = theClock().local();
  std::int64_t ahead = before ? DateTime::ofPacked(before).toUtc().ticks - now.toUtc().ticks : 0;
  return ahead > 0 && ahead < twoDays ? before : now.packed();
}

}  // namespace

void QMgr_SaveManager::Initialisation() { theWorld().lasting().addChild("~SaveManager").add<QMgr_SaveManager>(); }

void QMgr_SaveManager::onCreated() {
  if (_instance) return object().destroy();
  _instance = this;
}

void QMgr_SaveManager::onStart() { theWorld().sceneChanged.add(weak(this, &QMgr_SaveManager::sceneLoaded)); }

// Other scenes may lie between the fight and the map.
void QMgr_SaveManager::sceneLoaded(std::string, std::string) {
  using QData_Enum::SceneLoad;
  auto scene = GameManager::CurrentScene();
  if (scene != SceneLoad::Continent && scene != SceneLoad::PuzzleCombat) return;
  if (scene == SceneLoad::Continent && actualscene == SceneLoad::PuzzleCombat) GameManager::SavePartie();
  actualscene = scene;
}

std::string QMgr_SaveManager::DataSaveDirectory() { return QWorldLiveOps_Base_Data::folder(); }

bool QMgr_SaveManager::canSave() {
  const char* why = !_instance                                               ? "The Save Manager instance is null"
                    : !savesWereRead                                         ? "The player's saves were not read yet"
                    : !GameManager::data || !GameManager::data->GameSavedEvo ? "The Data to save are null"
                                                                             : nullptr;
  if (why) logWarning(filled("[Save System] - Unable to save game at {0} : {1}", theClock().local().iso(), why));
  return !why;
}

Task<bool> QMgr_SaveManager::SaveGame() {
  if (!canSave()) co_return false;

  // Only for lists of saves: without it the save is as good.
  std::optional<QData_SaveInfos::Step> stage;
  try {
    stage = co_await QData_SaveInfos::FindStage(GameManager::data->storyVar);
  } catch (...) {
    logCaught("looking for the stage to save");
  }
  // Meanwhile the game may have started again.
  if (!canSave()) co_return false;
  auto writing = _internalSaveGame(stage);
  bool written = co_await writing;
  tellWhetherSaved(written);
  co_return written;
}

void QMgr_SaveManager::onPaused() {
  if (!DiveZiz::loadingDataOK || !savesWereRead || !GameManager::data) return;
  GameManager::data->sessionDateLastEnd = theClock().unixSeconds();
  _internalSaveGame(std::nullopt);
}

// The disk may have room again while the player rests.
void QMgr_SaveManager::onFrame() {
  if (untilNextTry > 0 && (untilNextTry -= theClock().realDelta()) <= 0) SaveGame();
}

Task<bool> QMgr_SaveManager::_internalSaveGame(std::optional<QData_SaveInfos::Step> stage) {
  DiveZiz::Log("$[SAVE] Game save now");
  // All in one go, so that the files show one moment of the game.
  try {
    auto save = GameManager::data->GameSavedEvo;
    save->FillFields(*GameManager::data);
    save->gameEvo->lastSave = dateOfSave(save->gameEvo->lastSave);
    if (stage) stage->noteIn(*save->gameEvo);

    auto& client = QworldServer_Manager::instance;
    auto meta = QData_SaveInfos::GetSaveInfosSimple(save, client ? client->qwDeviceSession : nullptr);
    meta->ConfigSaveTambour();
    // The two files of one save carry the same tag.
    save->followPile();
    meta->saveFileTag = save->saveFileTag;
    meta->followPile();
    save->saveFileTag = meta->saveFileTag;
    for (auto& name : meta->GetAllNamesFichiersSaves()) meta->saveFilePileNameSaves.insert(0, name);
    meta->SauvegardeLocaleTambour();
    auto written = save->SauvegardeLocaleTambour();
    PlayerRun_Manager::SauvegardeLocaleTambour();
    // After the save, so that no payment is closed there before its goods are on the disk.
    QData_SaveZorariVoroz::SaveInCache();
    bool safe = co_await written;
    constexpr float patience = 10;
    if (_instance) _instance->untilNextTry = safe ? 0 : patience;
    co_return safe;
  } catch (const std::exception& error) {
    logError(
        filled("[Save System] - Error occured while saving at {0} :\n {1}", theClock().local().iso(), error.what()));
  }
  co_return false;
}

void QMgr_SaveManager::tellWhetherSaved(bool written) {
  static bool told;
  if (written) told = false;
  // A scene that leaves takes the box away unread, and a fight would go on behind it.
  bool onMap = GameManager::CurrentScene() == QData_Enum::SceneLoad::Continent && !LoadingManager::SceneLeaves();
  if (written || !onMap || std::exchange(told, true)) return;
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(UI_WinMessageSystem::Special{
      .title = Data_GameVocab::GetTexte("Saves_CantSave"), .message = Data_GameVocab::GetTexte("Saves_CantSave_Text")});
}

bool QMgr_SaveManager::write(const std::string& name, const Type& type, const std::string& text, bool encrypt) {
  try {
    return DiveZiz::json::write(DataSaveDirectory() + "/" + name, text, encrypt);
  } catch (const std::exception&) {
    logError(filled("[Save System] - Failed to encryp {0} of type {1} for save, at {2}", name, type.name(),
                    theClock().local().iso()));
    return false;
  }
}

void QMgr_SaveManager::DeleteFileFromDisk(const std::string& name) { Files::remove(DataSaveDirectory() + "/" + name); }
