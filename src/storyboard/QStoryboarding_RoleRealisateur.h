// Directs the tutorials and scripted scenes, and remembers which were played. Without a director nothing was.
#pragma once

#include "engine/object/Component.h"

class QStoryboarding_RoleRealisateur final : public Component {
 public:
  DESCRIBED(QStoryboarding_RoleRealisateur, Component)

  // By a page's key: how often it was played, fights since then, seconds since then.
  static int NombrePlayed(const std::string&) { return 0; }
  static int XCombatDepuis(const std::string&) { return 0; }
  static float TimeSinceLastPlayed(const std::string&) { return 0; }
  // Remembers what the loaded save says.
  static void LoadTutoPlayed() {}
  static bool LireInterrupteurLocal(int) { return false; }
};
