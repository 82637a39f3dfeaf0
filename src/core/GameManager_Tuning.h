// The numbers that tune the game.
#pragma once

#include "core/GameManager_Levels.h"
#include "core/records/QVectorN.h"

namespace GameManager {

// --- Energy ---

inline constexpr float energy_DureeRemplissage = 25;  // minutes for one bolt, until the economy settings say otherwise
// Room for bolts. Both can grow, for this run.
inline int energy_VodavazMaxNormaux, energy_VodavazMaxBonusJournalier;
inline constexpr int energy_VodavazBJToGive = 2;                                 // of the day
inline constexpr int energy_EclairEarnWith_Pub = 3, energy_RecharchePubMax = 3;  // for an advert; adverts a day

// --- Action points ---

inline constexpr int apCap = 999999999, maxApParCombat = 99999;
inline constexpr float apScoreMultiplierGem = 1 / 3.0f;
inline constexpr bool useNewSystemCombo = false;

// --- Account ---

inline constexpr int apRewardSignIn = 100000, apSupRewardAncien = 25000;
// The reward that the welcome windows show.
inline const QVectorN bonusInscriptionQw(3, 10000, 0);
inline constexpr int nbMaxTimeWorldMapToConnect = 3;               // arrivals on the map before an account is suggested
inline constexpr int intervalleJoursForShowingPopuPConnexion = 3;  // days between two suggestions
inline constexpr int synchro_NbreSyncAccountMax = 2;
inline constexpr int premsEtape = 1;  // first stage that the servers hear of

// --- Map, slideshows, reminders ---

inline constexpr int DiapoIntroID = 11;
inline constexpr int nbCombatAvantPopNewContinent = 10;  // fights between two words on a new continent
inline constexpr int lvlUnlockMission = 10;              // step of the story that opens explorations
inline constexpr int intervalleJoursPopUpPub = 5;
inline constexpr int nbClickPasAP = 3, nbClickPasVostra = 3;  // taps on what is too dear before the game explains
inline constexpr int majAPKdelaiCombatMax = 5;                // fights between two words on a new version
inline constexpr int notif_nbreJourSansJouer = 3;
inline constexpr float minVolValue = -50;  // decibels

// --- Payments without proof ---

inline constexpr int paiementDouteMaxJour = 1, paiementDouteMaxWeek = 2, PaiementDouteMaxTrimestre = 5;
inline constexpr int tailleArchivagePaiement = 5;

}  // namespace GameManager
