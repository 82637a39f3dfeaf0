// What the save keeps of the gift for coming back the next day.
#pragma once

#include "engine/type/Record.h"

struct ConnectionGift_Data {
  DESCRIBED(ConnectionGift_Data)
  int lastVisit = 0;  // the player's last day here, on whatever phone
  int lastZone = 0;   // how far its clock was ahead of the world's, in seconds
  int chain = 0;      // the days in a row that brought a gift, up to that one
  int waits = 0;      // the day in a row that the next one is for; 0 when none waits
  List<int> days;     // the last ones that brought a gift: none does so twice, wherever the phone's clock is set
};
