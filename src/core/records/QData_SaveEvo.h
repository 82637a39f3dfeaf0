// A saved game, in parts. The live state holds one too: some of what it keeps stands nowhere else and is read there.
#pragma once

#include "core/QWorldLiveOps_Base_Data.h"
#include "core/records/Data_JournalStat.h"
#include "core/records/Int4.h"
#include "core/records/QAdsSystem_ManagerDataSave_Data.h"
#include "core/records/QData_Energie.h"
#include "core/records/QData_SaveZorariVoroz.h"
#include "core/records/Zorarivoroz_ShopData.h"

struct ConnectionGift_Data;
struct Data_EvoMission;
struct Data_Heros;
struct Data_Skill;
struct PlayerSelvaneZVX;
struct QDailyRewards_CalendarDatas;
struct QData_GameManager;
struct QData_GameVar;
struct QData_StatsEvo;
struct QExploration_HeroExplorationData;
struct QExploration_SacVoyageData;
struct QPayment_TransactionData;

// Each part takes over what the live state has in common with it, and gives it back. What only the part has stays as it
// is. Lists and records are shared with the live state, but for those that the game empties as it shows their news.

// The progress on one continent's stages.
struct SaveEvoMission {
  DESCRIBED(SaveEvoMission)
  int indexContinent = 0;
  List<Ptr<Data_EvoMission>> data_EvoMissions;
};

struct QData_SaveGameEvo {
  DESCRIBED(QData_SaveGameEvo)

  int heroActuelID = 0, heroActuelIndex = 0;
  List<int> newHeroUnlock;
  List<Ptr<QExploration_HeroExplorationData>> explorationsEnCours;
  List<Ptr<QExploration_SacVoyageData>> bagagesVoyage;
  List<int> sacDeCombat;  // glyphs packed for the next fight
  bool dejaplay = false;
  int nbTimeWorldMap = 0, nbJoursJouer = 0;
  bool firstTimeInSceneContinent = false;
  int ReviewAskedCount = 0;
  int idNotifMission = 0, idNotifEclairFull = 0, idNotifRegenFull = 0, idNotifXDayWithoutPlay = 0;
  Ptr<Data_JournalStat> journalStat = make<Data_JournalStat>();
  bool shareTipSeen = false;
  Ptr<QData_Energie> energie = make<QData_Energie>();
  int continentActu = 0, continentPrec = 0;
  List<int> unlocksContinents, unlocksNewContinents;
  float dureePartie = 0;
  std::int64_t regenDateInteruption = 0;
  std::string sessionDateLastStart;
  std::int64_t lastOnlineSave = 0;
  std::int64_t lastSave = 0;  // a packed local date
  std::int64_t creationDate = 0, sessionDateLastEnd = 0;
  List<int> glyphesUnlock, glyphesDecouvert, glyphesUnlockNew;
  std::string nomEtapeActuelle;  // where the story is, for lists of saves
  int numeroEtape = 0, typeEtape = 0;
  std::string regionKeyTrad;
  List<Ptr<QData_GameVar>> gameVariable, gameSwitches;
  int storyVar = 0, LastUnlockVar = 0;
  List<Int4> storyBoolContinent, storyBoolContinent_new;
  List<bool> storyBool;
  List<int> unlockStoryEpiques, enemisRencontres, diaposVues;
  List<int> etoileVostra{0, 0};
  List<List<Ptr<Data_EvoMission>>> evoMission_listeDataEvoMission;  // how older saves wrote the next one
  List<Ptr<SaveEvoMission>> evoMission;
  List<Ptr<QVectorN>> tutosVus;
  int etoiles = 0;
  Ptr<PlayerSelvaneZVX> dataProgressionJoueur;
  int argent = 0, score = 0, scoreCombatRecord = 0, apCompte = 0;
  List<int> eventIdList;
  int cmptPopNewContinent = 0, nbSaveScreenshot = 0;
  std::string ofLaterVersions;

  void FillStats(const QData_GameManager& data);
  void RestoreStats(QData_GameManager& data);
};

struct QData_SaveSystem {
  DESCRIBED(QData_SaveSystem)

  std::string platform, appVersion, appVariant;
  int langue = 1;  // QData_Enum::Langue
  float sFXVolume = 0, musicVolume = 0;
  std::int64_t majAPKLastDate = 0;
  int majAPKdelaiCombat = 0;
  std::int64_t nextLowLvlNotifTime = 0;
  std::string patchMissionHardCoreVersion;
  bool useHighPerformanceMode = false;
  Ptr<QAdsSystem_ManagerDataSave_Data> dataAds_ = make<QAdsSystem_ManagerDataSave_Data>();
  Ptr<QPromo_SelvaneVerseDataSave_Data> dataPromoSelvaneVerse = make<QPromo_SelvaneVerseDataSave_Data>();
  bool patchAutoEquip = false;  // skills were put into empty slots once
  std::string ofLaterVersions;

  void SaveTheDataAds(const QAdsSystem_ManagerDataSave_Data& data) { dataAds_->SaveValue(data); }

  void FillStats(const QData_GameManager& data);
  void RestoreStats(QData_GameManager& data);
};

struct QData_SavedPayment {
  DESCRIBED(QData_SavedPayment)
  using Payments = List<Ptr<Zorarivoroz_PaiementManager::PaymentData>>;

  std::int64_t lastShopSync_timestamp = -1;
  int lastPaiementId = 0, lastAbonneId = 0;
  List<Ptr<PackPaiementV2>> packsBoutique;
  Ptr<Zorarivoroz_ShopData> shopData = make<Zorarivoroz_ShopData>();
  Payments OngoingPayments;
  List<Ptr<PackPaiementV2>> PacksAsGift;
  List<std::string> NotSentGoogleData;
  List<int> shopData_packsUnlocks;
  std::map<std::string, int> paymentsDone;
  List<std::string> paymentsDone_tags;  // the same for files of this device, which hold no maps
  List<int> paymentsDone_counts;
  Payments paimentArchiveReussi, paiementArchiveEchec, paiementArchiveOkDoute;
  List<Ptr<QVectorN>> recompense_log, recompense_pending;
  List<Ptr<QPayment_TransactionData>> payments_pending, payments_done, payments_failed;
  std::int64_t paiementDouteLastDate = 0, paiementDouteDateLimiteJour = 0, paiementDouteDateLimiteWeek = 0,
               paiementDouteDateLimiteTrimestre = 0;
  int paiementDouteNbreJour = 0, paiementDouteNbreWeek = 0, paiementDouteNbreMois = 0;
  std::string ofLaterVersions;

  void FillStats(const QData_GameManager& data);
  void RestoreStats(QData_GameManager& data);
};

struct QData_SaveEvo : QWorldLiveOps_Base_Data {
  DESCRIBED(QData_SaveEvo, QWorldLiveOps_Base_Data)

  Ptr<QData_SaveGameEvo> gameEvo = make<QData_SaveGameEvo>();
  Ptr<QData_SaveSystem> system = make<QData_SaveSystem>();
  Ptr<QData_SaveZorariVoroz> zorariVoroz = make<QData_SaveZorariVoroz>();
  Ptr<QData_SavedPayment> payments = make<QData_SavedPayment>();
  float promoDemo_timerChrono = 0;  // seconds left of the shop's promotion...
  std::int64_t promoDemo_seen = 0;  // ...at this moment
  Ptr<QDailyRewards_CalendarDatas> _calendarPartie;
  Ptr<ConnectionGift_Data> connectionGift;
  bool PromoDemo_isStart = false, PromoDemo_isRun = false;
  float PromoDemo_Version = -1, promoDemo_timerDuree = 3600, promoDemo_ecouler = 0;
  List<Ptr<QData_StatsEvo>> StatsEvoHeros, StatsEvoSkills;
  // The copies in the cloud that this game comes from: the last one, and those that may have arrived since.
  List<std::string> cloudCopies;
  std::string ofLaterVersions;

  void ConfigSaveTambour() override { configure("DataSelvaneZVXSaves_", 10, 5); }

  void FillFields(const QData_GameManager& data);
  // Fills a new live state. What was restored and this root share their lists and records from then on. Throws when the
  // game's data or a part is missing: the state is of no use then.
  Task<Ptr<QData_GameManager>> RestoreFields(Ptr<QData_GameManager> data);

  // Further in the story, then more stars, then longer played; any save comes before none.
  int CompareTo(const Ptr<QData_SaveEvo>& other) const;

  // --- Heroes are saved as their progress alone; the game's data makes the rest ---

  void ExtractHeroesAndSkills(const QData_GameManager& data);
  Task<> RestoreHeroesAndSkills(Ptr<QData_GameManager> data);

 private:
  void SaveHeroEvo(const Ptr<Data_Heros>& hero);
  void SaveHeroSkills(const Ptr<Data_Heros>& hero);
  Task<> LoadHeroEvo(Data_Heros& hero, QData_StatsEvo& record);
  Task<> LoadHeroSkills(Data_Heros& hero);
  // A skill of the game's data with the hero's progress on it; none when the data has no such skill any more.
  Task<Ptr<Data_Skill>> LoadSkill(int idHero, int id);
};
