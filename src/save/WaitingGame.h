// A game that waits on this phone for its player while another one plays here: what he did after his last copy in the
// cloud stands nowhere else.
#pragma once

#include "core/records/QData_SaveEvo.h"
#include "save/PlayerRunSave_Data.h"

struct WaitingGame {
  DESCRIBED(WaitingGame)
  Ptr<QData_SaveEvo> game;
  Ptr<PlayerRunSave_Data> profile;

  // This account's; none when none waits. Throws DiveZiz::Unreadable when the disk doesn't say.
  static Ptr<WaitingGame> of(const std::string& account);
  // Tells whether it is on the disk.
  bool waitFor(const std::string& account) const;
  static void forget(const std::string& account);
  // The studio has said who plays, and his e-mail address. No two accounts have the same: where this phone has known it
  // with another one, the studio has forgotten that one, and its game is his, whether it waits or is being played.
  static void follow(std::string address, const std::string& account);
};
