#include "core/QWorldLiveOps_Base_Data.h"

#include "core/DiveZiz_Json.h"
#include "engine/Background.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"

FIELDS(QWorldLiveOps_Base_Data, saveFilePrefix, saveFileTag, saveFileTagMax, saveFileFullName,
       (saveFilePileNameSaves, onlyLocal), saveFilePileMax, saveFilePileMin, canBeLoaded,
       (dateLastMAJLocale, onlyGeneral), (last_sync_at, onlyGeneral))

namespace {

// Oldest first: all tags of a pile have the same width.
std::vector<std::string> filesOf(const std::string& folder, const std::string& prefix, bool* complete = nullptr) {
  std::vector<std::string> names = Files::list(folder, complete);
  std::erase_if(names, [&](const std::string& name) {
    return !name.starts_with(prefix) || name.size() == prefix.size() ||
           name.find_first_not_of("0123456789", prefix.size()) != name.npos;
  });
  return names;
}

// Oldest first, so that what an interrupted run leaves is the newest.
void removeAll(const std::string& folder, const std::vector<std::string>& names) {
  for (auto& name : names) Files::remove(folder + "/" + name);
}

}  // namespace

std::string QWorldLiveOps_Base_Data::folder() { return Folders::data() + "/GameDatas"; }

void QWorldLiveOps_Base_Data::configure(const std::string& prefix, int most, int kept, int highestTag) {
  saveFilePrefix = prefix;
  saveFilePileMax = most;
  saveFilePileMin = kept;
  saveFileTagMax = highestTag;
  configured = true;
}

const std::string& QWorldLiveOps_Base_Data::prefix() {
  auto& name = saveFilePrefix;
  bool plain = name.find_first_of("/\\") == name.npos && name.find("..") == name.npos && !name.empty();
  if (!configured || !plain) ConfigSaveTambour();
  return name;
}

Task<bool> QWorldLiveOps_Base_Data::SauvegardeLocaleTambour(std::function<void()> afterwards) {
  std::string folder = this->folder(), prefix = this->prefix();
  followPile();
  bool restart = saveFileTag >= saveFileTagMax;
  saveFileTag = restart ? 0 : saveFileTag + 1;
  saveFileFullName = CreateSafeFileName();
  int kept = std::max(saveFilePileMin, 1), most = std::max(saveFilePileMax, kept + 1);
  auto& names = saveFilePileNameSaves;
  names.add(saveFileFullName);
  if (names.size() >= most) names = List<std::string>(names.items().end() - kept, names.items().end());
  dateLastMAJLocale = theClock().utc();
  canBeLoaded = true;

  std::string name = saveFileFullName;
  // What is on the disk counts, not what should be: files that could not be written push out no others.
  if (!afterwards)
    afterwards = [=] {
      auto files = filesOf(folder, prefix);
      if (restart)
        std::erase(files, name);
      else
        files.resize(static_cast<int>(files.size()) < most ? 0 : files.size() - kept);
      removeAll(folder, files);
    };
  bool encrypted = DiveZiz::json::enciphers();
  std::string text = toJson(*RecordType::of(typeid(*this)), this, Form::Local, !encrypted);
  return inBackground([=] {
    bool written = DiveZiz::json::write(folder + "/" + name, text, encrypted);
    if (written) afterwards();
    return written;
  });
}

void QWorldLiveOps_Base_Data::followPile() {
  std::string last = GetLastSaveFile();
  int newest = last.empty() ? 0 : toInt(std::atof(last.c_str() + prefix().size()));
  saveFileTag = std::max(saveFileTag, newest);
}

std::string QWorldLiveOps_Base_Data::CreateSafeFileName() const {
  std::string tag = std::to_string(saveFileTag), widest = std::to_string(saveFileTagMax);
  return saveFilePrefix + std::string(widest.size() - std::min(widest.size(), tag.size()), '0') + tag;
}

std::vector<std::string> QWorldLiveOps_Base_Data::GetAllNamesFichiersSaves(bool* complete) {
  auto names = filesOf(folder(), prefix(), complete);
  std::reverse(names.begin(), names.end());
  return names;
}

std::string QWorldLiveOps_Base_Data::GetLastSaveFile() {
  auto names = GetAllNamesFichiersSaves();
  return names.empty() ? "" : names[0];
}

Task<> QWorldLiveOps_Base_Data::EraseAllSaveFilesTambour() {
  return inBackground([folder = folder(), prefix = prefix(), last = previousFile()] {
    Files::remove(last);
    removeAll(folder, filesOf(folder, prefix));
  });
}

std::string QWorldLiveOps_Base_Data::previousFile() { return folder() + "/previous/" + prefix(); }

std::string QWorldLiveOps_Base_Data::DebugString() const {
  return filled(
      "--saveFileTag = {0}\n-- saveFileTagMax = {1}\n-- saveFileFullName = {2}\nTaille de Pile {3}\n"
      "MaxPile =  {4}   MinPile ={5}\nDate Save {6} UTC\n",
      saveFileTag, saveFileTagMax, saveFileFullName, saveFilePileNameSaves.size(), saveFilePileMax, saveFilePileMin,
      dateLastMAJLocale.iso());
}
