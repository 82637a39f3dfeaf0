#include "core/records/QData_SaveEvo.h"

#include "core/records/Data_EvoMission.h"
#include "core/records/PackPaiement.h"
#include "core/records/PaymentData.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "core/records/QData_GameVar.h"
#include "core/records/QData_StatsEvo.h"
#include "liveops/ConnectionGift_Data.h"
#include "liveops/QDailyRewards_Datas.h"
#include "shop/QPayment_TransactionData.h"
#include "worldmap/QExploration_Data.h"

FIELDS(SaveEvoMission, indexContinent, data_EvoMissions)
FIELDS(QData_SaveGameEvo, heroActuelID, heroActuelIndex, newHeroUnlock, explorationsEnCours, bagagesVoyage, sacDeCombat,
       dejaplay, nbTimeWorldMap, nbJoursJouer, firstTimeInSceneContinent, ReviewAskedCount, idNotifMission,
       idNotifEclairFull, idNotifRegenFull, idNotifXDayWithoutPlay, journalStat, shareTipSeen, energie, continentActu,
       continentPrec, unlocksContinents, unlocksNewContinents, dureePartie, regenDateInteruption, sessionDateLastStart,
       lastOnlineSave, lastSave, creationDate, sessionDateLastEnd, glyphesUnlock, glyphesDecouvert, glyphesUnlockNew,
       nomEtapeActuelle, numeroEtape, typeEtape, regionKeyTrad, gameVariable, gameSwitches, storyVar, LastUnlockVar,
       storyBoolContinent, storyBoolContinent_new, storyBool, unlockStoryEpiques, enemisRencontres, diaposVues,
       etoileVostra, (evoMission_listeDataEvoMission, onlyGeneral), evoMission, tutosVus, etoiles,
       dataProgressionJoueur, argent, score, scoreCombatRecord, apCompte, eventIdList, cmptPopNewContinent,
       nbSaveScreenshot, (ofLaterVersions, unknownKeys))
FIELDS(QData_SaveSystem, platform, appVersion, appVariant, langue, sFXVolume, musicVolume, majAPKLastDate,
       majAPKdelaiCombat, nextLowLvlNotifTime, patchMissionHardCoreVersion, useHighPerformanceMode,
       (dataAds_, generalKey("dataAds")), dataPromoSelvaneVerse, patchAutoEquip, (ofLaterVersions, unknownKeys))
FIELDS(QData_SavedPayment, lastShopSync_timestamp, lastPaiementId, lastAbonneId, packsBoutique, shopData,
       OngoingPayments, PacksAsGift, NotSentGoogleData, shopData_packsUnlocks, (paymentsDone, onlyGeneral),
       (paymentsDone_tags, onlyLocal), (paymentsDone_counts, onlyLocal), paimentArchiveReussi, paiementArchiveEchec,
       paiementArchiveOkDoute, recompense_log, recompense_pending, payments_pending, payments_done, payments_failed,
       paiementDouteLastDate, paiementDouteDateLimiteJour, paiementDouteDateLimiteWeek,
       paiementDouteDateLimiteTrimestre, paiementDouteNbreJour, paiementDouteNbreWeek, paiementDouteNbreMois,
       (ofLaterVersions, unknownKeys))
FIELDS(QData_SaveEvo, gameEvo, system, zorariVoroz, payments, promoDemo_timerChrono, _calendarPartie, PromoDemo_isStart,
       PromoDemo_isRun, PromoDemo_Version, promoDemo_timerDuree, promoDemo_ecouler, StatsEvoHeros, StatsEvoSkills,
       cloudCopies, connectionGift, promoDemo_seen, (ofLaterVersions, unknownKeys))
