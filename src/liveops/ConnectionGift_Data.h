// What the save keeps of the gift for coming back the next day.
#pragma once

#include "engine/type/Record.h"

struct ConnectionGift_Data {
  DESCRIBED(ConnectionGift_Data)
  int waits = 0;   // the day in a row that the next one is for; 0 when none waits
  List<int> days;  // the last ones that brought a gift: none does so twice, wherever the phone's clock is set
};
