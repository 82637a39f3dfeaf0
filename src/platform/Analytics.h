// The outside services that hear how games are played: five companies, each with a library of its own. Here one table
// stands for all of them, and a file of the phone shows a developer what they hear.
#pragma once

#include "engine/type/Enum.h"
#include "platform/Behaviour.h"

ENUM(Listener, Engine, MobileBackend, Attribution, SocialNetwork, Push)

namespace Analytics {

inline Behaviour behaviour = Behaviour::Works;

// Gives whether the service is ready. It isn't without internet.
Answer<bool> start(Listener listener);
bool isReady(Listener listener);

struct Heard {
  Listener listener;
  std::string name, title, details;
  float value = 0;  // The social network adds them up.
};
// A service that isn't ready hears nothing.
void tell(const Heard& heard);
// What a service writes into its own log, for who looks for an event there.
void log(Listener listener, const std::vector<std::string>& lines);
// Since the start, the newest last.
const std::deque<Heard>& heard();
void forget();

}  // namespace Analytics
