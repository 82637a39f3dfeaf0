// The one stat record of the game: heroes, enemies, skills and timed effects are built on it. Every list of stats goes
// by QData_Enum::StatsValName.
//
// `statsEvo` holds the value of each stat at each level, in two layouts: heroes have a row for each stat, by level;
// skills and enemies a row for each level, by stat.
#pragma once

#include "core/QData_Enum_Combat.h"
#include "core/records/QData_StatsEvo.h"
#include "core/records/QData_SubList.h"
#include "core/records/QData_TextGame.h"
#include "engine/Geometry.h"
#include "engine/draw/Picture.h"
#include "engine/object/Template.h"

struct QData_StatsGame {
  DESCRIBED(QData_StatsGame)
  virtual ~QData_StatsGame() = default;

  int id = 0;
  Ptr<QData_TextGame> textData = make<QData_TextGame>();
  bool dataSystem = false;  // the game's own: players don't see it
  int argent = 0, prix = 0, duviva = 0, prixDuviva = 0, score = 0;
  float scoreMultiplier = 0;
  int level = 0, levelUnlock = 0;
  bool isUnlock = false;
  int exp = 0;
  float expMultiplier = 1;
  List<int> expNext;  // what level i + 1 takes; for a skill also its price in AP
  List<Vec2> expNextEvo;
  List<int> statsval;       // the stats themselves
  List<bool> statsPercent;  // which of them are percentages, in timed effects
  int chance = 0;
  List<int> elemental;
  bool resurect = false;
  List<Ptr<QData_SubList>> statsEvo, statsEvoParam;  // values by level, and the curve points they are made from
  List<int> statsExp;
  List<Ptr<QData_SubList>> statsExpNext, statsExpNextParam;  // prices by level, and their curve points
  List<int> statsLevel;
  Picture iconFace, uiVisage, wikiStatsImage, image, imageWiki;
  Picture imageDetailsNiv1, imageDetailsNiv2, imageDetailsNiv3, imageDetailsNiv4, imageDetailsNiv5;
  Template animation;
  List<int> noActiveGameplay;

  // Timed effects: seconds. A duration of 0 never ends, a frequency of 0 never ticks.
  float duree = 0, chrono = 0, frequence = 0, chronoFreq = 0;
  bool fini = false;

  // Points that soften hits, one used by each.
  int hitCancel_skill = 0, hitCancel_bouffe = 0, hitCancelMax = 10;
  int hitCancel() const { return hitCancel_skill + hitCancel_bouffe; }

  List<int> maladieGiven, maladieCured;
  List<int> aptitudeGiven;  // timed effects that a skill gives when it is launched

  // The gauge that fills up to 100 until the next blow.
  bool atbActive = false;
  float atbValue = 0, atbSpeed = 25, atbPauseChrono = 0;

  int visiblehudVostra = 0;  // stars from which it is shown
  bool unlockByAchat = false;
  std::string linkYoutube, linkYoutube_En;
  int idDiapo = 0;
  std::int64_t lastDatePatched = 0, lastPatchVersion = 0;
  Ptr<QData_StatsEvo> StatsEvoSaved = make<QData_StatsEvo>();

  // --- Tables by level, from curve points. Heroes only. ---

  void CreateStatsEvo();
  void CreateStatsExpNext();
  // Sets the stats to what the tables say, by the level of each stat or by the record's own.
  void PatchDataAvecStatsEvo(bool basedOnStatsLevel);

  // --- Buying levels ---

  // The price of a stat's next level in AP; 0 when there is none to buy.
  int StatsLevelUpGetExpNextActuel(int stat) const;
  bool StatsLevelUpisPossiblebyCurrencies(int stat, int apJoueur) const;
  // 0: done, 2: refused.
  int StatsLevelUpSetLevel(int stat, int nouvoLevel, bool breakLevelCap);
  int StatsLevelUpAddLevel(int stat, int nbreLevelToAdd);

  // --- Earning levels. True when one was reached. ---

  virtual bool LevelUp(bool basedOnStatsLevel);
  bool AddExp(int expToAdd, float totalExpMultiplier);
  bool AddExpStats(int expToAdd, int optionStat, bool levelGlobalChange, float totalExpMultiplier);
  bool LevelStats(int optionStat);

  // Keeps health, magic and stamina between 0 and their maximum.
  void StatsLimit();
  // One frame of the gauge; true while it is full.
  bool UpdateAtb(float speed);

 protected:
  // How many thresholds these points reach, looked at from the highest down.
  template <class Thresholds>
  static int reached(const Thresholds& thresholds, int points, int none = 0) {
    for (int i = static_cast<int>(thresholds.size()) - 1; i >= 0; --i)
      if (points >= thresholds[i]) return i + 1;
    return none;
  }
};

// A timed effect on a fighter.
struct QData_Aptitude : QData_StatsGame {
  DESCRIBED(QData_Aptitude, QData_StatsGame)
  bool idleActive = false;
  bool noCumulable = false;  // given again, it starts anew instead of counting twice

  void Initialize();
  // One frame; true at each tick.
  bool Update();
};

// A thing that can be used up. No rule reads it yet.
struct QData_Item : QData_StatsGame {
  DESCRIBED(QData_Item, QData_StatsGame)
  bool offensiveItem = false, targetAll = false;
  List<int> swapHeroes;
  List<Template> strikerInvoked;
};
