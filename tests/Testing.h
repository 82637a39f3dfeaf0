// What every test shares: a fresh world and an empty home folder before each one, a clock that the test moves, and
// errors that count.
#pragma once

#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/object/World.h"

// Every logged error fails the running test, unless the test said before that one with this text would come.
void expectError(const std::string& part);
// For what is told again and again: errors with this text don't count.
void allowErrors(const std::string& part);

// Lets time pass, frame by frame, 60 a second. Each frame waits for the web requests and the file work under way.
void pass(double seconds);
void frames(int count);
