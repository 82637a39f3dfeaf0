// A hero is back from an exploration, and shows what he found. Argument: his travel bag.
#pragma once

#include "core/records/Int4.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIModal.h"

struct QExploration_SacVoyageData;

class QExploration_WinPopUpMissionReussi final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(QExploration_WinPopUpMissionReussi, Component)

  Ref<Label> txt_title, txt_message, findName, findDetails;
  Ref<Image> img_heroExplo, bonusdecouver, findIcon;
  Ref<Object> find;  // Hidden when the hero comes with empty hands.
  Ref<Object> burst;
  Ref<Button> btn_Close, ok_button;
  Picture img_stageBonus;

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args& parameters) override;
  bool RefreshModal(const Args&) override { return false; }

 private:
  void SetupNouveauStage(Int4 key);
  void SetupGlyphe(int id);
  void SetCustomContent(const std::string& name, const std::string& details, const Picture& icon);

  Ptr<QExploration_SacVoyageData> sacDeVoyage;
};
