// A phone for the tests of the account: the game runs on it, with the account's client and the studio within reach.
#pragma once

#include <gtest/gtest.h>

#include "account/QworldRequest.h"
#include "account/QworldServer_Manager.h"
#include "save/Player.h"
#include "studio/Studio.h"

namespace phone {

// The game has started and knows its player's save. The session has not begun.
void start();
// The game ends, and nothing is written any more: its folder may go.
void putAway();
// Takes up another phone, whose files stand in this folder. The game on the last one died where it stood.
void use(const std::string& home);
// Frames until it holds, for at most so many seconds.
bool until(const std::function<bool()>& test, double seconds = 20);
// Frames until the task is over. Gives its result.
template <class T>
T ended(Task<T> task) {
  EXPECT_TRUE(until([&] { return task.over(); }, 60));
  return task.result();
}
// Whatever the game asks in a pop-up: "not now", or "try again".
bool answerPopUp(bool again = false);

// Brings the session to its end, answering "not now" to all questions. False when it doesn't end.
bool syncSession();
// A guest gives his address and becomes known.
void signUp(const std::string& email, const std::string& pseudo = "");
// The account of another phone, with the same password.
void signIn(const std::string& email);

QworldServer_Manager& client();

// As long as it lives, what lies under the path is in such a mood. Only a server that keeps silent is given up soon: on
// a busy machine a sound answer takes its time.
class Mischief {
 public:
  Mischief(Studio& studio, Mood mood, std::string path);
  ~Mischief();

 private:
  Studio& studio;
  std::string path;
};

}  // namespace phone
