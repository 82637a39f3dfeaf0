// What developers write down of a session: a summary in the save's record, and lines in a file.
#include <fstream>

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/QAnalyticData.h"
#include "engine/Clock.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/type/Json.h"
#include "services/QAnalytic_Manager.h"
#include "services/QAnalytic_SaveManager.h"

std::string QAnalytic_SaveManager::FilePath() { return Folders::data() + "/AnalyticsData.sav"; }

bool QAnalytic_SaveManager::SaveExist() { return Files::exists(FilePath()); }

bool QAnalytic_SaveManager::LoadSave(Ptr<QAnalyticData>& record) {
  record = nullptr;
  auto text = Files::read(FilePath());
  if (!text) return false;
  auto found = make<QAnalyticData>();
  try {
    fromJson(*found, *text, Form::Local);
  } catch (const std::exception& error) {
    DiveZiz::Log("Error: {0}", error.what());
    return false;
  }
  record = found;
  return true;
}

namespace QAnalytic_Manager {

std::string FilePath() { return Folders::data() + "/AnalyticsDataDebug.txt"; }

void UpdateEventsFile(const std::vector<std::string>& lines) {
  static bool _firstWrite;
  std::ofstream file;
  bool goesOn = Files::exists(FilePath());
  file.open(FilePath(), std::ios::app);
  if (goesOn && !std::exchange(_firstWrite, true)) file << '\n';  // One run apart from the other.
  for (auto& line : lines) file << line << '\n';
}

bool LoadEventsFile(std::vector<std::string>& lines) {
  lines.clear();
  std::ifstream file(FilePath());
  for (std::string line; std::getline(file, line);) lines.push_back(line);
  return !lines.empty();
}

void SaveCurrentSession() {
  auto& remembers = record();
  auto& game = *GameManager::data;
  remembers.dateFinSession = remembers.playerLifeDateSave = theClock().local().packed();
  remembers.nbreCombatBegin = nbreCombatLance;
  remembers.dureeSession = static_cast<int>(game.dureeSession) / 60;
  remembers.actualContinent = game.continentActu;
  if (continentComplete < 1 || !std::exchange(continentIsComplete, false)) return;
  if (!remembers.continentComplete.contains(continentComplete)) remembers.continentComplete.add(continentComplete);
}

}  // namespace QAnalytic_Manager
