// What a save takes over from the live state, and gives back.
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/QData_SaveEvo.h"
#include "core/records/QData_SubList.h"
#include "platform/Device.h"
#include "save/Progress.h"
#include "shop/QPayment_TransactionData.h"

namespace {

// Each list below names the members that a part and the live state have in common, once for both directions.

template <class Part, class Live, class Move>
void eachSame(Part& part, Live& live, Move move) {
  move(part.heroActuelID, live.heroActuelID);
  move(part.heroActuelIndex, live.heroActuelIndex);
  move(part.dejaplay, live.dejaplay);
  move(part.nbTimeWorldMap, live.nbTimeWorldMap);
  move(part.nbJoursJouer, live.nbJoursJouer);
  move(part.firstTimeInSceneContinent, live.firstTimeInSceneContinent);
  move(part.ReviewAskedCount, live.ReviewAskedCount);
  move(part.idNotifMission, live.idNotifMission);
  move(part.idNotifEclairFull, live.idNotifEclairFull);
  move(part.idNotifRegenFull, live.idNotifRegenFull);
  move(part.idNotifXDayWithoutPlay, live.idNotifXDayWithoutPlay);
  move(part.journalStat, live.journalStat);
  move(part.shareTipSeen, live.shareTipSeen);
  move(part.energie, live.data_Energie);
  move(part.continentActu, live.continentActu);
  move(part.continentPrec, live.continentPrec);
  move(part.dureePartie, live.dureePartie);
  move(part.regenDateInteruption, live.regenDateInteruption);
  move(part.sessionDateLastStart, live.sessionDateLastStart);
  move(part.lastOnlineSave, live.lastOnlineSave);
  move(part.creationDate, live.creationDate);
  move(part.sessionDateLastEnd, live.sessionDateLastEnd);
  move(part.gameVariable, live.gameVariable);
  move(part.gameSwitches, live.gameSwitches);
  move(part.storyVar, live.storyVar);
  move(part.LastUnlockVar, live.LastUnlockVar);
  move(part.storyBoolContinent, live.storyBoolContinent);
  move(part.storyBool, live.storyBool);
  move(part.unlockStoryEpiques, live.unlockStoryEpiques);
  move(part.enemisRencontres, live.enemisRencontres);
  move(part.diaposVues, live.diaposVues);
  move(part.etoileVostra, live.etoileVostra);
  move(part.etoiles, live.etoiles);
  move(part.dataProgressionJoueur, live.dataProgressionJoueur);
  move(part.argent, live.argent);
  move(part.score, live.score);
  move(part.scoreCombatRecord, live.scoreCombatRecord);
  move(part.apCompte, live.apCompte);
  move(part.cmptPopNewContinent, live.cmptPopNewContinent);
  move(part.nbSaveScreenshot, live.nbSaveScreenshot);
}

// News, which the game empties as it shows them: the save keeps lists of its own.
template <class Part, class Live, class Move>
void eachNews(Part& part, Live& live, Move move) {
  move(part.newHeroUnlock, live.unlocksNewHeros);
  move(part.unlocksContinents, live.unlocksContinents);
  move(part.unlocksNewContinents, live.unlocksNewContinents);
  move(part.glyphesUnlock, live.glyphesUnlock);
  move(part.glyphesDecouvert, live.glyphesDecouvert);
  move(part.glyphesUnlockNew, live.glyphesUnlockNew);
}

template <class Part, class Live, class Move>
void eachSetting(Part& part, Live& live, Move move) {
  move(part.sFXVolume, live.SFXVolume);
  move(part.musicVolume, live.MusicVolume);
  move(part.majAPKLastDate, live.majAPKLastDate);
  move(part.majAPKdelaiCombat, live.majAPKdelaiCombat);
}

template <class Part, class Live, class Move>
void eachPayment(Part& part, Live& live, Move move) {
  move(part.lastShopSync_timestamp, live.lastShopSync_timestamp);
  move(part.lastPaiementId, live.lastPaiementId);
  move(part.packsBoutique, live.packsBoutique);
  move(part.shopData, live.shopData);
  move(part.OngoingPayments, live.OngoingPayments);
  move(part.PacksAsGift, live.PacksAsGift);
  move(part.NotSentGoogleData, live.NotSentGoogleData);
  move(part.paymentsDone, live.paymentsDone);
  move(part.paimentArchiveReussi, live.paimentArchiveReussi);
  move(part.paiementArchiveEchec, live.paiementArchiveEchec);
  move(part.paiementArchiveOkDoute, live.paiementArchiveOkDoute);
  move(part.paiementDouteLastDate, live.paiementDouteLastDate);
  move(part.paiementDouteDateLimiteJour, live.paiementDouteDateLimiteJour);
  move(part.paiementDouteDateLimiteWeek, live.paiementDouteDateLimiteWeek);
  move(part.paiementDouteDateLimiteTrimestre, live.paiementDouteDateLimiteTrimestre);
  move(part.paiementDouteNbreJour, live.paiementDouteNbreJour);
  move(part.paiementDouteNbreWeek, live.paiementDouteNbreWeek);
  move(part.paiementDouteNbreMois, live.paiementDouteNbreMois);
}

constexpr auto fill = [](auto& saved, const auto& live) { saved = live; };

// What a save does not have stays as the new state has it.
constexpr auto restore = [](const auto& saved, auto& live) {
  if constexpr (requires { saved == nullptr; })
    if (saved == nullptr) return;
  live = saved;
};

}  // namespace

// --- Progress ---

void QData_SaveGameEvo::FillStats(const QData_GameManager& data) {
  eachSame(*this, data, fill);
  eachNews(*this, data, [](auto& saved, auto& live) { saved = live.copy(); });

  storyBoolContinent_new = {};
  for (auto& flag : storyBoolContinent) storyBoolContinent_new.add({flag.x, flag.y});
  evoMission_listeDataEvoMission = {};
  evoMission = {};
  for (int i = 0; i < data.evoMission.size(); ++i) {
    auto continent = make<SaveEvoMission>();
    continent->indexContinent = i;
    continent->data_EvoMissions = data.evoMission[i]->listeDataEvoMission;
    evoMission.add(continent);
  }
}

void QData_SaveGameEvo::RestoreStats(QData_GameManager& data) {
  if (storyBoolContinent_new != nullptr && storyBoolContinent != nullptr &&
      storyBoolContinent.size() < storyBoolContinent_new.size()) {
    storyBoolContinent = {};
    for (auto& flag : storyBoolContinent_new) storyBoolContinent.add({flag.x, flag.y});
  }
  eachSame(*this, data, restore);
  eachNews(*this, data, restore);

  List<List<Ptr<Data_EvoMission>>> continents = evoMission_listeDataEvoMission;
  if (continents == nullptr) continents = {};
  if (evoMission != nullptr && evoMission.size() > continents.size()) {
    continents = {};
    for (auto& one : evoMission) continents.add(one->data_EvoMissions);
  }
  data.evoMission = {};
  for (auto& missions : continents) {
    auto continent = make<QData_SubList>();
    continent->listeDataEvoMission = missions;
    data.evoMission.add(continent);
  }
}

// --- Settings ---

void QData_SaveSystem::FillStats(const QData_GameManager& data) {
  eachSetting(*this, data, fill);
  langue = data.langue();
  platform = nameOf(device().platform);
  appVersion = device().version;
  appVariant = "Freemium";
}

void QData_SaveSystem::RestoreStats(QData_GameManager& data) {
  eachSetting(*this, data, restore);
  data.langue(langue);
  data.GameSavedEvo->system->patchAutoEquip = patchAutoEquip;
}

// --- Payments ---

void QData_SavedPayment::FillStats(const QData_GameManager& data) {
  eachPayment(*this, data, fill);
  paymentsDone_tags = {}, paymentsDone_counts = {};
  for (auto& [tag, count] : paymentsDone) paymentsDone_tags.add(tag), paymentsDone_counts.add(count);
  shopData_packsUnlocks = shopData ? shopData->packsUnlocks : nullptr;
}

void QData_SavedPayment::RestoreStats(QData_GameManager& data) {
  if (paymentsDone.empty() && paymentsDone_tags != nullptr && paymentsDone_counts != nullptr)
    for (int i = 0; i < paymentsDone_tags.size() && i < paymentsDone_counts.size(); ++i)
      paymentsDone[paymentsDone_tags[i]] = paymentsDone_counts[i];
  if (data.shopData) restore(shopData_packsUnlocks, data.shopData->packsUnlocks);
  // Earlier versions wrote an empty one to each: after a thousand orders the cloud took no copy any more.
  if (payments_done != nullptr)
    for (auto& order : payments_done)
      if (order) order->transaction = nullptr;
  eachPayment(*this, data, restore);
}

// --- All of it ---

void QData_SaveEvo::FillFields(const QData_GameManager& data) {
  gameEvo->FillStats(data);
  system->FillStats(data);
  payments->FillStats(data);
  ExtractHeroesAndSkills(data);
}

Task<Ptr<QData_GameManager>> QData_SaveEvo::RestoreFields(Ptr<QData_GameManager> data) {
  if (!data) data = make<QData_GameManager>();
  auto heroes = RestoreHeroesAndSkills(data);
  co_await heroes;
  gameEvo->RestoreStats(*data);
  if (gameEvo->sacDeCombat == nullptr) gameEvo->sacDeCombat = {};
  system->RestoreStats(*data);
  payments->RestoreStats(*data);
  co_return data;
}

int QData_SaveEvo::CompareTo(const Ptr<QData_SaveEvo>& other) const {
  if (!other) return -1;
  auto progress = [](const QData_SaveGameEvo& game) { return Progress{game.storyVar, game.etoiles, game.dureePartie}; };
  return progress(*gameEvo).CompareTo(progress(*other->gameEvo));
}
