// The player's progress on one stage: its three wishes, which of them were met, and the records. A met wish stays met;
// each is worth a star.
#pragma once

#include "core/records/QVectorN.h"
#include "engine/Geometry.h"

struct Data_EvoMission {
  DESCRIBED(Data_EvoMission)

  int id = 0, tipe = 0;  // of the stage
  std::array<bool, 3> objectifsOK{};
  std::array<bool, 3> objectifsOKDebut{};                  // as they were when this fight began
  List<Ptr<QVectorN>> objectifs = List<Ptr<QVectorN>>(3);  // the stage's own list
  int hitComboMax = 0;
  float dureeRecord = 0;  // seconds; 0: none yet
  int maxScore = 0;
  bool isLevelPass = false;
  int animPlay = 0;  // where the marker on the map is in its unlocking
  int nb_play = 0, ap_cumule = 0, nb_win = 0, nb_lost = 0;
  std::string ofLaterVersions;

  // Whether a wish is met now. Some can only be judged once the fight is over.
  bool EvalObjectif(const Ptr<QVectorN>& mission, bool finCombat) const;
  // Marks every wish that is met; true when one is new.
  bool EvalAllObjectives(bool finCombat);
  int GetEtoiles() const;

  // Does the fight that just ended beat the record? Then it is the new one.
  bool IsDureeRecord();
  bool IsScoreRecord();
  bool IsHitComboMaxRecord();

  // The seconds in which a wish must be done; infinity when it has time.
  static float SecondsOf(const QVectorN& mission);
  // How far a wish is: "12 / 30 -> 1:10".
  std::string GetTextCompletion(const Ptr<QVectorN>& mission) const;
  // The same as numbers: the share, how many, of how many. With a clock: how many, of how many, seconds, of how many.
  std::array<float, 4> CheckObjectifCompletion(const Ptr<QVectorN>& mission) const;
};
