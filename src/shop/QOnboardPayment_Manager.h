// Offers of the older gateway: packs at a better price for as long as their time runs, which it does while one plays.
// When all are over, they rest for some days and begin anew. Without the gateway there are none, and nobody asks for
// them.
#pragma once

#include "core/records/PackPaiement.h"
#include "core/records/QOnboardPayment_PackInfos.h"
#include "engine/Event.h"
#include "engine/object/Component.h"
#include "engine/task/Task.h"

class QOnboardPayment_Manager final : public Component {
 public:
  DESCRIBED(QOnboardPayment_Manager, Component)
  using Packs = List<Ptr<PackPaiementV2>>;
  using Offer = Ptr<QOnboardPayment_PackInfos>;

  static void AutoCreation();

  inline static Packs AllPacksPromos, NewPacksPromos;  // What the studio offers; of these, what the player hasn't seen.
  inline static Event<> OnPromoPacksListChanged;

  // The offer of the first pack like that; none when it is over, or not for him.
  static Offer FindPackWithCondition(const std::function<bool(const Ptr<PackPaiementV2>&)>& condition);
  static Ptr<PackPaiementV2> GetPackPromoDatas(const std::string& id);
  static Offer GetPromo(const std::string& id);
  static bool PackIsValidToBuy(const std::string& id);
  // The player sees it: its time begins. False when it had begun before.
  static bool SeePackPromo(const Ptr<PackPaiementV2>& pack);
  static void StartPayment(const Ptr<PackPaiementV2>& pack);
  // Closes the offer of this pack, by its tag. False when it is no offer that the player has seen, or was bought
  // before.
  static bool BuyPackPromo(const std::string& id);

  void onStart() override;
  void onFrame() override;

 private:
  enum class ManagerPhase { Waiting, Loading, RunningPromotion, ServerCoolingDown };
  Task<> load(int asked);
  void beginAgain();
  Task<> SetVisiblePacks();
  void UpdatePacksTime(float step);
  void UpdateResetPromo();

  ManagerPhase state{};
  int turn = 0;       // Country or language have changed since: what was asked before is of no use.
  float rest = 0;     // seconds until the servers are asked again
  bool told = false;  // of new offers, since the player came to the map
};
