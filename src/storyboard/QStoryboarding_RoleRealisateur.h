// Directs the tutorials and scripted scenes, and remembers which were played. Without a director nothing was.
#pragma once

#include "engine/task/Task.h"
#include "engine/ui/Button.h"

struct QStoryboarding_RolePage;

class QStoryboarding_RoleRealisateur final : public Component {
 public:
  DESCRIBED(QStoryboarding_RoleRealisateur, Component)

  // During a lesson only the button that it waits for may react, if it waits for one.
  static bool IsAScenarioPlaying() { return false; }
  static bool IsRealisateurAlive() { return false; }
  inline static Ref<Button> WaitingThisButton;

  // Plays a page before all others, and ends when it has ended. At once where there is nothing to play.
  static Task<> CheckAndForceRole(Ptr<QStoryboarding_RolePage>, int /*stage*/) { co_return; }
  // Gives the player back the hero that a script took away for a fight.
  static Task<> SwapBackHero() { co_return; }

  // By a page's key: how often it was played, fights since then, seconds since then.
  static int NombrePlayed(const std::string&) { return 0; }
  static int XCombatDepuis(const std::string&) { return 0; }
  static float TimeSinceLastPlayed(const std::string&) { return 0; }
  // Remembers what the loaded save says.
  static void LoadTutoPlayed() {}
  static bool LireInterrupteurLocal(int) { return false; }
};
