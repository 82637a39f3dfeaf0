#include "liveops/QComp_AnnonceButton.h"

#include "core/GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/anim/Animator.h"
#include "engine/object/World.h"
#include "liveops/UI_WinMission.h"
#include "liveops/Zorarivoroz_AnnonceManager.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QComp_AnnonceButton, targetType, CountBadge, CountBadgeText, txt_name, Trigger)

Ref<Button> QComp_AnnonceButton::find(TargetType type) {
  for (auto* button : theWorld().findAll<QComp_AnnonceButton>(false))
    if (button->targetType == static_cast<int>(type)) return button->Trigger;
  return nullptr;
}

void QComp_AnnonceButton::onStart() {
  onClick(Trigger, [this] {
    if (!QStoryboarding_RoleRealisateur::Allows(Trigger)) return;
    bool missions = targetType == static_cast<int>(TargetType::Mission);
    if (missions && Zorarivoroz_AnnonceManager::GetCount<QData_Mission>(QData_Annonce::Status::None) > 0)
      QCore_UIManager::OpenWindow<UI_WinMission>(
          {std::max(Zorarivoroz_AnnonceManager::GetForced<QData_Mission>(), 0), false});
  });
}

void QComp_AnnonceButton::onFrame() {
  bool missions = targetType == static_cast<int>(TargetType::Mission);
  std::string news = vocab("UI_hudNotification_17_titre");
  setText(txt_name, missions ? vocab("UI_WinMission_0") : news.substr(news.rfind(' ') + 1));
  if (!GameManager::data) return;
  using namespace Zorarivoroz_AnnonceManager;
  constexpr auto unseen = QData_Annonce::Status::Received;
  int count = missions ? GetCount<QData_Mission>(unseen) : GetCount<QData_Annonce>(unseen);
  show(CountBadge, count > 0);
  setText(CountBadgeText, std::to_string(count));
}

void QComp_AnnonceButton::help(bool on) {
  bool done = false;
  object().eachInChildren<Animator>([&](Animator& part) {
    if (!done && part.object().name == "Finger_Hint") part.object().active(on), done = true;
  });
}
