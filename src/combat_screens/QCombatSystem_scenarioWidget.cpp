#include "combat_screens/QCombatSystem_scenarioWidget.h"

#include "combat/QCombat_Manager_Setup.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Text.h"

FIELDS(QCombatSystem_scenarioWidget, textRegion, textStage, (textName, optional), land)

Task<> QCombatSystem_scenarioWidget::InitWidget(Ptr<Data_ScenarioCombat> stage) {
  if (!stage) co_return;
  auto region = co_await DiveZiz::GetRegionCombat(stage->regionId, true);
  if (region) setText(textRegion, QTrad_Manager::GetTexte(region->textData->KeyTradAttribut(0), 1));
  if (region && land) {
    land->destroyChildren();
    if (auto where = QCombat_Manager::LandOf(*stage, *region)) where.copy(*land);
  }
  setText(textName, stage->numeroEtape > 0 ? QTrad_Manager::GetTexte(stage->textData->KeyTradAttribut(0), 1) : "");
  if (stage->numeroEtape <= 0) co_return setText(textStage, "");
  using QData_Enum::TipeCombat;
  std::string number = std::to_string(stage->numeroEtape);
  if (stage->tipe == TipeCombat::Simple || stage->tipe == TipeCombat::Boss)
    setText(textStage, replaced(Data_GameVocab::GetTexte("UI_WinChoosePerso_4"), "#X", number));
  if (stage->tipe == TipeCombat::Hardcore)
    setText(textStage, replaced(Data_GameVocab::GetTexte("UI_WinChoosePerso_5"), "#X", number));
}
