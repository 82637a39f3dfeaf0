// The client of the studio's older gateway: markets with a currency each, their packs, and payments that are settled
// elsewhere, sometimes long after the player has left. Its servers stand in the settings ("servers.olderShop",
// "servers.olderPayments"). Without them it sleeps: nothing is sent, offered or waited for, and old payments stay in
// the save in silence.
//
// A payment is on the disk before anybody is asked for money, and stays until the gateway names its end: paid, refused,
// failed, too little money. No answer is no end, and neither is what the player says. Its goods are given through
// Orders, whose note keeps them from being given twice.
#pragma once

#include "core/records/PaymentData.h"
#include "engine/task/Task.h"

struct QData_SaveZorariVoroz;
struct QPayment_TransactionData;

namespace Zorarivoroz_PaiementManager {

bool isAwake();

// --- What is sold: Zorarivoroz_PaiementManager.cpp ---

// The markets of the player's country, and then their packs, into the account's part of the save. True when there are
// markets, if only older ones.
Task<bool> FetchGroupeTarifaires();
// One download at a time: who asks meanwhile gets its result. False leaves the packs as they were.
// `saveLastTimestamp`: the next time only news will come.
Task<bool> GetPacks(bool saveLastTimestamp);

Ptr<QData_GroupeTarifaire> GetGroupeTarifaire(const std::string& gt_tag);
// Whether some prices could be shown in this currency instead of their own.
bool CanConvertGroupeTarifaire(const std::string& country_devise);
// Packs stand in the order of what they give: applause, energy, heroes, skills.
int GetPackGainScore(const PackPaiement& pack);
// What the phone's own store sells of them.
List<std::string> GetIAPProductTag();
Ptr<PackPaiementV2> GetPackWithID(const std::string& packTag);
Ptr<PackPaiementV2> GetPackWithCondition(const std::function<bool(const Ptr<PackPaiementV2>&)>& condition);

// --- One payment, step by step: Zorarivoroz_PaiementManager_Payments.cpp ---

// The gateway gives it a number.
Task<> InitPaymentV2(Ptr<PaymentData> payment);
// The player is asked for the money; begun during the step before, it waits for it.
Task<> RequestPaymentV2(Ptr<PaymentData> payment);
// The same as the first windows do it: in one currency, with four fixed ways to pay.
Task<> InitPayment(Ptr<PaymentData> payment);
Task<> RequestPayment(Ptr<PaymentData> payment);
// He pays on a page of the gateway: gives its address, once the payment is on the disk; empty when he can't. The page
// ends by leading to `endOfPage`.
Task<std::string> RequestPaymentOnPage(Ptr<PaymentData> payment);
inline constexpr char endOfPage[] = "selvane://cinetpay-end";
// Whatever became of the page, the gateway is asked from now on. Without a page nobody was asked for money: it fails.
void LeavePage(const Ptr<PaymentData>& payment, bool opened);
// Asks once how it stands. `turnCheck`: also when another run of the game has asked for the money.
Task<> CheckPayment(Ptr<PaymentData> payment, bool turnCheck);

// --- How payments end: Zorarivoroz_PaiementManager_Pending.cpp ---

// Asks about it, with ever more patience when it is asked often, and tells how it stands. With `retry` the player is
// asked for the money again, first. While another question about it is under way it is Pending.
Task<TransactionStatus> HandlePendingPayment(Ptr<PaymentData> payment, bool retry);
// Closes a payment that has ended, and gives its packs if they are paid. True when they were given now.
bool HandleNotPendingPayment(const Ptr<PaymentData>& payment);
// The gateway has named its end.
bool HasEnded(const PaymentData& payment);
// It is this player's, and not closed yet.
bool IsOpen(const Ptr<PaymentData>& payment);
// The player says that he has paid: whatever the gateway said before, it is asked once more.
void Reopen(const Ptr<PaymentData>& payment);
// The player wants it no more, and isn't asked about it again. What is paid all the same comes to him.
void GiveUpPayment(const Ptr<PaymentData>& payment);
bool IsGivenUp(const PaymentData& payment);
// Orders whose payment had left the account's file when the game died.
void ForgetClosedOrders();
// Another game of the same player takes the place of this one: its open payments come along.
void BringAlong(const Ptr<QData_SaveZorariVoroz>& from, QData_SaveZorariVoroz& to);
// Tells the studio which packs were given without proof.
Task<> HandleHandedPacks();

// --- For these files ---

std::string shopServer();
std::string serverPaiementRoot();
// The account's part of the save, with all its lists: older ones may lack some. None without a game.
Ptr<QData_SaveZorariVoroz> account();
// How its numbers begin there: they must not be taken for those of the shop.
inline constexpr char ordersOfGateway[] = "gateway ";
// What Orders calls it, and its place there; a new one, where it has none yet.
std::string orderNumber(const PaymentData& payment);
Ptr<QPayment_TransactionData> orderOf(const PaymentData& payment);

}  // namespace Zorarivoroz_PaiementManager
