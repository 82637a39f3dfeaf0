// Whatever is paid or sent comes to the player exactly once. One list in the game's save holds every order, beside the
// rewards: so goods and the note that they were given reach the disk in the same file, and no kill parts them.
//
//   if (Orders::isGiven(gift->uid)) return;
//   auto rewards = Orders::rewardsOf(*metadata, RewardSource::..., quantity);
//   auto giving = Orders::give(gift->uid, rewards);
//   bool safe = co_await giving;                     // only now tell the sender that it has arrived
//   QLootingSystem_RewardManager::ShowRewards();
//
// A payment enters before money can move, and leaves in one of two ways: it was given, or it surely isn't paid. Nothing
// else takes it out: no cancel, no new purchase, no other shop.
#pragma once

#include "core/QData_Enum_Services.h"
#include "core/records/QVectorN.h"
#include "engine/task/Task.h"
#include "shop/QPayment_TransactionData.h"

struct QData_SavedPayment;
struct QWPayMetaDataPack;

namespace Orders {

using Order = QPayment_TransactionData;
using Rewards = List<Ptr<QVectorN>>;

// --- Given: payments of every kind, and the studio's gifts, by the number that the sender gave them ---

bool isGiven(const std::string& number);
bool isGiven(const std::string& number, const QData_SavedPayment& inGame);
// Puts the rewards aside for the player, and notes the number in the same moment. What was given before isn't given
// again. Ends when the game is on the disk; false when it can't be written, or nobody plays.
Task<bool> give(std::string number, Rewards rewards, std::string packTag = "");
// What a pack gives, so many times.
Rewards rewardsOf(const QWPayMetaDataPack& pack, QData_Enum::RewardSource source, int quantity = 1);

// --- Being paid ---

// Oldest first; empty without a game.
List<Ptr<Order>> open();
Ptr<Order> openOne(const std::string& number);
// Ends when the order is on the disk: only then may anybody be asked for money. False when it can't be written.
Task<bool> begin(Ptr<Order> order);
// It is paid, under this number: its goods are put aside as `give` does, and it is open no more.
Task<bool> deliver(Ptr<Order> order, std::string number);
// The phone's store knows that the goods of this number are safe: it won't send them again.
void heard(const std::string& number);
// It surely isn't paid, and never will be.
void drop(const Ptr<Order>& order);

// --- Another game takes the place of this one ---

// The player goes on with one of two games of his: what he is still paying for in the other one comes along, and the
// goods that were paid for there and never came here.
void bringAlong(const QData_SavedPayment& from, QData_SavedPayment& to);
// What the store may still bring is this account's, whoever plays on this phone after the next log-out.
void waitFor(const std::string& account, const Ptr<Order>& order);
// At the log-out: the same for all that is open.
void waitFor(const std::string& account);
// Whose payment for this product was open when he logged out; empty when nobody waits for it.
std::string awaitedBy(const std::string& product);
void waitNoMore(const std::string& product);
// For the phone's next player: what the store has yet to hear about, so that it gives nothing twice.
void leaveBehind(const QData_SavedPayment& from, QData_SavedPayment& to);

}  // namespace Orders
