// How many adverts players may watch for a gift.
#pragma once

struct QAdsSystem_DataContent_Asset {
  int maxGlyphesEventCount_ = 3, maxBoostEventCount_ = 3;
};
