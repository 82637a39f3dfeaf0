#include "core/records/QWPayMetaDataPack.h"

#include <set>

#include "core/records/PublishedEntry.h"

FIELDS(QWPayMetaDataPack, tagPack, tagUX, rewards, condition, maxAchat, VersionRemotePromo, activeLesRemoteDePromo,
       PromoDureer)
FIELDS(QWPay_PackMetaDataBase_Data, date, listMetaDataPack)

static void checkPacks(const QWPay_PackMetaDataBase_Data& base) {
  std::set<std::string> tags;
  for (auto& pack : base.listMetaDataPack) {
    if (!pack || pack->tagPack.empty()) throw std::runtime_error("a pack without a tag");
    if (!tags.insert(pack->tagPack).second) throw std::runtime_error(pack->tagPack + " stands there twice");
    if (pack->rewards.empty()) throw std::runtime_error(pack->tagPack + " gives nothing");
    for (auto& reward : pack->rewards) PublishedEntry::checkReward(reward, pack->tagPack);
    if (pack->activeLesRemoteDePromo && pack->PromoDureer <= 0)
      throw std::runtime_error(pack->tagPack + " is an offer, and has no seconds in PromoDureer");
  }
}

AT_START = PublishedEntry::add<QWPay_PackMetaDataBase_Data>(QData_Enum::TypeRemote::MetaDataBase, "packs", checkPacks);
