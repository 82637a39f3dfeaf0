#include "save/WaitingGame.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Json.h"
#include "engine/file/Cipher.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Preferences.h"
#include "save/OnlineSaveManager.h"

FIELDS(WaitingGame, game, profile)

static std::string waitingPlace(const std::string& account) { return Folders::data() + "/waits-for-" + account; }

Ptr<WaitingGame> WaitingGame::of(const std::string& account) {
  std::string place = waitingPlace(account);
  for (bool encrypted : {true, false}) {
    try {
      auto found = DiveZiz::LoadObjectFromJSON<WaitingGame>(place, encrypted);
      if (!found || found->game) return found;
    } catch (const DiveZiz::Unreadable&) {
      throw;
    } catch (const std::exception&) {
    }
  }
  Files::setAside(place);
  return nullptr;
}

bool WaitingGame::waitFor(const std::string& account) const {
  return DiveZiz::SaveObjectToJSON(*this, waitingPlace(account), QworldServer_Manager::saveFilesCrypted());
}

void WaitingGame::forget(const std::string& account) { Files::remove(waitingPlace(account)); }

void WaitingGame::follow(std::string address, const std::string& account) {
  if (address.empty()) return;  // Who came by another network may have none.
  for (char& c : address) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  std::string note = "AccountOf-" + Cipher::sha256(address), before = Preferences::read(note, "");
  if (before == account) return;
  if (OnlineSaveManager::Instance) OnlineSaveManager::Instance->accountIsGone(before);
  // The support has given her address to another account of hers: each one's game waits for itself.
  bool both = Files::exists(waitingPlace(account));
  bool waits = !before.empty() && !both && Files::exists(waitingPlace(before));
  if (!waits || Files::move(waitingPlace(before), waitingPlace(account))) Preferences::write(note, account);
}
