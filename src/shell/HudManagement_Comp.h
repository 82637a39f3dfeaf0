// What a scene lends to features that don't know it: the version, a panel that holds the player while something must
// finish, a sign for online saves, and the account's windows that it may have.
#pragma once

#include "engine/draw/Label.h"

class HudManagement_Comp final : public Component {
 public:
  DESCRIBED(HudManagement_Comp, Component)

  inline static Ref<HudManagement_Comp> zoneComp;  // Of the present scene.
  inline static bool loadPanelIsActivate;

  Ref<Label> versionGames, loadTxt;
  Ref<Object> loadPanel, loadOnlineObject;
  Ref<Component> Win_QW_Presentation, Win_QW_Cronnexion, Win_QW_CreateCompte, Win_QW_Recompenses, win_Qw_Profil,
      win_Qw_Report, win_Qw_MotDePasseOublier;

  // Nothing in a scene that has no such part.
  static void LoadPanelActivation(bool state, const std::string& text);
  static void LoadOnlineSaveActivation(bool state);

  void onCreated() override { zoneComp = this; }
  void onStart() override;

 private:
  void InitQWorldWin();
};
