// What happens each time the player comes to the map, whatever the map shows.
#include "combat_screens/GlyphBag.h"
#include "core/GameManager.h"
#include "core/GameManager_Cost.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Tuning.h"
#include "core/GameManager_Unlock.h"
#include "core/QCore_Condition.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "core/records/Zorarivoroz_ShopData.h"
#include "liveops/Zorarivoroz_AnnonceManager.h"
#include "services/NotificationManager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/GlobalExecutionManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "shop/GameManager_Packs.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/GatewayScreens.h"
#include "shop_screens/older/UI_WinPaymentPending.h"
#include "worldmap/CalmMoment.h"
#include "worldmap/QExploration_Manager.h"
#include "worldmap/UI_WinContinent.h"

using GameManager::data;
using QData_Enum::AnalyticEvent;
using QData_Enum::ModeGameplay;
using Zorarivoroz_PaiementManager::PaymentData;
using Zorarivoroz_PaiementManager::TransactionStatus;

void UI_WinContinent::arrive() {
  HerosDataInit();
  GlyphBag::giveBack();
  ++data->nbTimeWorldMap;
  CheckPendingpayments();
  countSession();
  if (auto& later = GlobalExecutionManager::Instance) {
    later->ExecuteCoroutine(
        "HandlePackAsGifts", [] { return GameManager::HandlePackAsGifts(); }, 0);
    later->ExecuteCoroutine("HandleHandedPacks", Zorarivoroz_PaiementManager::HandleHandedPacks, 0);
    // Who plays needs no reminders, except of those who are still away.
    constexpr char reminders[] = "fetch_annonce_update";
    if (!later->ExecutionExist(reminders))
      later->InLoopOf(GlobalExecutionManager::LOOP_INFINITE)
          .ExecuteAction(
              reminders,
              [] {
                if (!data) return;
                NotificationManager::ClearAllNotifications();
                QExploration_Manager::RemindOfReturn();
                Zorarivoroz_AnnonceManager::fetchAll();
              },
              GlobalExecutionManager::WHEN_APPLICATION_RESUME);
    later->ExecuteImmediately(reminders);
  }
  tellOfAdverts();
  growShop();
  QAnalytic_Manager::SendEvent(AnalyticEvent::Game_OpennedContinent, true);
  if (!QAnalytic_Manager::dayVerfied) QAnalytic_Manager::PlayerLifeTime_Sync();
}

// Everybody is rested.
void UI_WinContinent::HerosDataInit() {
  for (auto& hero : data->heroesData)
    if (hero) hero->SoigneTout(true);
  ScreenType("UI_WinMenuHeros").call("CloseThis");
  GameManager::CheckUnLockSkills();
}

void UI_WinContinent::countSession() {
  auto& player = data->dataProgressionJoueur;
  if (!player) return;
  int before = GameManager::previousModeGameplay;
  if (before == +ModeGameplay::Logo || before == +ModeGameplay::TitreLogo) ++player->nbre_session;
  if (!player->nbre_session) {
    player->nbre_session = 1;
    QAnalytic_Manager::SendEvent(AnalyticEvent::Game_FirstOnlyOpenedContinent, false);
  }
  DiveZiz::Log("[SESSION]: game open count = {0}... ({1})", player->nbre_session, ModeGameplay(data->exmodeGameplay));
}

// --- Payments at the older gateway that were left open ---

// Who wants it no more is asked nothing, and neither is he whose window would have no price to show, since it isn't
// sold where he lives now: it ends in silence, or brings its packs.
static bool isQuiet(const PaymentData& payment) {
  return Zorarivoroz_PaiementManager::IsGivenUp(payment) || !GatewayScreens::marketOf(payment);
}

static Task<> settle(Ptr<PaymentData> payment) {
  auto asking = Zorarivoroz_PaiementManager::HandlePendingPayment(payment, false);
  auto status = co_await asking;
  bool quiet = isQuiet(*payment);
  if (status == TransactionStatus::Paid || status == TransactionStatus::NotEnough || quiet) {
    bool given = Zorarivoroz_PaiementManager::HandleNotPendingPayment(payment);
    if (given) GatewayScreens::congratulate(payment);
    if (status == TransactionStatus::NotEnough && !quiet) GatewayScreens::sayNotEnough(payment);
  } else {
    QCore_UIManager::RegisterWinForAutoShowSequence<UI_WinPaymentPending>(
        QData_Enum::UIAutoShowSequenceType::PlayerFidelity, {payment}, {"QCurrencies_WalletMain_Hud"});
  }
}

// Without the gateway nobody can judge them: they stay in the save, and the player hears nothing.
void UI_WinContinent::CheckPendingpayments() {
  auto save = Zorarivoroz_PaiementManager::account();
  auto& later = GlobalExecutionManager::Instance;
  if (!Zorarivoroz_PaiementManager::isAwake() || !save || save->ongoingPayments == nullptr || !later) return;
  DiveZiz::Log("[Pending Paiements] pending payments count = {0}", save->ongoingPayments.size());
  Zorarivoroz_PaiementManager::ForgetClosedOrders();
  bool any = false;
  for (int i = save->ongoingPayments.size(); i-- > 0;) {
    auto payment = save->ongoingPayments[i];
    if (!payment) continue;
    any = any || !isQuiet(*payment);
    payment->TryFillPaysystemIfNotExist();
    later->ExecuteCoroutine(
        "HandlePendingPayment_" + payment->transaction_id, [payment] { return settle(payment); }, 0);
  }
  if (any) QCore_UIManager::OpenModal<QNotification_ModalWin>({QData_Enum::TypeNotif::Info_TraitementPaiement});
}

// On some days of play, once a day; never on the very first visit.
void UI_WinContinent::tellOfAdverts() {
  if (!GameManager::PubRebootCompteur() || std::exchange(data->firstTimeInSceneContinent, false)) return;
  if (data->nbJoursJouer++ % GameManager::intervalleJoursPopUpPub) return;
  QCore_UIManager::OpenModal<QNotification_ModalWin>({QData_Enum::TypeIconNotif::Infos,
                                                      Data_GameVocab::GetTexte("UI_hudNotification_15"),
                                                      Data_GameVocab::GetTexte("UI_hudNotification_15_titre")});
}

// By one level at most, and at a calm moment: who leaves before that is told at his next visit.
Task<> UI_WinContinent::growShop() {
  auto shop = data->shopData;
  if (!shop) co_return;
  // A save holds what was asked for when it began, or nothing.
  auto known = co_await DiveZiz::GetShopData(false);
  shop->conditionsLevelUp = known->conditionsLevelUp;
  if (!shop->conditionsLevelUp.has(shop->level + 1)) co_return;
  auto condition = shop->conditionsLevelUp[shop->level + 1];
  if (!condition || !co_await condition->TestAllConditions(true)) co_return;
  if (!QCore_UIManager::GetOpenedModalOfType("UI_WinPopUpNewContinent")) {
    CalmMoment calm;
    co_await until([&] { return calm.lasts(7); });  // after the day's gift
    QNotification_ModalWin::tellOfBiggerShop();
  }
  shop->LevelUp();
  GameManager::SavePartie();  // Else each new start tells it again.
}
