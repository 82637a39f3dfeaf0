// Writes the player's save, and finds what older versions of the game have left. Outlives scenes. The game asks for a
// save through GameManager::SavePartie; this one also saves by itself when the player comes back from a fight, and when
// the phone puts the game away: it may never come back.
#pragma once

#include "core/QData_Enum_Game.h"
#include "engine/object/Component.h"
#include "engine/task/Task.h"
#include "engine/type/Json.h"
#include "save/QData_SaveInfos.h"

struct QData_GameManager;

class QMgr_SaveManager final : public Component {
 public:
  DESCRIBED(QMgr_SaveManager, Component)

  inline static Ref<QMgr_SaveManager> _instance;
  // The player's saves were looked for. Before, nothing is written: it could push out what was not yet read.
  inline static bool savesWereRead;

  static void Initialisation();
  static std::string DataSaveDirectory();

  // Saves the live state as it is now. The answer tells whether it is on the disk.
  static Task<bool> SaveGame();

  // --- Older formats ---

  // A game made of an older save, if there is one, and whether it came from the very first format.
  using Found = std::pair<Ptr<QData_GameManager>, bool>;
  // One reader for each format. The save that is furthest wins.
  static std::vector<std::function<Task<Found>()>> olderFormats;
  static Task<Found> LoadGame();
  static void EraseAllOldData();
  // Names and contents of the files of older slots, as they are on the disk, for the studio's support.
  static std::vector<std::pair<std::string, std::string>> GetAllSavedFiles();
  // The same of today's save, and of what was damaged.
  static std::vector<std::pair<std::string, std::string>> filesForSupport();

  // --- Single records in files of the save folder ---

  // Whole or not at all; false also when there is no record. One that can't be enciphered is not written.
  template <class T>
  static bool WriteDataToDisk(const Ptr<T>& data, const std::string& name, bool encrypt) {
    return data && write(name, typeOf<T>(), toJson(*data, Form::General), encrypt);
  }
  static void DeleteFileFromDisk(const std::string& name);

  void onCreated() override;
  void onStart() override;
  void onFrame() override;
  void onPaused() override;

 private:
  // Writes the live state as it is now.
  static Task<bool> _internalSaveGame(std::optional<QData_SaveInfos::Step> stage);
  // Tells the player once, until saving works again.
  static void tellWhetherSaved(bool written);
  static bool canSave();  // Logs why not.
  static bool write(const std::string& name, const Type& type, const std::string& text, bool encrypt);
  void sceneLoaded(std::string before, std::string now);

  QData_Enum::SceneLoad actualscene = QData_Enum::SceneLoad::Logo;  // the last one of map and fight
  float untilNextTry = 0;                                           // Seconds after a save that couldn't be written.
};
