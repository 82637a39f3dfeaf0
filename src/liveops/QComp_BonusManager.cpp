#include "liveops/QComp_BonusManager.h"

#include "liveops/GiftManager.h"
#include "liveops/UI_WinKdoServer.h"

FIELDS(QComp_BonusManager, cachedCadeaux)

static bool mayAskForGifts(const QComp_BonusManager::User& user, const Cancel& ct) {
  return user && GiftManager::CheckUser("for a gift of the studio") && !ct.cancelled();
}

Task<> QComp_BonusManager::InscriptionGift(User user, Cancel ct) {
  if (!mayAskForGifts(user, ct)) co_return;
  auto asking = WebRequestManager::GetCadeauxInfos(user, "new_Account");
  auto gift = co_await asking;
  if (gift && !ct.cancelled()) UI_WinKdoServer::Open({gift});
}

Task<Ptr<QData_Cadeau>> QComp_BonusManager::UserRequestGift(User user, std::string code, Cancel ct) {
  if (code.empty() || !mayAskForGifts(user, ct)) co_return nullptr;
  auto asking = WebRequestManager::GetCadeauxInfos(user, code);
  co_return co_await asking;
}

Task<> QComp_BonusManager::CheckSuccessGift(User user, Cancel ct) {
  if (mayAskForGifts(user, ct)) co_await realSeconds(0.001f);
}
