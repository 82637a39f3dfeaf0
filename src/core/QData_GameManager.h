// The player's game while it runs. There is one, GameManager::data. It is replaced as a whole when a save is loaded, a
// new game begins or the player logs out: read it anew after every wait, and keep nothing that is in it.
//
// After a save or a load its lists and records are the very ones of the save root `GameSavedEvo`.
#pragma once

#include "core/records/QData_SaveEvo.h"

struct Data_Heros;
struct QData_ExplorationEvo;
struct QData_PubMissionTavrin;
struct QData_SubList;

struct Qinventaire {
  DESCRIBED(Qinventaire)
  int id = 0, nbre = 0;
};

struct QData_GameManager {
  DESCRIBED(QData_GameManager)
  using Payments = QData_SavedPayment::Payments;

  QData_GameManager();

  std::string titre, installDate;
  std::int64_t lastShopSync_timestamp = -1;
  Ptr<QData_Energie> data_Energie;

  // Missions of partners that wait for the board, and the one that the mascot shows.
  List<Ptr<QData_PubMissionTavrin>> pileMissionsTavrin_activer, pileMissionsTavrin_activerList;
  Ptr<QData_PubMissionTavrin> missionTavrin_EnCoursDansVedov;
  std::int64_t missionTavrin_DateActivationVedov = 0;
  bool mission_VedovOccuper = false;
  Ptr<QData_ExplorationEvo> dataExplorationEvo;

  // The heroes, by their ids. The next three always change together.
  List<Ptr<Data_Heros>> heroesData;
  int heroActuelID = -1, heroActuelIndex = -1;
  Ptr<Data_Heros> heroActuelData;

  List<Ptr<QData_GameVar>> gameVariable = nullptr, gameSwitches = nullptr;
  float dureePartie = 0, dureeSession = 0;  // seconds: in all, and since the start
  std::int64_t regenDateInteruption = 0;    // last step of the heroes' healing

  int argent = 0;
  int score = 0, scoreCombat = 0, scoreCombatRecord = 0;  // AP earned; in the present fight; the most in one
  int etoiles = 0, lastEtoile = 0;
  List<Ptr<Qinventaire>> itemconso;
  int modeGameplay = 0, exmodeGameplay = 0;  // QData_Enum::ModeGameplay: present, and where the next change starts from

  std::string sessionDateLastStart;
  std::int64_t lastOnlineSave = 0, creationDate = 0, sessionDateLastEnd = 0;

  // The story. `evoMission` holds the stages' progress, by continent.
  List<Ptr<QData_SubList>> evoMission;
  int storyVar = 0;       // the step that waits for the player
  int LastUnlockVar = 0;  // the main stage that he has last won for the first time
  List<Int4> storyBoolContinent;
  List<bool> storyBool;
  List<int> unlockStoryEpiques;

  float SFXVolume = 0, MusicVolume = -12;  // decibels

  // For each hero: away on an exploration, until when; getting better after a fight, until when, how much.
  List<bool> listHeroEnMission;
  List<std::int64_t> listHeroReturnDate;
  List<bool> heroEnRegeneration;
  List<std::int64_t> timeToRegenerateAll;
  List<int> hpToRegenerate;

  bool dejaplay = false;  // A main stage was won.
  Ptr<PlayerSelvaneZVX> dataProgressionJoueur;
  int lastPaiementId = 0;
  bool is_connected = false, is_saveOnlineActivated = false;
  int nbTimeWorldMap = 0, nbJoursJouer = 0;
  bool firstTimeInSceneContinent = true;
  bool ghostSend = false, confirmedAccount = false;
  std::string phoneFacture, emailFacture;
  int apCompte = 0;  // AP bought
  int ReviewAskedCount = 0;
  int idNotifMission = 0, idNotifEclairFull = 0, idNotifRegenFull = 0, idNotifXDayWithoutPlay = 0;

  List<int> glyphesUnlock, glyphesDecouvert, glyphesUnlockNew;
  int continentActu = 1, continentPrec = 0;

  Payments OngoingPayments;
  List<Ptr<PackPaiementV2>> PacksAsGift;
  List<std::string> NotSentGoogleData;
  int sceneLoaded = 0;
  List<Ptr<PackPaiementV2>> packsBoutique;
  Ptr<Zorarivoroz_ShopData> shopData;

  List<int> enemisRencontres, diaposVues;
  List<int> unlocksContinents{1}, unlocksNewContinents, unlocksNewHeros;  // in the order in which they opened
  int cmptPopNewContinent = 0;   // fights until the map tells of a new one again
  List<int> etoileVostra{0, 0};  // stars by continent

  std::map<std::string, int> paymentsDone;
  Payments paimentArchiveReussi, paiementArchiveEchec, paiementArchiveOkDoute;
  std::int64_t paiementDouteLastDate = 0, paiementDouteDateLimiteJour = 0, paiementDouteDateLimiteWeek = 0,
               paiementDouteDateLimiteTrimestre = 0;
  int paiementDouteNbreJour = 0, paiementDouteNbreWeek = 0, paiementDouteNbreMois = 0;

  std::int64_t majAPKLastDate = 0;
  int majAPKdelaiCombat = 0;
  Ptr<Data_JournalStat> journalStat;
  int nbSaveScreenshot = 0;

  std::int64_t default_annonce_delay = 604800;
  List<Ptr<QData_Annonce>> new_annonces, other_annonces, deleted_annonces;
  List<Ptr<QData_Mission>> new_missions, other_missions, deleted_missions;
  bool shareTipSeen = false;
  Ptr<QData_SaveEvo> GameSavedEvo;
  std::int64_t nextLowLvlNotifTime = 0;
  int nextTimeDelay = 86400;

  // QData_Enum::Langue, as the save root keeps it.
  int langue() const { return GameSavedEvo->system->langue; }
  void langue(int langue) { GameSavedEvo->system->langue = langue; }
  // Language and volumes belong to the phone, whichever game is played on it.
  void keepSettingsOf(const QData_GameManager& before) {
    langue(before.langue());
    SFXVolume = before.SFXVolume;
    MusicVolume = before.MusicVolume;
  }

  // Days in a row with a gift, as the account's part keeps them.
  int& consecutiveGiftDays() { return GameSavedEvo->zorariVoroz->consecutiveGiftDays; }

  int GetLastPaiementId() { return ++lastPaiementId; }

  // Below 0 when the other one is further in the story, then in stars, then in time played; it is less than none.
  int CompareTo(const Ptr<QData_GameManager>& other) const;
};
