// What a source file does before the program begins: it joins a list, so that nobody has to edit one.
//
//   AT_START = Features::reset([] { UI_WinBread::eaten = 0; });
#pragma once

#define AT_START [[maybe_unused]] static const bool AT_START_NAMED(__COUNTER__)
#define AT_START_NAMED(number) AT_START_JOINED(number)
#define AT_START_JOINED(number) atStart##number
