// Messages that the phone shows later, also while the game is closed. The local one has no screen of its own: what it
// would show, and when, stands in a file.
#pragma once

#include "engine/type/Record.h"
#include "platform/Behaviour.h"

struct Notification {
  DESCRIBED(Notification)
  int id = 0;  // given by `schedule`
  std::string title, text, smallIcon, largeIcon;
  std::int64_t time = 0;  // when it shows, in Unix seconds
};

namespace Notifications {

inline Behaviour behaviour = Behaviour::Works;

// Gives the id that cancels it, or -1 when the phone does not take it.
int schedule(Notification notification);
void cancel(int id);
void cancelAll();

// Those still to come.
List<Notification> scheduled();

}  // namespace Notifications
