// The older service of gifts and codes. It has no server and knows no gift; tests put theirs in its place.
#pragma once

#include "account/Zorarivoroz_Account.h"
#include "core/records/QData_Cadeau.h"
#include "engine/draw/Picture.h"
#include "engine/task/Task.h"

namespace WebRequestManager {

using User = Ptr<Zorarivoroz_Account>;

inline std::function<Ptr<QData_Cadeau>(const std::string& code)> server;

// None when there is no such gift.
Task<Ptr<QData_Cadeau>> GetCadeauxInfos(User user, std::string code);
Task<bool> UpdateCadeaux(User user, Ptr<QData_Cadeau> gift);
Task<Picture> LoadImageFromUrl(std::string url);

}  // namespace WebRequestManager
