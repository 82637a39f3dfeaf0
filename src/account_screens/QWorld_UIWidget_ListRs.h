// The other networks through which an account can be reached. Apple's shows on Apple's phones alone.
#pragma once

#include "core/QWorld_Enum_Account.h"
#include "engine/ui/Parts.h"

class QWorld_UIWidget_ListRs final : public Component {
 public:
  DESCRIBED(QWorld_UIWidget_ListRs, Component)
  using Network = QWorld_Enum::qw_InscriptionType;

  Ref<Object> GooglePanel, GooglePanelIsConnect, facebookPanelIsConnect, applePanel, applePanelIsConnect;
  Ref<Button> GoogleBtnConnecte, GoogleBtnDeConnecte, facebookBtnConnecte, facebookBtnDeConnecte, AppleBtnConnecte,
      AppleBtnDeConnecte;

  void SetupRs(std::function<void(Network)> connect, std::function<void(Network)> disconnect = nullptr);
  // Shows which of them are linked.
  void UpdateButtonStates();
};
