// Keeps the player's profile. Outlives scenes.
#pragma once

#include "engine/object/Component.h"
#include "save/PlayerRunSave_Data.h"

class PlayerRun_Manager final : public Component {
 public:
  DESCRIBED(PlayerRun_Manager, Component)

  inline static Ref<PlayerRun_Manager> instance;

  Ptr<PlayerRunSave_Data> dataPlayerRun = make<PlayerRunSave_Data>();
  Ptr<PlayerRun3rdPartyInfos_Data> data3rdParty = make<PlayerRun3rdPartyInfos_Data>();

  Ptr<PlayerRun_SelvaneZVX_Data> dataPlayerJeu() const {
    return dataPlayerRun ? dataPlayerRun->dataProfilJeu : nullptr;
  }
  void dataPlayerJeu(Ptr<PlayerRun_SelvaneZVX_Data> data) const {
    if (dataPlayerRun) dataPlayerRun->dataProfilJeu = data;
  }

  static void Initialisation();
  // Writes the profile; every save does.
  static void SauvegardeLocaleTambour();

  void onCreated() override;
};
