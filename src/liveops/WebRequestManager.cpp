#include "liveops/WebRequestManager.h"

#include "core/Features.h"

AT_START = Features::service([] { WebRequestManager::server = nullptr; });

namespace WebRequestManager {

static constexpr float answerTime = 0.001f;

Task<Ptr<QData_Cadeau>> GetCadeauxInfos(User, std::string code) {
  co_await realSeconds(answerTime);
  co_return server ? server(code) : nullptr;
}
Task<bool> UpdateCadeaux(User, Ptr<QData_Cadeau>) {
  co_await realSeconds(answerTime);
  co_return false;
}
Task<Picture> LoadImageFromUrl(std::string) {
  co_await realSeconds(answerTime);
  co_return Picture();
}

}  // namespace WebRequestManager
