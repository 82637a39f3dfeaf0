#include "services/QAdsSystem_RewardedDreams_UIWin.h"

#include "core/GameManager_Spoken.h"
#include "core/QTrad_Manager.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "engine/object/World.h"
#include "platform/Tilt.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "services/SpecialOffer.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_Comp_LoadingWheel.h"

FIELDS(QAdsSystem_RewardedDreams_UIWin, gen_txtTitle, gen_txtTimer, gen_txtReward, intro_txtLabelDreams,
       intro_txtNbrPub, btn_Action, btn_Close, jar, heap, cloud, clouds, bgImages, deviationX, deviationY, moveSpeed)

using QAdsSystem_Manager::GetFromDataBigRewardEventDurationLeft, QAdsSystem_Manager::GetDataContent;
using QAdsSystem_Manager::IsBigRewardEventActive, QAdsSystem_Manager::isDreaming;

// Seconds tick in the last minute only.
std::string offerTimeLeft() {
  int left = static_cast<int>(std::max<std::int64_t>(0, GetFromDataBigRewardEventDurationLeft()) / 10000000);
  return GameManager::SpokenTime(left < 60 ? left : left - left % 60);
}

bool QAdsSystem_RewardedDreams_UIWin::OpenWindow(const Args&) {
  auto pack = QAdsSystem_Manager::bigRewardPack();
  if (!pack || !IsBigRewardEventActive()) return false;
  bool bolts = pack->code == 1;
  show(jar, bolts);
  show(heap, !bolts);
  setText(gen_txtTitle, vocab("UI_RewardedDreams_2"));
  setText(gen_txtReward, GameManager::SpokenNumber(toInt(pack->x)) + " " + vocab(pack->Libelle));
  onClick(btn_Close, [] { QCore_UIManager::CloseWindow<QAdsSystem_RewardedDreams_UIWin>(); });
  onClick(btn_Action, [this] {
    OnClickAction();
    QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Game_RewardeADS_Click, true);
  });
  Refresh();
  return true;
}

bool QAdsSystem_RewardedDreams_UIWin::CloseWindow(const Args&) {
  QAdsSystem_Manager::CancelAdsLoading();
  return true;
}

void QAdsSystem_RewardedDreams_UIWin::onFrame() {
  if (IsBigRewardEventActive())
    Refresh();
  else
    QCore_UIManager::CloseWindow<QAdsSystem_RewardedDreams_UIWin>();
}

void QAdsSystem_RewardedDreams_UIWin::Refresh() {
  int all = GetDataContent()->maxBigRewardEventCount_(), seen = QAdsSystem_Manager::GetFromDataBigRewardEventCount();
  setText(gen_txtTimer, replaced(vocab("UI_specialOffer_left"), "#X", offerTimeLeft()));
  setText(intro_txtLabelDreams, vocab(isDreaming() ? "UI_RewardedDreams_1" : "UI_RewardedDreams_0"));
  setText(intro_txtNbrPub, replaced(vocab("UI_specialOffer_intro_7"), "#X", std::to_string(all - seen)));
  setText(btn_Action, vocab(isDreaming() ? "UI_RewardedDreams_stop" : "UI_RewardedDreams_3"));
  showClouds(seen, all);
}

// Seen ones are awake, the next one waits for a tap. On its cloud a wheel turns until its advert comes.
void QAdsSystem_RewardedDreams_UIWin::showClouds(int seen, int all) {
  while (static_cast<int>(clouds->children().size()) < all) cloud.copy(*clouds);
  float size = std::min(1.f, 3.f / static_cast<float>(all));
  for (int place = 0; place < static_cast<int>(clouds->children().size()); ++place) {
    auto& one = *clouds->children()[place];
    setPicture(Ref<Image>(one.inChildren<Image>()), Picture(place < seen    ? "dreams/seen"
                                                            : place == seen ? "dreams/now"
                                                                            : "dreams/asleep"));
    if (auto* loadingWheel = one.inChildren<UI_Comp_LoadingWheel>())
      loadingWheel->object().active(place == seen && isDreaming());
    one.size(Vec2{216, 180} * size);
  }
}

void QAdsSystem_RewardedDreams_UIWin::OnClickAction() {
  if (isDreaming()) return QAdsSystem_Manager::CancelAdsLoading();
  QAdsSystem_Manager::LoadSondageOrMultiPleAds(nullptr, nullptr);  // The manager tells when there is none.
}

void QAdsSystem_RewardedDreams_UIWin::SetDefaultPositionNow() {
  defaultBackPosition.clear();
  for (auto& layer : bgImages) defaultBackPosition.push_back(layer->at());
}

void QAdsSystem_RewardedDreams_UIWin::onPhysicsStep() {
  Vec2 step = Tilt::acceleration * (-moveSpeed * World::stepLength);
  for (std::size_t i = 0; i < defaultBackPosition.size(); ++i) {
    Vec3 place = bgImages[i]->at(), rest = defaultBackPosition[i];
    place.x = std::clamp(place.x + step.x, rest.x - deviationX, rest.x + deviationX);
    place.y = std::clamp(place.y + step.y, rest.y - deviationY, rest.y + deviationY);
    bgImages[i]->at(place);
  }
}
