// How a local stand-in for one of the phone's services answers. Tests choose it.
#pragma once

#include "engine/Background.h"
#include "engine/type/Enum.h"

// Refuses: the player or the phone says no. Fails: something breaks. Silent: no answer ever comes.
ENUM(Behaviour, Works, Refuses, Fails, Silent)

// Answers in a coming frame, as phones do; never when the service is silent.
template <class T>
Answer<T> answerLater(Behaviour behaviour, T value) {
  Answer<T> answer;
  if (behaviour != Behaviour::Silent) Background::post([answer, value] { answer.give(value); });
  return answer;
}
