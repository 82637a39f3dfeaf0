// The other networks through which an account can be reached. Facebook and Apple have their part in the code; a
// template shows those that can be used.
#pragma once

#include "core/QWorld_Enum_Account.h"
#include "engine/ui/Parts.h"

class QWorld_UIWidget_ListRs final : public Component {
 public:
  DESCRIBED(QWorld_UIWidget_ListRs, Component)
  using Network = QWorld_Enum::qw_InscriptionType;

  Ref<Object> GooglePanel, GooglePanelIsConnect, applePanel;
  Ref<Button> GoogleBtnConnecte, GoogleBtnDeConnecte, facebookBtnConnecte, facebookBtnDeConnecte, AppleBtnConnecte,
      AppleBtnDeConnecte;

  void SetupRs(std::function<void(Network)> connect, std::function<void(Network)> disconnect = nullptr);
  // Shows whether Google is linked.
  void UpdateButtonStates();
};
