// The only ways to convert, round and divide numbers, so that every rule gives the same result on every machine.
#pragma once

#include "engine/Standard.h"

// Drops the fraction. What does not fit, and what is no number, gives the lowest value, as on the phones.
int toInt(double value);
std::int64_t toLong(double value);

// Nearest whole number; halves go to the even neighbour.
double roundEven(double value);

// Whole division towards zero. Throws when dividing by 0.
int divide(int value, int by);
int remainder(int value, int by);

// Shortest decimal text that reads back as the same number, with a point: "3", "2.5".
std::string textOf(float value);
std::string textOf(double value);
// A fixed number of decimals.
std::string textOf(double value, int decimals);
