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
  float value = 0;  // what it adds to a sum, for a service that counts one
};
// A service that isn't ready hears nothing.
void tell(const Heard& heard);
// A line for the service's own log.
void log(Listener listener, const std::string& what, const std::string& details);
// Since the start, the newest last.
const std::deque<Heard>& heard();
void forget();

}  // namespace Analytics
