#include "services/QAdsSystem_Manager.h"

#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/QWebManager.h"
#include "core/data/DataFiles.h"
#include "engine/file/Settings.h"
#include "engine/type/Letters.h"
#include "platform/Adverts.h"
#include "services/Consent.h"
#include "services/QAdsSystem_LoadingWheel_PopUp.h"
#include "services/QAnalytic_Manager.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "services/SpecialOffer.h"
#include "shell/PayOnce.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "shell/UI_WinMessageSystem.h"

namespace QAdsSystem_Manager {

namespace {

using QData_Enum::AnalyticEvent;

Ptr<QAdsSystem_DataContent_Asset> dataConfig;
std::optional<Answer<bool>> started;
// One at a time: it is looked for, then shown. Each search has a number; one that isn't the last any more was given up.
bool tryLoad, isAdShow, tryLoadRewardedInt, left;
int search;

AT_START = Features::reset([] {
  glyphePriceAtZero_ = boostActivation_ = isAdShow = false;
  CancelAdsLoading();
});
AT_START = Features::service([] {
  dataConfig = nullptr;
  started.reset();
  tryLoadRewardedInt = false;
});

void tellOfNone(const std::string& why, const char* message = "pub_msgtxt_0") {
  DiveZiz::Log("no advert: {0}", why);
  QCore_UIManager::OpenModal<QNotification_ModalWin>(
      {QData_Enum::TypeIconNotif::Infos, vocab(message), vocab("UI_hudNotification_15_titre"), {}, {}, 3.f}, true);
  if (Adverts::consentObtained() && lowerCase(why).find("no fill") != std::string::npos)
    QCore_UIManager::OpenModal<UI_WinMessageSystem>(
        UI_WinMessageSystem::Special{.title = vocab("UI_hudNotification_15_titre"),
                                     .message = vocab("MSG_SYS_RGPD_Text_1"),
                                     .okText = vocab("UI_WinVictory_2")});
}

void countSeen() {
  QAnalytic_Manager::SendEvent(AnalyticEvent::AdsVue_Global, true);
  ++QAnalytic_Manager::nbrePub;
  QAnalytic_Manager::EventNbrePubSession();
}

void turnWheel() { QCore_UIManager::OpenModal<QAdsSystem_LoadingWheel_PopUp>({false}, true); }

// A service that was out of reach when the game began starts now. While the game is being made it hears that these are
// samples.
Answer<std::string> load(const std::string& unit) {
  if (!IsInitialize()) Initialisation();
  return Adverts::load(unit, dataConfig->devellopementBuild ? Settings::text("adverts.sampleKeyword") : "");
}

// Whether it was watched to its end.
Task<bool> watch(std::string unit, bool wheel) {
  const int mine = ++search;
  tryLoad = true;
  // It also turns behind the question: who is asked by a service that doesn't answer has a way out.
  if (wheel) turnWheel();
  // Once, and only who shares his data: nobody else is asked about adverts that know him.
  if (sharesData() && !Adverts::consentObtained()) {
    auto asking = Adverts::askConsent();
    co_await until([&] { return asking.given() || search != mine; });
    if (search != mine) co_return false;
  }
  auto answer = load(unit);
  co_await until([&] { return answer.given() || search != mine; });
  if (search != mine) co_return false;
  std::string problem = co_await answer;
  QAdsSystem_LoadingWheel_PopUp::CloseUiNow();
  AdvertEnd end = AdvertEnd::Failed;
  if (problem.empty()) {
    DiveZiz::Log("-------------- LOAD SUCCESS  {0}", true);
    isAdShow = true;
    auto showing = Adverts::show(unit, [] {
      QAnalytic_Manager::SendEvent(AnalyticEvent::AdsVue_Rewarded, true);
      countSeen();
    });
    end = co_await showing;
  }
  tryLoad = isAdShow = false;
  left = end == AdvertEnd::Left;
  if (end == AdvertEnd::Failed) tellOfNone(problem);
  co_return end == AdvertEnd::Watched;
}

Task<> serve(eventType type, int heroId, Action eventEnd, Action failed) {
  bool watched = false;
  {
    PayOnce turn;  // Nothing else is bought meanwhile.
    if (!turn) {
      if (failed) failed();
      co_return;
    }
    Task<bool> watching = watch(dataConfig->adUnit(nameOf(type)), type != eventType::bigRewardEvent);
    watched = co_await watching;
  }
  if (watched)
    OnRewardedCloseAds(type, heroId, eventEnd);
  else if (failed)
    failed();
}

}  // namespace

void Initialisation() {
  dataConfig = make<QAdsSystem_DataContent_Asset>(DataFiles::read<QAdsSystem_DataContent_Asset>("adverts"));
  dataConfig->remoteDataConfig = RemoteConfigSystem_Manager::GetConfig<QAdsSystem_ManagerDataRemoteContent_Data>(
      QData_Enum::TypeRemote::pubConfig);
  started = Adverts::start();
}
bool IsInitialize() { return started && started->given(); }
Ptr<QAdsSystem_DataContent_Asset> GetDataContent() { return dataConfig; }

void LookAds(eventType type, int heroId, Action eventEnd, int, Action failed) {
  left = false;
  bool ofHero = type == eventType::exploEvent || type == eventType::soinEvent;
  if (!dataConfig || tryLoad || isAdShow || (ofHero && heroId < 0) || dataConfig->adUnit(nameOf(type)).empty()) {
    if (failed) failed();
    return;
  }
  serve(type, heroId, std::move(eventEnd), std::move(failed));
}

Task<> FreeWhenOnline(Ref<Button> button) {
  if (!button) co_return;
  button->interactable = false;
  Task<bool> probe = QWebManager::CheckInternet();
  if (co_await probe && button) button->interactable = true;
}

bool WasLeft() { return left; }

void CancelAdsLoading() {
  if (isAdShow) return;
  stopDreaming();
  ++search;
  tryLoad = false;
  QAdsSystem_LoadingWheel_PopUp::CloseUiNow();
}

// --- Between two fights ---

void LoadInterRewarded(eventType type, Action failed) {
  if (!dataConfig || type != eventType::finCombatSuivantInterstitial || std::exchange(tryLoadRewardedInt, true)) return;
  [](std::string unit, Action failed) -> Task<> {
    Task<bool> probe = QWebManager::CheckInternet();
    bool ready = co_await probe;
    if (ready) {
      auto answer = load(unit);
      ready = (co_await answer).empty();
    }
    tryLoadRewardedInt = false;
    if (!ready && failed) failed();
  }(dataConfig->adUnit(nameOf(type)), std::move(failed));
}

void LaunchRewardedInterstitial(Action onShow, Action onClose, Action onFailShow, Action onPaid) {
  if (!dataConfig) return tellOfNone("there is no service");
  if (tryLoad || isAdShow) return tellOfNone("another one is on its way", "pub_msgtxt_1");
  isAdShow = true;
  turnWheel();
  [](std::string unit, Action onShow, Action onClose, Action onFailShow, Action onPaid) -> Task<> {
    auto showing = Adverts::show(unit, [&onShow] {
      QAdsSystem_LoadingWheel_PopUp::CloseUiNow();
      if (onShow) onShow();
      countSeen();
    });
    AdvertEnd end = co_await showing;
    isAdShow = false;
    QAdsSystem_LoadingWheel_PopUp::CloseUiNow();
    DiveZiz::Log("[ADSSYSTEM] on CloseThis called IR: {0}", end);
    if (end == AdvertEnd::Watched && onPaid) onPaid();
    if (auto& last = end == AdvertEnd::Failed ? onFailShow : onClose) last();
  }(dataConfig->adUnit(nameOf(eventType::finCombatSuivantInterstitial)), onShow, onClose, onFailShow, onPaid);
}

}  // namespace QAdsSystem_Manager
