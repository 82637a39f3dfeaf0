// Somebody who has never seen the game, and touches what calls for it: what a lesson points at, the way on, a move on
// the board. With fingers alone.
#pragma once

#include <set>

#include "Testing.h"
#include "core/QData_Enum_Game.h"
#include "engine/ui/Button.h"
#include "studio/Studio.h"

class Newcomer {
 public:
  explicit Newcomer(QData_Enum::Langue language = QData_Enum::Langue::Francais);

  // The application starts, or starts again on the same device.
  void start();
  // Ends the application without a word whenever somebody says something new, and starts it again.
  bool restless = false;
  // Eats the bread that he is shown.
  bool hungry = true;
  // Touches anything, every other time.
  bool clumsy = false;

  // Plays until it holds. False after so many seconds of the game.
  bool playUntil(const std::function<bool()>& goal, double longest);
  // How much stood in the way so far: words, news, gifts and slides that had to be tapped away.
  int dismissed() const;
  // What was touched last, for who has to find out why a game stood still.
  std::string story() const;

 private:
  // One look at the screen, and a touch.
  void look();
  bool isReading();
  static Ref<Button> wayOn();
  void touch(const std::string& what, Vec2 at);
  void savePicture(const std::string& name);
  template <class Part>
  bool touch(const std::string& what, const Ref<Part>& part);

  QData_Enum::Langue language;
  std::vector<std::string> done;
  std::set<std::string> interrupted;
  std::string seen, heard;
  double seenAt = 0;
  int pictures = 0;
  Studio studio;
};
