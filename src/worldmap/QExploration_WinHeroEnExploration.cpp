#include "worldmap/QExploration_WinHeroEnExploration.h"

#include "core/DiveZiz_Time.h"
#include "core/GameManager.h"
#include "core/GameManager_Cost.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Numbers.h"
#include "heroes/Data_Heros.h"
#include "heroes/HeroFrame.h"
#include "shell/QCore_UIManager.h"
#include "worldmap/QExploration_Data.h"
#include "worldmap/QExploration_Manager.h"
#include "worldmap/QExploration_WinPopUpMissionReussi.h"

FIELDS(QExploration_WinHeroEnExploration, img_HeroExplo, txt_heroName, txt_heroLevel, txt_hpHero, txt_tempsRestant,
       txt_apExiger, btn_finirViteEtSeSoigner, btn_Close)

using GameManager::data;
using QData_Enum::StatsValName;

bool QExploration_WinHeroEnExploration::OpenModal(const Args& parameters) {
  hero = arg<Ptr<Data_Heros>>(parameters, 0);
  if (!hero || !data) return false;
  setPicture(img_HeroExplo, hero->imageExploration);
  setText(txt_heroName, HeroFrame::name(*hero));
  setText(txt_heroLevel, Data_GameVocab::GetTexte("generalcontent_4") + std::to_string(hero->level));
  setText(txt_hpHero, std::to_string(hero->statsval[+StatsValName::HP]) + " / " +
                          std::to_string(hero->statsval[+StatsValName::HPMax]));
  apPourFinirVite = GameManager::Exploration_GetAPCost(hero);
  setText(txt_apExiger, "<icon=icons/ap> " + std::to_string(apPourFinirVite));
  onClick(btn_finirViteEtSeSoigner, [this] { FinirViteEtSeSoigner(); });
  onClick(btn_Close, [this] { close(); });
  return true;
}

void QExploration_WinHeroEnExploration::onFrame() {
  if (!QExploration_Manager::IsHeroExploring(hero->id)) return close();
  setText(txt_tempsRestant, DiveZiz::ConvertSecToTime(QExploration_Manager::GetRemainingExploTime(hero->id)));
}

// The hero comes healed. Empty hands cost nothing.
void QExploration_WinHeroEnExploration::FinirViteEtSeSoigner() {
  if (GameManager::GetFullAp() < apPourFinirVite) {
    QCore_UIManager::OpenModal("QCurrencies_NoEnergy_ModalWin", {QData_Enum::ressourceFilter::AP, 0.f});
    return;
  }
  auto bag = QExploration_Manager::FinirViteExploration(hero->id, data->continentActu);
  if (bag && !(bag->glyphesTrouvees.empty() && bag->etapesTrouvees.empty())) {
    hero->SoigneTout(true);
    GameManager::RetirerScore(apPourFinirVite);
  }
  if (bag && bag->IdContinent == data->continentActu)
    QCore_UIManager::OpenModal<QExploration_WinPopUpMissionReussi>({bag});
  GameManager::SavePartie();
  close();
}

void QExploration_WinHeroEnExploration::close() { QCore_UIManager::CloseModal(this); }
