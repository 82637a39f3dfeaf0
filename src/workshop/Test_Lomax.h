// The client of the studio's older account servers, and its forms. Only in the workshop the studio answers it.
#pragma once

#include "workshop/Bench.h"

class Test_Lomax final : public Bench {
 public:
  DESCRIBED(Test_Lomax, Bench)

  // At 422 a letter about a forgotten password that can't be sent is reported as an error, while the doors are open.
  inline static int codeTest = 404;
  inline static std::string debug;
  static void AddDebug(const std::string& text) { debug = text; }

  // Whether that address answers, as the phone asks about the internet: up to `freq` + 1 times.
  static Task<bool> Is_ZorarivorozAvailable(std::string adress, int freq, int timeOut);
  // Whether the account's server answers one of so many questions, each within so many seconds.
  static Task<bool> DebugAfetrXTime(int frequence, int timeout);
  // Counts to ten million beside the frames, which don't wait for it.
  static Task<> Main();

 protected:
  void build() override;

 private:
  Task<> say(std::string what, Task<bool> answer);
  Task<> reach(std::string what, Task<bool> answer);
  // Else those of version 2.
  void askFirstServers(bool yes);
  Ref<class Zorarivoroz_CompAccount> firstServers;
};
