#include "worldmap/QExploration_WinPopUpMissionReussi.h"

#include "combat_screens/older/UI_WinChoosePerso.h"
#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Text.h"
#include "heroes/HeroFrame.h"
#include "shell/QCore_UIManager.h"
#include "worldmap/QExploration_Data.h"
#include "worldmap/UI_WinContinent.h"

FIELDS(QExploration_WinPopUpMissionReussi, txt_title, txt_message, findName, findDetails, img_heroExplo, bonusdecouver,
       findIcon, find, burst, btn_Close, ok_button, img_stageBonus)

using GameManager::data;

bool QExploration_WinPopUpMissionReussi::OpenModal(const Args& parameters) {
  sacDeVoyage = arg<Ptr<QExploration_SacVoyageData>>(parameters, 0);
  if (!sacDeVoyage || !data) return false;
  UI_WinChoosePerso::OnRefreshGOEnExplo();  // Who is home again can be chosen.
  data->GameSavedEvo->gameEvo->bagagesVoyage.removeIf([&](auto& bag) { return bag && *bag == *sacDeVoyage; });

  auto hero = Extensions::Find(data->heroesData, [&](auto& one) { return one.id == sacDeVoyage->IdHero; });
  std::string name = hero ? HeroFrame::name(*hero) : "";
  auto text = [&](const char* key) { return replaced(Data_GameVocab::GetTexte(key), "#X", name); };
  setText(txt_title, text("UI_WinNotifExplorationFin_0"));
  setText(ok_button, text("UI_WinNotifExplorationFin_thanks"));
  auto record = DiveZiz::GetHeros(sacDeVoyage->IdHero, true).result();
  if (hero && record) setPicture(img_heroExplo, HeroFrame::walking(*hero, record->img_finExploration));

  bool stageFound = !sacDeVoyage->etapesTrouvees.empty(), glyphFound = !sacDeVoyage->glyphesTrouvees.empty();
  setText(txt_message,
          text(stageFound || glyphFound ? "UI_WinNotifExplorationFin_1" : "UI_WinNotifExplorationFin_empty"));
  show(find, stageFound || glyphFound);
  show(burst, stageFound || glyphFound);
  if (stageFound)
    SetupNouveauStage(sacDeVoyage->etapesTrouvees[0]);
  else if (glyphFound)
    SetupGlyphe(sacDeVoyage->glyphesTrouvees[0]);
  DiveZiz::Log("stage bonus ?:{0} Glyphe?: {1}", stageFound, glyphFound);
  for (auto& button : {btn_Close, ok_button}) onClick(button, [this] { QCore_UIManager::CloseModal(this); });
  return true;
}

void QExploration_WinPopUpMissionReussi::SetupNouveauStage(Int4 key) {
  auto stage = DiveZiz::GetScenarioCombat(key.y, key.x, true).result();
  SetCustomContent(replaced(Data_GameVocab::GetTexte("UI_WinNotifExplorationFin_3"), "#X",
                            stage ? QTrad_Manager::GetTexte(stage->textData->KeyTradAttribut(0), 1) : ""),
                   Data_GameVocab::GetTexte("UI_WinNotifExplorationFin_stage"), img_stageBonus);
}

void QExploration_WinPopUpMissionReussi::SetupGlyphe(int id) {
  auto glyph = DiveZiz::GetGlyphe(id, true).result();
  if (!glyph) return;
  bool waits = glyph->requiredStarNber > data->etoiles;  // What it does, he learns when he may eat it.
  std::string stars =
      replaced(Data_GameVocab::GetTexte("Heroes_locked"), "#X", std::to_string(glyph->requiredStarNber));
  SetCustomContent(replaced(Data_GameVocab::GetTexte("UI_WinNotifExplorationFin_2"), "#X",
                            QTrad_Manager::GetTexte(glyph->textData->KeyTradAttribut(0), 1)),
                   waits ? stars : QTrad_Manager::GetTexte(glyph->textData->KeyTradAttribut(1), 1), glyph->icon);
}

void QExploration_WinPopUpMissionReussi::SetCustomContent(const std::string& name, const std::string& details,
                                                          const Picture& icon) {
  setText(findName, name);
  setText(findDetails, details);
  setPicture(findIcon, icon);
  setPicture(bonusdecouver, icon);
}

// The way to a new stage is shown at once.
bool QExploration_WinPopUpMissionReussi::CloseModal(const Args&) {
  if (!sacDeVoyage->etapesTrouvees.empty()) UI_WinContinent::RefreshOneKnob(sacDeVoyage->etapesTrouvees[0].y, true);
  GameManager::SavePartie();  // Nobody looks into a bag twice.
  return true;
}
