// Asks the older gift service for the gifts of one player: for signing up, for a success, by a code. Nothing calls it
// today.
#pragma once

#include "core/QMonoSingleton.h"
#include "liveops/WebRequestManager.h"

class QComp_BonusManager final : public QMonoSingleton<QComp_BonusManager> {
 public:
  DESCRIBED(QComp_BonusManager, Component)
  using User = WebRequestManager::User;

  List<Ptr<QData_Cadeau>> cachedCadeaux;

  // Opens the browser with it, if there is one.
  Task<> InscriptionGift(User user, Cancel ct);
  Task<Ptr<QData_Cadeau>> UserRequestGift(User user, std::string code, Cancel ct);
  Task<> CheckSuccessGift(User user, Cancel ct);
};
