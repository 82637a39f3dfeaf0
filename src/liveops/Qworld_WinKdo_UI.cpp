#include "liveops/Qworld_WinKdo_UI.h"

#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "heroes/HeroFrame.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "save/PlayerRunSave_Data.h"
#include "save/QMgr_SaveManager.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shop/QPayment_TransactionData.h"

FIELDS(Qworld_WinKdo_UI, panelReward, KdoAP, KdoEnergy, textAP, textEnergy, textSubTitle, buttonRecuperer, buttonClose)

using QData_Enum::CurrencyTypes;
using QData_Enum::KDOStatu;

namespace {

using GiftContent = List<Ptr<QVectorN>>;

GiftContent contentOf(const Qworld_Kdo_Data& gift) {
  using namespace QLootingSystem_RewardManager;
  GiftContent all;
  for (int place = 0; place < gift.allTagPack.size() && place < gift.allPackQte.size(); ++place)
    if (auto pack = RemoteConfigSystem_Manager::GetMetaDataPack(gift.allTagPack[place]))
      for (auto& one : pack->rewards)
        all.add(MakeCurrencyReward(RewardSource::AnnoncesTavrin, CurrencyTypes(one->code), toInt(one->x) * gift.allPackQte[place]));
  return all;
}

// Puts the content aside for the player, and its number among the orders that were given, in the same save: what was
// given before isn't given again. Ends when the game is on the disk.
Task<bool> giveOnce(std::string number, GiftContent content) {
  auto& game = GameManager::data;
  if (!game || !game->GameSavedEvo || !game->GameSavedEvo->payments || number.empty()) co_return false;
  auto& given = game->GameSavedEvo->payments->payments_done;
  if (given == nullptr) given = {};
  if (!given.find([&](auto& one) { return one && one->TransactionUID == number; })) {
    for (auto& reward : content) QLootingSystem_RewardManager::AddReward(reward);
    auto order = make<QPayment_TransactionData>();
    order->TransactionUID = number;
    order->CreationTimestamp = theClock().unixSeconds();
    order->PaymentSource = +QData_Enum::RewardSource::AnnoncesTavrin;
    given.add(order);
  }
  auto saving = QMgr_SaveManager::SaveGame();
  co_return co_await saving;
}

void changeStatus(Qworld_Kdo_Data& gift, KDOStatu status) {
  gift.metadata->kdoStatu = status;
  gift.datelastMAJlocale = theClock().utc().ticks;
}

// The game's save notes each gift beside what it holds; only then the profile lets go of it. Whatever happens between
// the two files, the next try finds the note and gives nothing twice. Goes on without its window.
Task<> takeGifts(List<Ptr<Qworld_Kdo_Data>> gifts) {
  for (auto& gift : gifts) {
    auto content = contentOf(*gift);
    if (content.empty()) continue;
    Task<bool> giving = giveOnce(gift->metadata->uidKdo, content);
    bool safe = co_await giving;
    auto profile = GameManager::dataProfilPlayer();
    if (!safe || !profile || !profile->KdoARecuperer.remove(gift)) continue;
    changeStatus(*gift, KDOStatu::recupere);
    profile->kdoDejaRecupere.add(gift->metadata);
  }
  GameManager::SavePartie();
  QLootingSystem_RewardManager::ShowRewards();
}

}  // namespace

bool Qworld_WinKdo_UI::OpenWindow(const Args&) {
  onClick(buttonClose, [] { QCore_UIManager::CloseWindow<Qworld_WinKdo_UI>(); });
  setText(buttonRecuperer, vocab("WinKdo_BtnRecuperer"));
  onClick(buttonRecuperer, [this] {
    if (std::exchange(taken, true)) return;
    takeGifts(gifts);
    QCore_UIManager::CloseWindow<Qworld_WinKdo_UI>();
  });
  gather();
  return true;
}

void Qworld_WinKdo_UI::gather() {
  gifts = {};
  std::map<CurrencyTypes, int> amounts;
  if (auto profile = GameManager::dataProfilPlayer())
    for (auto& gift : profile->KdoARecuperer) {
      if (!gift || !gift->metadata) continue;
      gifts.add(gift);
      if (gift->metadata->kdoStatu < KDOStatu::lu) changeStatus(*gift, KDOStatu::lu);
      for (auto& reward : contentOf(*gift)) amounts[CurrencyTypes(toInt(reward->x))] += toInt(reward->t);
    }
  int ap = amounts[CurrencyTypes::AP], bolts = amounts[CurrencyTypes::Energie];
  show(panelReward, ap > 0 || bolts > 0);
  show(KdoAP, ap > 0);
  show(KdoEnergy, bolts > 0);
  show(buttonRecuperer, ap > 0 || bolts > 0);
  setText(textAP, HeroFrame::number(ap));
  setText(textEnergy, HeroFrame::number(bolts));
  setText(textSubTitle, vocab(ap > 0 || bolts > 0 ? "WinKdo_SubTitle" : "WinKdo_None"));
}
