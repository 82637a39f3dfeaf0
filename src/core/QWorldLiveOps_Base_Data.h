// What the records that the game rewrites often have in common. Each has a pile of numbered files: every write makes
// the next one, and older ones go once it is safely on the disk. PileReader reads them back.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/DateTime.h"
#include "engine/type/Record.h"

struct QWorldLiveOps_Base_Data {
  DESCRIBED(QWorldLiveOps_Base_Data)
  virtual ~QWorldLiveOps_Base_Data() = default;

  std::string saveFilePrefix = "saveTambourprefix_";
  int saveFileTag = 0, saveFileTagMax = 999999;  // of the last file; after the highest tag, 0 follows
  std::string saveFileFullName = "errorFullsave_";
  List<std::string> saveFilePileNameSaves;        // oldest first
  int saveFilePileMax = 10, saveFilePileMin = 5;  // at so many files, all but so many go
  bool configured = false;                        // ConfigSaveTambour has run; not saved
  bool canBeLoaded = false;                       // was written as a whole record
  DateTime dateLastMAJLocale, last_sync_at;

  static std::string folder();  // of all piles

  // Each kind sets its own names and numbers here.
  virtual void ConfigSaveTambour() {}

  // Writes the record as the pile's next file. The text is made at once, the rest happens beside the frames; the answer
  // tells whether the file is on the disk. `afterwards` then runs on the worker thread, in place of the usual tidying.
  Task<bool> SauvegardeLocaleTambour(std::function<void()> afterwards = nullptr);

  // Goes on from the pile's highest tag: wherever the record comes from, its next file must be taken for the newest.
  void followPile();
  std::string CreateSafeFileName() const;
  // The names of the pile's files, newest first.
  std::vector<std::string> GetAllNamesFichiersSaves(bool* complete = nullptr);
  // The newest; empty when there is none.
  std::string GetLastSaveFile();
  // Deletes the whole pile, after what is still being written.
  Task<> EraseAllSaveFilesTambour();

  std::string DebugString() const;

  // Where the last session's file waits while the pile holds but one: a way back should that one be damaged.
  std::string previousFile();

 protected:
  void configure(const std::string& prefix, int most, int kept, int highestTag = 999999);

 private:
  // The pile's prefix, once it is known. One that came from a file must not lead out of the folder.
  const std::string& prefix();
};
