// A developers' button that opens the avatars alone, without the profile's window. The bench `account` has one.
#pragma once

#include "account_screens/QAvatar_selectionMenu_Win.h"
#include "engine/Event.h"

class QAvatar_testBTN_Win final : public Component {
 public:
  DESCRIBED(QAvatar_testBTN_Win, Component)

  Ref<Button> btntest;
  Ref<Object> avatar;                   // holds the panel
  Ref<QAvatar_selectionMenu_Win> comp;  // found there
  int worn = 10;
  Event<int> chosen;

  void onStart() override;
};
