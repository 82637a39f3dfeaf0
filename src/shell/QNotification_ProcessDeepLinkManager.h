// Reads the links that open the game. A link whose text behind the first "?" is the number 69 queues that event; what
// becomes of it is up to whoever takes it from the queue. Outlives scenes.
#pragma once

#include "engine/object/Component.h"

class QNotification_ProcessDeepLinkManager final : public Component {
 public:
  DESCRIBED(QNotification_ProcessDeepLinkManager, Component)

  inline static Ref<QNotification_ProcessDeepLinkManager> Instance;

  std::string deeplinkURL = "[none]";  // The last one.
  std::deque<int> ChargeEvent;

  void onDeepLinkActivated(const std::string& url);

  static void AutoCreation();

  void onCreated() override;
  void onDestroyed() override;

 private:
  int listener = 0;
};
