#include "core/records/PublishedEntry.h"

#include "core/QData_Enum_Game.h"

static std::vector<PublishedEntry>& publishedEntries() {
  static std::vector<PublishedEntry> all;
  return all;
}

bool PublishedEntry::add(PublishedEntry entry) { return publishedEntries().push_back(std::move(entry)), true; }
const std::vector<PublishedEntry>& PublishedEntry::all() { return publishedEntries(); }

void PublishedEntry::checkReward(const Ptr<QVectorN>& reward, const std::string& of) {
  using QData_Enum::CurrencyTypes;
  bool known = reward && (reward->code == +CurrencyTypes::Energie || reward->code == +CurrencyTypes::AP);
  if (!known) throw std::runtime_error(of + ": a reward's code is 2 (bolts) or 3 (AP)");
  if (reward->x < 1 || reward->x != std::floor(reward->x) || reward->x > 16000000)
    throw std::runtime_error(of + ": a reward's x is a whole number from 1 to 16000000");
}
