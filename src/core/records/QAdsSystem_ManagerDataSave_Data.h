// Which adverts the player has watched, and when: each kind has a window of time and a number of adverts in it. Times
// are ticks, 0 while no window runs.
#pragma once

#include "core/records/QVectorN.h"

struct QAdsSystem_ManagerDataSave_Data {
  DESCRIBED(QAdsSystem_ManagerDataSave_Data)
  bool save = false;
  int glyphesEventCount = 0;
  std::int64_t glyphesEventStartDate = 0;
  int boostEventPercent = 0, boostEventCount = 0;
  std::int64_t boostEventStartDate = 0;
  int bigRewardEventCount = 0;
  std::int64_t bigRewardEventStartDate = 0, bigRewardEventStartGlobal = 0, bigRewardEventCoolDownStartDate = 0;
  int packIndexNow = 0;
  std::int64_t bigRewardEventDurationLeft = 0;
  List<Ptr<QVectorN>> listDataHeroPub, listDataHeroSoinPub;  // code: the hero, x: adverts, val: the window's start
  int energieEventCount = 0;
  std::int64_t energieEventStartDate = 0;

  // Takes over what another game counts. The heroes' records are shared with it, not the lists.
  void SaveValue(const QAdsSystem_ManagerDataSave_Data& other);

  // A window is over; the next advert begins another.
  void EndGlyphesEvent() { glyphesEventCount = 0, glyphesEventStartDate = 0; }
  void EndBoostEvent(int minPercent) { boostEventCount = 0, boostEventStartDate = 0, boostEventPercent = minPercent; }
  void EndEnergieEvent() { energieEventCount = 0, energieEventStartDate = 0; }
};
