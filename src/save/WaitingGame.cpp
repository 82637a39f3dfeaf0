#include "save/WaitingGame.h"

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
  return DiveZiz::SaveObjectToJSON(*this, waitingPlace(account), DiveZiz::json::enciphers());
}

void WaitingGame::forget(const std::string& account) { Files::remove(waitingPlace(account)); }

void WaitingGame::follow(std::string address, const std::string& account) {
  if (address.empty()) return;  // Who came by another network may have none.
  // Capitals don't count for the studio, but those with accents do.
  for (char& c : address) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  std::string note = "AccountOf-" + Cipher::sha256(address), before = Preferences::read(note, "");
  if (before == account) return;
  // Where the support has given his address to another account of his, each has its own game.
  auto& cloud = OnlineSaveManager::Instance;
  bool hasGame = Files::exists(waitingPlace(account)) || (cloud && cloud->gamesAccount() == account);
  if (cloud) cloud->accountIsGone(before);
  bool waits = !before.empty() && !hasGame && Files::exists(waitingPlace(before));
  if (!waits || Files::move(waitingPlace(before), waitingPlace(account))) Preferences::write(note, account);
}
