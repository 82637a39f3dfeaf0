#include "liveops/Qworld_WinKdo_UI.h"

#include "account/QworldServer_Manager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Spoken.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/anim/Animator.h"
#include "engine/anim/Tween.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "save/PlayerRunSave_Data.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shop/Orders.h"

FIELDS(Qworld_WinKdo_UI, panelSynchro, panelReward, KdoAP, KdoEnergy, textAP, textEnergy, nameEnergy, textSubTitle,
       buttonRecuperer, buttonClose)

using QData_Enum::CurrencyTypes;
using QData_Enum::KDOStatu;

namespace {

// They are asked for before the copy in the cloud: what comes after brings none.
bool studioIsAsked() {
  using Phase = QWorld_Enum::FlorPhase;
  auto& client = QworldServer_Manager::instance;
  return client && client->florPhase > Phase::f2_Paused && client->florPhase < Phase::f15_CloudSave_Start;
}

Orders::Rewards contentOf(const Qworld_Kdo_Data& gift) {
  Orders::Rewards all;
  for (int place = 0; place < gift.allTagPack.size() && place < gift.allPackQte.size(); ++place) {
    auto pack = RemoteConfigSystem_Manager::GetMetaDataPack(gift.allTagPack[place]);
    if (!pack) return {};  // Published since this start: the whole gift waits for the next one.
    all.addAll(Orders::rewardsOf(*pack, QData_Enum::RewardSource::AnnoncesTavrin, gift.allPackQte[place]));
  }
  return all;
}

void changeStatus(Qworld_Kdo_Data& gift, KDOStatu status) {
  gift.metadata->kdoStatu = status;
  gift.datelastMAJlocale = theClock().utc().ticks;
}

// The game's save notes each gift beside what it holds; only then the profile lets go of it. Whatever happens between
// the two files, the next try finds the note and gives nothing twice. Goes on without its window.
Task<> takeGifts(List<Ptr<Qworld_Kdo_Data>> gifts, Ref<Qworld_WinKdo_UI> window) {
  for (auto& gift : gifts) {
    auto content = contentOf(*gift);
    if (content.empty()) continue;
    Task<bool> giving = Orders::give(gift->metadata->uidKdo, content);
    bool safe = co_await giving;
    auto profile = GameManager::dataProfilPlayer();
    if (!safe || !profile || !profile->KdoARecuperer.remove(gift)) continue;
    changeStatus(*gift, KDOStatu::recupere);
    profile->kdoDejaRecupere.add(gift->metadata);
  }
  GameManager::SavePartie();
  std::function<bool()> closed = [window] { return !window; };  // It still shows them.
  co_await until(closed);
  QLootingSystem_RewardManager::ShowRewards();
}

}  // namespace

bool Qworld_WinKdo_UI::OpenWindow(const Args&) {
  onClick(buttonClose, [] { QCore_UIManager::CloseWindow<Qworld_WinKdo_UI>(); });
  setText(buttonRecuperer, vocab("WinKdo_BtnRecuperer"));
  onClick(buttonRecuperer, [this] {
    if (std::exchange(taken, true)) return;
    takeGifts(gifts, this);
    for (auto& part : {KdoAP, KdoEnergy})
      if (auto* animator = part ? part->get<Animator>() : nullptr) animator->trigger("open");
    after(*this, 1, [] { QCore_UIManager::CloseWindow<Qworld_WinKdo_UI>(); }).realTime();
  });
  waited = 0;
  wait(studioIsAsked());
  return true;
}

void Qworld_WinKdo_UI::onFrame() {
  constexpr float patience = 10;  // One question may take a minute.
  if (waits && (!studioIsAsked() || (waited += theClock().realDelta()) > patience)) wait(false);
}

void Qworld_WinKdo_UI::wait(bool on) {
  waits = on;
  show(panelSynchro, on);
  show(textSubTitle, !on);
  show(panelReward, false);
  show(buttonRecuperer, false);
  if (!on) gather();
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
  setText(textAP, GameManager::SpokenNumber(ap));
  setText(textEnergy, GameManager::SpokenNumber(bolts));
  setText(nameEnergy, vocab(bolts == 1 ? "UI_Reward_Bolt" : "UI_WinEnergie_0"));
  setText(textSubTitle, vocab(ap > 0 || bolts > 0 ? "WinKdo_SubTitle" : "WinKdo_None"));
}
