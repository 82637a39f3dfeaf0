#include "core/QData_GameManager.h"

#include "core/records/Data_Heros.h"
#include "core/records/PackPaiement.h"
#include "core/records/PaymentData.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "core/records/QData_Annonce.h"
#include "core/records/QData_ExplorationEvo.h"
#include "core/records/QData_GameVar.h"
#include "core/records/QData_PubMissionTavrin.h"

FIELDS(Qinventaire, id, nbre)
FIELDS(QData_GameManager, titre, installDate, lastShopSync_timestamp, data_Energie, pileMissionsTavrin_activer,
       pileMissionsTavrin_activerList, missionTavrin_EnCoursDansVedov, missionTavrin_DateActivationVedov,
       mission_VedovOccuper, dataExplorationEvo, heroesData, heroActuelID, heroActuelIndex, heroActuelData,
       gameVariable, gameSwitches, dureePartie, dureeSession, regenDateInteruption, argent, score, scoreCombat,
       scoreCombatRecord, etoiles, lastEtoile, itemconso, modeGameplay, exmodeGameplay, sessionDateLastStart,
       lastOnlineSave, creationDate, sessionDateLastEnd, evoMission, storyVar, LastUnlockVar, storyBoolContinent,
       storyBool, unlockStoryEpiques, SFXVolume, MusicVolume, listHeroEnMission, listHeroReturnDate, heroEnRegeneration,
       timeToRegenerateAll, hpToRegenerate, dejaplay, dataProgressionJoueur, lastPaiementId, is_connected,
       is_saveOnlineActivated, nbTimeWorldMap, nbJoursJouer, firstTimeInSceneContinent, ghostSend, confirmedAccount,
       phoneFacture, emailFacture, apCompte, ReviewAskedCount, idNotifMission, idNotifEclairFull, idNotifRegenFull,
       idNotifXDayWithoutPlay, glyphesUnlock, glyphesDecouvert, glyphesUnlockNew, continentActu, continentPrec,
       OngoingPayments, PacksAsGift, NotSentGoogleData, sceneLoaded, packsBoutique, shopData, enemisRencontres,
       diaposVues, unlocksContinents, unlocksNewContinents, unlocksNewHeros, cmptPopNewContinent, etoileVostra,
       paymentsDone, paimentArchiveReussi, paiementArchiveEchec, paiementArchiveOkDoute, paiementDouteLastDate,
       paiementDouteDateLimiteJour, paiementDouteDateLimiteWeek, paiementDouteDateLimiteTrimestre,
       paiementDouteNbreJour, paiementDouteNbreWeek, paiementDouteNbreMois, majAPKLastDate, majAPKdelaiCombat,
       journalStat, nbSaveScreenshot, default_annonce_delay, new_annonces, other_annonces, deleted_annonces,
       new_missions, other_missions, deleted_missions, shareTipSeen, GameSavedEvo, nextLowLvlNotifTime, nextTimeDelay)

QData_GameManager::QData_GameManager()
    : data_Energie(make<QData_Energie>()),
      dataExplorationEvo(make<QData_ExplorationEvo>()),
      evoMission{make<QData_SubList>(), make<QData_SubList>()},
      dataProgressionJoueur(make<PlayerSelvaneZVX>()),
      shopData(make<Zorarivoroz_ShopData>()),
      journalStat(make<Data_JournalStat>()),
      GameSavedEvo(make<QData_SaveEvo>()) {}

int QData_GameManager::CompareTo(const Ptr<QData_GameManager>& other) const {
  if (!other) return -1;
  auto order = [](auto a, auto b) { return (a > b) - (a < b); };
  if (int story = order(storyVar, other->storyVar)) return story;
  if (int stars = order(etoiles, other->etoiles)) return stars;
  return order(dureePartie, other->dureePartie);
}
