#include "services/QCloud_Messaging_Manager.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/QOnboardPayment_PackInfos.h"
#include "engine/file/Settings.h"
#include "engine/object/World.h"
#include "engine/type/Letters.h"
#include "platform/Analytics.h"
#include "platform/PushService.h"
#include "services/Consent.h"
#include "shell/LoadingManager.h"

using QData_Enum::AnalyticEvent;

AT_START = Features::service([] { theWorld().lasting().addChild("~CloudMessaging").add<QCloud_Messaging_Manager>(); });

void QCloud_Messaging_Manager::onStart() {
  listening = LoadingManager::OnLoadScene.add([this](QData_Enum::SceneLoad) { OnSceneChange(); });
}

void QCloud_Messaging_Manager::onDestroyed() { LoadingManager::OnLoadScene.remove(listening); }

bool QCloud_Messaging_Manager::isMessagingInitialised() { return instance && instance->initialised; }

Task<> QCloud_Messaging_Manager::IniMessagingExternal() {
  if (!instance || instance->initialised) co_return;
  auto ready = instance->InitializeMessaging();
  co_await ready;
}

Task<> QCloud_Messaging_Manager::InitializeMessaging() {
  trying = true;
  auto ready = Analytics::start(Listener::Push);
  bool works = co_await ready;
  trying = false;
  if (works)
    initialised = true;
  else
    DiveZiz::LogError("[Messaging] - The service isn't available");
}

void QCloud_Messaging_Manager::OnSceneChange() {
  auto& client = QworldServer_Manager::instance;
  // Who plays now may be somebody else.
  if (!sharesData() && std::exchange(isLog, false)) PushService::logout();
  if (!client || !client->qwUserInfos || !sharesData()) return;
  // They hear of this phone only once its player has agreed.
  if (!initialised && !trying) InitializeMessaging();
  if (!std::exchange(begun, true)) PushService::start(Settings::text("push.application"));
  auto& infos = *client->qwUserInfos;
  std::string account = "user_" + infos.uuidQWUser;
  if (!isLog || (logAccount != account && !infos.uuidQWUser.empty())) {
    if (isLog) PushService::logout();
    PushService::login(account);
    logAccount = account;
    isLog = true;
    email.clear();
    RemoveTag("t_key_01");  // It means nothing any more.
  }
  if (infos.email.empty() || infos.email == email || !PushService::hasUser()) return;
  PushService::addEmail(infos.email);
  email = infos.email;
}

void QCloud_Messaging_Manager::SendTag(const std::string& key, const std::string& value) {
  if (instance && !key.empty() && PushService::hasUser()) PushService::tag(trimmed(key), value);
}

void QCloud_Messaging_Manager::RemoveTag(const std::string& key) {
  if (instance && !key.empty() && PushService::hasUser()) PushService::removeTag(trimmed(key));
}

std::string QCloud_Messaging_Manager::AnalyticTagToString(AnalyticEvent event) {
  static const std::map<AnalyticEvent, std::string> tags = {
      {AnalyticEvent::TutoCombat2_3_Completed, "tuto-ok"},
      {AnalyticEvent::Story_003_battu_Boss_Ratiate, "ratiate-ok"},
      {AnalyticEvent::Story_005_battu_Horde_Mercenaire, "horde-ok"},
      {AnalyticEvent::Story_007_battu_Ngarba, "ngarba-ok"},
      {AnalyticEvent::RewardedByPub_BoostScore, "pubgscore-ok"},
      {AnalyticEvent::RewardedByPub_Glyph, "pubglyphe-ok"},
      {AnalyticEvent::Game_RewardeADS_Click, "dreamads-ok"},
      {AnalyticEvent::Game_UnlockContinent2, "continent2"},
      {AnalyticEvent::Shop_WelcomeOffer_Buy, "paye-welcome-ok"},
      {AnalyticEvent::Shop_WelcomeOffer_Click, "welcome-ok"},
      {AnalyticEvent::Shop_Payment_Failed, "paie-non"},
      {AnalyticEvent::Shop_Open_GooglePay, "shop-ok"},
      {AnalyticEvent::Shop_Open_MobileMoney, "shoppello-ok"}};
  auto tag = tags.find(event);
  return tag == tags.end() ? "" : tag->second;
}

void QCloud_Messaging_Manager::SetOneTagNow() {
  if (!instance || !GameManager::data) return;
  constexpr std::pair<const char*, int> milestones[] = {
      {"tuto-ok", 1}, {"ratiate-ok", 8}, {"horde-ok", 18}, {"ngarba-ok", 28}, {"continent2", 28}};
  for (auto [key, step] : milestones) SendTag(key, GameManager::data->storyVar > step);
  auto& save = GameManager::data->GameSavedEvo;
  auto isWelcome = [](auto& pack) { return pack && pack->IdPack == Settings::text("push.welcomePack"); };
  SendTag("paye-welcome-ok",
          save && save->zorariVoroz && save->zorariVoroz->packs_promo_buy.find(isWelcome) != nullptr);
}
