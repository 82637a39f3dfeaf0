#include "shop/GameManager_Packs.h"

#include <nlohmann/json.hpp>

#include "account/QworldServer_Manager.h"
#include "account/RequestResponse.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_Enum_Screens.h"
#include "core/QData_GameManager.h"
#include "core/QWebManager.h"
#include "core/records/Data_Heros.h"
#include "core/records/QWPayMetaDataPack.h"
#include "engine/type/Json.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shop/GameManager_Payments.h"
#include "shop/Orders.h"
#include "shop/QOnboardPayment_Manager.h"

using nlohmann::ordered_json;

// What the studio answers: packs, of which only id and tag count.
struct GiftReply {
  DESCRIBED(GiftReply)
  List<Ptr<PackPaiement>> packs;
};
FIELDS(GiftReply, packs)

namespace GameManager {

namespace {

using namespace QLootingSystem_RewardManager;
using QData_Enum::CurrencyTypes;
using QData_Enum::TypePackGain;

void unlockHero(int id) {
  auto* hero = data->heroesData.find([id](auto& one) { return one && one->id == id; });
  if (!DiveZiz::IsInRange(data->heroesData, id) || !hero) return;
  Welcome(**hero);
  QCore_UIManager::OpenModal("UI_WinMessageSystem", {QData_Enum::TypePopUpPersonaliser::PopUp_HeroDebloquer, *hero});
}

int ownerOf(int skill) {
  for (auto& hero : data->heroesData)
    if (hero && hero->skillEvo != nullptr &&
        hero->skillEvo.find([skill](auto& one) { return one && one->id == skill; }))
      return hero->id;
  return 0;
}

Ptr<QVectorN> rewardOf(const Gain& gain, RewardSource source) {
  switch (static_cast<TypePackGain>(gain.type)) {
    case TypePackGain::AP: return MakeCurrencyReward(source, CurrencyTypes::AP, gain.value);
    case TypePackGain::Glyph: return MakeConsummableReward(source, gain.value, 1);
    case TypePackGain::Energie: return MakeCurrencyReward(source, CurrencyTypes::Energie, gain.value);
    case TypePackGain::Skill: return MakeLegacyReward(source, ownerOf(gain.value), gain.value, 1);
    case TypePackGain::EnergieMax: return MakeCurrencyReward(source, CurrencyTypes::Energie, -gain.value);
    default: return nullptr;
  }
}

// For packs that the older shop doesn't know: false when today's doesn't either.
bool givePublished(const std::string& tag) {
  auto pack = RemoteConfigSystem_Manager::GetMetaDataPack(tag);
  if (!pack) return false;
  for (auto& reward : Orders::rewardsOf(*pack, RewardSource::AnnoncesTavrin)) AddReward(reward);
  if (CurrentScene() == QData_Enum::SceneLoad::Continent) ShowRewards();
  return true;
}

// The packs granted the last time, as the studio wants to hear of them.
ordered_json confirmation() {
  ordered_json packs = ordered_json::array();
  for (auto& pack : data->PacksAsGift) packs.push_back({{"id", pack->id}, {"tag", pack->tag}});
  return {{"packs", packs},
          {"user_id", Zorarivoroz_AccountManager::userAccount->id},
          {"app_data", {{"type", 1}, {"version", ordered_json::parse(versionJson())}}}};
}

bool asking;

}  // namespace

void HandlePack(const Ptr<PackPaiement>& pack, RewardSource packSource, bool dontShowRewardWin,
                bool forceSpecialRewardWin, int dialogID) {
  if (!pack || !data) return;
  if (QOnboardPayment_Manager::BuyPackPromo(pack->tag)) packSource = RewardSource::AchatPromoPopUp;
  for (auto& gain : pack->gains) {
    if (static_cast<TypePackGain>(gain->type) == TypePackGain::Perso)
      unlockHero(gain->value);
    else if (auto reward = rewardOf(*gain, packSource))
      AddReward(reward, forceSpecialRewardWin, nullptr, dialogID);
  }
  SavePartie();  // A hero alone is no reward, which would be saved by itself.
  bool bought = packSource == RewardSource::AchatBoutique || packSource == RewardSource::AchatPromoPopUp;
  if (bought) {
    if (pack->maxAchat > 0) IncrementPaymentsDone(*pack);
    Extensions::AddUnique(data->shopData->packsUnlocks, pack->id);
  } else if (CurrentScene() != QData_Enum::SceneLoad::Continent) {
    return;
  }
  if (dontShowRewardWin) return;
  if (bought)
    ShowRewards([source = +packSource](auto& reward) { return reward && toInt(reward->k) == source; });
  else
    ShowRewards();
}

Task<> HandlePackAsGifts() {
  auto& client = QworldServer_Manager::instance;
  if (!client || !client->qwUserInfos) co_return;  // The servers don't know him yet: the next arrival on the map asks.
  // Two answers to one question would grant the same packs twice.
  if (std::exchange(asking, true)) co_return;
  struct End {
    ~End() { asking = false; }
  } end;
  ordered_json question = confirmation();
  std::string told = question.dump(), player = client->qwUserInfos->uuidQWUser;
  auto game = data->GameSavedEvo;
  question["uuidQWUser"] = player;
  question["authTokenQW"] = client->qwUserInfos->authTokenQW;
  auto answer = co_await QWebManager::WebPOST(Zorarivoroz_AccountManager::serverRoot() + "/receive-packs",
                                              question.dump(), QWebManager::json);
  DiveZiz::Log("[Pack Gifts] retrieving gift list... ({0})", told);
  // Meanwhile he may have signed in as somebody else, or taken his game from the cloud: the studio gives them again.
  bool goesOn = data && data->GameSavedEvo == game && client && client->qwUserInfos;
  if (!goesOn || client->qwUserInfos->uuidQWUser != player) co_return;
  if (answer.code == 200) DiveZiz::Log("[Pack Gifts] data received... ({0})", answer.body);
  if (answer.code != 200 || answer.body.empty()) {
    if (answer.code == 200)
      DiveZiz::Log("[Pack Gifts] Aucun contenu ()");
    else
      DiveZiz::Log("[Pack Gifts] [ERROR = {0}] data received... ({1})", answer.code, answer.body);
    co_return;
  }
  if (!nlohmann::json::accept(answer.body)) co_return DiveZiz::Log("[Pack Gifts] Aucun contenu ()");  // A Wi-Fi's page.
  GiftReply reply;
  fromJson(reply, answer.body, Form::General);
  data->PacksAsGift = {};
  for (auto& gift : reply.packs) {
    DiveZiz::Log("[Pack Gifts] pack '{0}' found...", gift->tag);
    if (auto pack = PackOf(gift->tag)) {
      HandlePack(pack, RewardSource::AnnoncesTavrin);
    } else if (!givePublished(gift->tag)) {
      DiveZiz::Log("[Pack Gifts] pack '{0}' not found...", gift->tag);
      continue;
    }
    data->PacksAsGift.add(gift->Enhance());
    SavePartie();
    DiveZiz::Log("[Pack Gifts] pack '{0}' activated", gift->tag);
  }
}

Ptr<PackPaiementV2> PackOf(const std::string& tag) {
  if (tag.empty()) return nullptr;
  return Extensions::Find(data->GameSavedEvo->zorariVoroz->packs, [&](auto& pack) { return pack.tag == tag; });
}

List<int> GetHerosInPacks(const List<std::string>& pack_tags) {
  List<int> heroes;
  if (pack_tags == nullptr || !data) return heroes;
  for (auto& tag : pack_tags)
    if (auto pack = PackOf(tag))
      for (auto& gain : pack->gains)
        if (static_cast<TypePackGain>(gain->type) == TypePackGain::Perso) heroes.add(gain->value);
  return heroes;
}

}  // namespace GameManager
