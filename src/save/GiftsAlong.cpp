#include "save/GiftsAlong.h"

#include "save/SavePayloads.h"
#include "shop/Orders.h"

// Who has bought the welcome offer in one game isn't offered it again in the other. The newest one that he knows
// counts; earlier copies don't say which one he had bought.
static void bringOfferAlong(const QData_SaveEvo& from, const PlayerRunSave_Data& before, QData_SaveEvo& game,
                            PlayerRunSave_Data& to) {
  float one = from.PromoDemo_Version, other = game.PromoDemo_Version;
  if (one == other || std::min(one, other) < 0)
    to.promoDemo_isPaye |= before.promoDemo_isPaye;
  else if (one > other)
    to.promoDemo_isPaye = before.promoDemo_isPaye;
  if (one > other) MiscSavedata::copyPromotion(from, game);
}

void bringGiftsAlong(const QData_SaveEvo& from, const PlayerRunSave_Data& before, QData_SaveEvo& game,
                     PlayerRunSave_Data& to) {
  bringOfferAlong(from, before, game, to);
  auto named = [](auto& uid) { return [&uid](auto& one) { return one && one->uidKdo == uid; }; };
  auto waits = [](auto& uid) {
    return [&uid](auto& one) { return one && one->metadata && one->metadata->uidKdo == uid; };
  };
  if (before.kdoDejaRecupere != nullptr)
    for (auto& gift : before.kdoDejaRecupere)
      if (gift && !to.kdoDejaRecupere.find(named(gift->uidKdo))) to.kdoDejaRecupere.add(gift);
  if (before.KdoARecuperer != nullptr)
    for (auto& gift : before.KdoARecuperer)
      if (gift && gift->metadata && !to.KdoARecuperer.find(waits(gift->metadata->uidKdo)) &&
          !to.kdoDejaRecupere.find(named(gift->metadata->uidKdo)) &&
          !Orders::isGiven(gift->metadata->uidKdo, *game.payments))
        to.KdoARecuperer.add(gift);
  if (before.avatar_id_List != nullptr)
    for (int avatar : before.avatar_id_List)
      if (!to.avatar_id_List.contains(avatar)) to.avatar_id_List.add(avatar);
}
