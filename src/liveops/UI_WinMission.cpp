#include "liveops/UI_WinMission.h"

#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Numbers.h"
#include "engine/anim/Tween.h"
#include "engine/input/Clipboard.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "liveops/QLootingSystem_VedovHud.h"
#include "liveops/Zorarivoroz_AnnonceManager.h"
#include "platform/ShareSheet.h"
#include "services/QAnalytic_Manager.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shell/GlobalExecutionManager.h"
#include "shell/ImageDownloadManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "shop/GameManager_Packs.h"
#include "shop/Orders.h"

FIELDS(UI_WinMission, Counter, Title, GainTxt, CloseBtn, ClosePanel, PreviousBtn, NextBtn, ShareBtn, ShareTipOpenBtn,
       ShareTipCloseBtn, ShareTipOKBtn, View, NewBadge, LoadingPanel, SuccessView, GainView, ShareTipWin, Cover,
       GainImg, ShareTipImageView, ShareTipImage_fr, ShareTipImage_en, GainAPColor, GainEnergyColor, GainDefaultColor,
       ShareTipOpenBtn_Animator, ShareTipOpenBtn_Trigger)

namespace Feed = Zorarivoroz_AnnonceManager;
using Mission = Ptr<QData_Mission>;
using QData_Enum::RewardSource;

namespace {

constexpr char coversFolder[] = "announ_covers";
constexpr auto shared = RewardSource::PartageRSTavrin;

// Without what the older shop's pack brings.
Orders::Rewards rewardsOfMission(const QData_AnnonceReward& gift) {
  using QData_Enum::CurrencyTypes;
  using QLootingSystem_RewardManager::MakeCurrencyReward;
  Orders::Rewards all;
  auto published = GameManager::PackOf(gift.pack) ? nullptr : RemoteConfigSystem_Manager::GetMetaDataPack(gift.pack);
  if (published) all.addAll(Orders::rewardsOf(*published, shared));
  if (gift.ap > 0) all.add(MakeCurrencyReward(shared, CurrencyTypes::AP, gift.ap));
  if (gift.energy > 0) all.add(MakeCurrencyReward(shared, CurrencyTypes::Energie, gift.energy));
  return all;
}

// Whether it has brought something. Goes on without the window.
Task<bool> shareMission(Mission mission, std::string picture) {
  auto sharing = ShareSheet::share("Selvane ZVX: Mission", mission->description, picture);
  bool went = co_await sharing;
  DiveZiz::Log("[Annonce] mission {0} was shared: {1}", mission->id, went);
  if (!went || mission->reward->taken) co_return false;
  auto pack = GameManager::PackOf(mission->reward->pack);
  auto rewards = rewardsOfMission(*mission->reward);
  if (!pack && rewards.empty()) co_return false;
  std::string number = "mission-" + std::to_string(mission->id);
  constexpr bool later = true;  // The window shows all together when it closes.
  if (pack && !Orders::isGiven(number)) GameManager::HandlePack(pack, shared, later);
  Task<bool> giving = Orders::give(number, rewards);
  if (!co_await giving) co_return false;
  mission->reward->taken = true;
  GameManager::SavePartie();
  co_return true;
}

}  // namespace

// --- Life ---

void UI_WinMission::onCreated() {
  for (auto& button : {CloseBtn, ClosePanel}) onClick(button, [] { QCore_UIManager::CloseWindow<UI_WinMission>(); });
  onClick(PreviousBtn, [this] { SwitchMission(-1); });
  onClick(NextBtn, [this] { SwitchMission(1); });
  onClick(ShareBtn, [this] { GameManager::data->shareTipSeen ? OnShareClicked() : OpenShareTipWin(true); });
  onClick(ShareTipOpenBtn, [this] { OpenShareTipWin(false); });
  onClick(ShareTipCloseBtn, [this] { show(ShareTipWin, false); });
  onClick(ShareTipOKBtn, [this] {
    show(ShareTipWin, false);
    if (tipLeadsOn) OnShareClicked();
  });
}

bool UI_WinMission::OpenWindow(const Args& parameters) {
  missions = Feed::GetAll<QData_Mission>(QData_Annonce::Status::None);
  if (missions.empty()) return false;
  currentIdx = std::clamp(Extensions::CastParameterAs(parameters, 0, 0), 0, missions.size() - 1);
  fromOpenSequence = Extensions::CastParameterAs(parameters, 1, false);
  callForTip(!GameManager::data->shareTipSeen);
  UpdateView();
  return true;
}

bool UI_WinMission::CloseWindow(const Args&) {
  if (auto& pictures = ImageDownloadManager::Instance) pictures->InSubFolder(coversFolder).StopOngoingProcesses(false);
  Feed::CleanUp<QData_Mission>();
  if (showRewardsOnClose && !fromOpenSequence)
    QLootingSystem_RewardManager::ShowRewards(
        [](auto& one) { return toInt(one->k) == +RewardSource::PartageRSTavrin; });
  return true;
}

// The tip lies over it, and goes first.
bool UI_WinMission::AllowSystemNavigationBack() const {
  if (!ShareTipWin || !ShareTipWin->active()) return true;
  show(ShareTipWin, false);
  return false;
}

// --- One mission ---

void UI_WinMission::SwitchMission(int step) {
  if (!missions.has(currentIdx + step)) return;
  currentIdx += step;
  cancelTweens(*View);
  scaleTo(*View, {0, 0}, 0.2f).then([this] {
    UpdateView();
    scaleTo(*View, {1, 1}, 0.2f);
  });
}

void UI_WinMission::UpdateView() {
  auto mission = missions[currentIdx];
  setText(Counter, std::to_string(currentIdx + 1) + "/" + std::to_string(missions.size()));
  PreviousBtn->interactable = currentIdx > 0;
  NextBtn->interactable = currentIdx < missions.size() - 1;
  setText(Title, mission->title);
  setText(ShareBtn, mission->discover->text.empty() ? vocab("button_36") : mission->discover->text);
  bool isNew = mission->status == QData_Annonce::Status::Received;
  show(NewBadge, isNew);
  show(SuccessView, mission->reward->taken);
  showGift(*mission->reward);
  showCover(mission->image_url);
  if (!isNew) return;
  Feed::UpdateStatus<QData_Mission>(mission->id, QData_Annonce::Status::Read);
  auto& later = GlobalExecutionManager::Instance;
  if (mission->next_rdv_date <= 0 || !later) return;
  // The day it speaks of has come: another one takes its place.
  later->ExecuteAction(
      "fetch_annonces",
      [mission] {
        Feed::TryUnregistarNotification<QData_Mission>(*mission);
        mission->SetDestructible();
        Feed::FetchUpdates<QData_Mission>();
        DiveZiz::Log("[Annonce] auto-execution: fetch update...");
      },
      mission->next_rdv_date);
}

void UI_WinMission::showGift(const QData_AnnonceReward& gift) {
  show(GainView, !gift.IsEmpty() && !gift.taken);
  auto tell = [this](const std::string& text, Color color, const char* picture) {
    setText(GainTxt, text);
    GainTxt->color = color;
    setPicture(GainImg, Picture(picture));
  };
  tell(vocab("UI_WinMission_surprise"), GainDefaultColor, "icons/gift");
  if (gift.is_surprise) return;
  if (gift.ap > 0) tell("+" + std::to_string(gift.ap) + " AP", GainAPColor, "icons/ap");
  if (gift.energy > 0)
    tell("+" + std::to_string(gift.energy) + " " + vocab(gift.energy == 1 ? "UI_Reward_Bolt" : "UI_WinAnnonce_4"),
         GainEnergyColor, "icons/bolt");
}

void UI_WinMission::showCover(const std::string& address) {
  auto& pictures = ImageDownloadManager::Instance;
  if (!pictures) return;
  show(LoadingPanel, true);
  show(Cover, false);
  pictures->InSubFolder(coversFolder).StopOngoingProcesses(false);
  pictures->InSubFolder(coversFolder)
      .FetchImage(address, [self = Ref<UI_WinMission>(this)](bool ok, auto& file, auto& picture) {
        if (!self) return;
        if (ok) self->cover = file, setPicture(self->Cover, picture);
        show(self->LoadingPanel, false);
        show(self->Cover, true);
      });
}

void UI_WinMission::SetBusy(bool busy) {
  for (auto& button : {PreviousBtn, NextBtn, ShareBtn, CloseBtn, ClosePanel}) button->interactable = !busy;
  show(LoadingPanel, busy);
}

// --- Sharing ---

void UI_WinMission::OpenShareTipWin(bool toShare) {
  tipLeadsOn = toShare;
  GameManager::data->shareTipSeen = true;
  GameManager::SavePartie();
  bool french = GameManager::data->langue() == +QData_Enum::Langue::Francais;
  setPicture(ShareTipImageView, french ? ShareTipImage_fr : ShareTipImage_en);
  show(ShareTipWin, true);
  callForTip(false);
}

void UI_WinMission::callForTip(bool on) {
  if (ShareTipOpenBtn_Animator) ShareTipOpenBtn_Animator->set(ShareTipOpenBtn_Trigger, on);
}

// If he is on the screen.
void UI_WinMission::toMascot() {
  if (auto mascot = QCore_UIManager::GetOnScreenHud<QLootingSystem_VedovHud>())
    mascot->PlayVedovAnimation(Ref<Object>(&GainImg->object()), GainImg->picture);
}

void UI_WinMission::OnShareClicked() {
  auto mission = missions[currentIdx];
  SetBusy(true);
  Feed::UpdateStatus<QData_Mission>(mission->id, QData_Annonce::Status::Discovered);
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::QW_Click_Share_Mission, true);
  Clipboard::write(mission->description);
  QCore_UIManager::OpenModal<QNotification_ModalWin>({QData_Enum::TypeNotif::Info_TipShare});
  // The tip is read first.
  bool begun = GlobalExecutionManager::Instance->ExecuteCoroutine(
      "do_mission",
      [mission, picture = cover, self = Ref<UI_WinMission>(this)]() -> Task<> {
        return [](Mission mission, std::string picture, Ref<UI_WinMission> window) -> Task<> {
          Task<bool> sharing = shareMission(mission, picture);
          bool given = co_await sharing;
          if (!window) co_return;
          window->showRewardsOnClose |= given;
          if (given) window->toMascot();
          window->SetBusy(false);
          window->UpdateView();
        }(mission, picture, self);
      },
      3);
  if (!begun) SetBusy(false);  // Who left and came back is still sharing.
}
