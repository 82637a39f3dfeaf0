// Gifts of the studio: tells the servers what became of the known ones, and fetches new ones. They go by the tags of
// the shop's packs.
#include "account/QworldServer_Manager.h"
#include "account/WebAnswer.h"
#include "core/GameManager_Save.h"
#include "engine/Clock.h"
#include "save/OnlineSaveManager.h"
#include "save/PlayerRunSave_Data.h"
#include "services/QAnalytic_Manager.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "start/QLaunchingScreen_Manager.h"

using Client = QworldServer_Manager;
using nlohmann::json;
using QData_Enum::KDOPhase;
using QData_Enum::KDOStatu;

namespace {

bool isOpen(const Ptr<Qworld_Kdo_Data>& gift) {
  return gift && gift->metadata &&
         (gift->metadata->kdoStatu == KDOStatu::recu || gift->metadata->kdoStatu == KDOStatu::lu);
}

nlohmann::ordered_json KdoCreateListeToSync(const PlayerRunSave_Data& profile) {
  static constexpr const char* words[] = {"", "à envoyer", "envoyé", "recu", "lu", "recupéré"};
  auto states = nlohmann::ordered_json::array();
  auto tell = [&](const std::string& uid, const std::string& state) {
    states.push_back({{"uidPaymentKdo", uid}, {"statutPaymentKdo", state}});
  };
  for (auto& gift : profile.kdoDejaRecupere)
    if (gift) tell(gift->uidKdo, words[std::clamp(+gift->kdoStatu, 0, 5)]);
  for (auto& gift : profile.KdoARecuperer)
    if (isOpen(gift) && gift->datelastMAJlocale >= gift->lastDateSyncQW)
      tell(gift->metadata->uidKdo, nameOf(gift->metadata->kdoStatu));
  return states;
}

void noteHeard(PlayerRunSave_Data& profile, const std::string& uid) {
  auto& collected = profile.kdoDejaRecupere;
  for (int i = 0; i < collected.size(); ++i)
    if (collected[i] && collected[i]->uidKdo == uid) {
      collected.removeAt(i);
      break;
    }
  for (auto& gift : profile.KdoARecuperer)
    if (!uid.empty() && isOpen(gift) && gift->metadata->uidKdo == uid) gift->lastDateSyncQW = theClock().utc().ticks;
}

void KdoPatchAncienKDO(PlayerRunSave_Data& profile, const json& heard) {
  if (!heard.is_array()) return;
  for (auto& uid : heard) noteHeard(profile, uid.is_string() ? uid.get<std::string>() : "");
}

// Whether it is new.
bool receive(PlayerRunSave_Data& profile, const json& sent) {
  auto gift = make<Qworld_Kdo_Data>();
  gift->metadata->uidKdo = webText(sent, "uidKdo");
  gift->metadata->kdoStatu = KDOStatu::recu;
  gift->datelastMAJlocale = theClock().utc().ticks;
  gift->lastDateSyncQW = gift->datelastMAJlocale - 20000000;
  bool whole = true;  // It is taken whole, or it waits at the studio until this phone knows all of it.
  json rewards = sent.is_object() ? sent.value("rewards", json()) : json();
  for (auto& reward : rewards.is_array() ? rewards : json::array()) {
    std::string tag = webText(reward, "tagPack");
    if (tag.empty() || !RemoteConfigSystem_Manager::IsMetaDataPackExist(tag)) {
      QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::KDO_02_BadKdoMetaDataTag, true);
      whole = false;
    }
    gift->allTagPack.add(tag);
    gift->allPackQte.add(std::max(1, std::atoi(webText(reward, "quantite").c_str())));
  }
  // An answer may be older than what the player has done with his gift.
  auto& uid = gift->metadata->uidKdo;
  bool known =
      profile.KdoARecuperer.find([&](auto& one) { return one && one->metadata && one->metadata->uidKdo == uid; }) ||
      profile.kdoDejaRecupere.find([&](auto& one) { return one && one->uidKdo == uid; });
  if (!whole || uid.empty() || gift->allTagPack.empty() || known) return false;
  profile.KdoARecuperer.add(gift);
  return true;
}

// Whether one of them is new.
bool KdoRecupereNewKDO(PlayerRunSave_Data& profile, const json& fresh) {
  bool any = false;
  if (fresh.is_array())
    for (auto& gift : fresh) any |= receive(profile, gift);
  return any;
}

}  // namespace

void Client::LaunchKDOSyncExternal(int launcher) {
  if (!instance) return;
  instance->phaseKdo = KDOPhase::k01_SyncKdoServer_Start;
  instance->launcher = launcher;
}

// Gifts that come later still count.
void Client::startGoesOn() {
  launcher = 0;
  if (auto& start = QLaunchingScreen_Manager::instance)
    start->SetPhase(QWorld_Enum::LoadingScreenPhase::ls28_InitOtherModule_Start);
}

void Client::UpdateKdoSyncServer() {
  giftsChrono = launcher == 1 ? giftsChrono + theClock().realDelta() : 0;
  if (giftsChrono > startPatience || (launcher == 1 && qwServerIsDown)) startGoesOn();
  if (phaseKdo == KDOPhase::k01_SyncKdoServer_Start) {
    phaseKdo = KDOPhase::k02_SyncKdoServer_Wait;
    ServerOp_KdoSyncServer();
  } else if (phaseKdo == KDOPhase::k03_SyncKdo_Sucess || phaseKdo == KDOPhase::k04_SyncKdo_Error) {
    kdoEnds(phaseKdo == KDOPhase::k03_SyncKdo_Sucess);
  }
}

Task<> Client::ServerOp_KdoSyncServer() {
  bool done = false;
  int turn = identityTurn;
  try {
    auto profile = GameManager::dataProfilPlayer();
    // Meanwhile the player may have taken his game from the cloud: a gift that only the old profile holds stays
    // unheard.
    auto goesOn = [&] { return turn == identityTurn && profile == GameManager::dataProfilPlayer(); };
    // What is new is reported as soon as it is on the disk, or the player's other phone would get it too.
    // They would go to a game that the player may leave behind.
    auto& cloud = OnlineSaveManager::Instance;
    for (bool again = profile && isIdentified() && !(cloud && cloud->isUndecided()); again;) {
      nlohmann::ordered_json question = {{"uuidQWUser", qwUserInfos->uuidQWUser},
                                         {"authTokenQW", qwUserInfos->authTokenQW},
                                         {"service_tag", config->serviceTag},
                                         {"kdosync", KdoCreateListeToSync(*profile)}};
      auto request = co_await SendRequestToWebServer(config->routeKdoSync(), question.dump(), "POST");
      json reply = objectIn(*request);
      done = reply.is_object() && goesOn();
      if (!done) break;
      KdoPatchAncienKDO(*profile, reply.value("kdoBienSync", json()));
      again = KdoRecupereNewKDO(*profile, reply.value("kdoARecevoir", json()));
      if (!again) break;
      auto written = profile->SauvegardeLocaleTambour();
      again = co_await written && goesOn();
    }
  } catch (...) {
    logCaught("the studio's gifts");
    done = false;
  }
  phaseKdo = done ? KDOPhase::k03_SyncKdo_Sucess : KDOPhase::k04_SyncKdo_Error;
}

void Client::kdoEnds(bool success) {
  phaseKdo = KDOPhase::k00_Disabled;
  if (launcher == 1) return startGoesOn();
  if (std::exchange(launcher, 0) == 2) {
    if (florPhase == FlorPhase::f14_QWMessageSync_Run) florPhase = FlorPhase::f15_CloudSave_Start;
    auto profile = GameManager::dataProfilPlayer();
    if (!success || !profile || profile->KdoARecuperer.empty()) return;
    auto& last = profile->KdoARecuperer.back();
    if (last->metadata->kdoStatu == KDOStatu::recu && !last->notified)
      for (auto& gift : profile->KdoARecuperer) gift->notified = true;
  }
}
