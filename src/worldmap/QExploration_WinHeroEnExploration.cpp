#include "worldmap/QExploration_WinHeroEnExploration.h"

#include "core/GameManager.h"
#include "core/GameManager_Cost.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "heroes/HeroFrame.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_Confirmation_ModalWin.h"
#include "worldmap/QExploration_Data.h"
#include "worldmap/QExploration_Manager.h"
#include "worldmap/QExploration_WinPopUpMissionReussi.h"

FIELDS(QExploration_WinHeroEnExploration, img_HeroExplo, txt_heroName, txt_heroLevel, txt_hpHero, txt_tempsRestant,
       txt_apExiger, btn_finirViteEtSeSoigner, btn_Pub, txt_btnPubPossible, btn_rappeler, ways, btn_Close)

using GameManager::data;
using QData_Enum::AnalyticEvent;
using QData_Enum::StatsValName;

bool QExploration_WinHeroEnExploration::OpenModal(const Args& parameters) {
  hero = arg<Ptr<Data_Heros>>(parameters, 0);
  if (!hero || !data) return false;
  setPicture(img_HeroExplo, HeroFrame::walking(*hero, hero->imageExploration));
  setText(txt_heroName, HeroFrame::name(*hero));
  setText(txt_heroLevel,
          Data_GameVocab::GetTexte("generalcontent_4") + std::to_string(hero->levelUnlock + hero->level));
  setText(txt_hpHero, filled("{0} {1} / {2}", Data_GameVocab::GetTexte("UI_WinNotifExplorationPerso_4"),
                             hero->statsval[+StatsValName::HP], hero->statsval[+StatsValName::HPMax]));
  apPourFinirVite = GameManager::Exploration_GetAPCost(hero);
  setText(txt_apExiger, "<icon=icons/ap> " + GameManager::SpokenNumber(apPourFinirVite));
  onClick(btn_finirViteEtSeSoigner, [this] { FinirViteEtSeSoigner(); });
  onClick(btn_Pub, [this] { RegarderPub(); });
  setText(btn_Pub, Data_GameVocab::GetTexte("UI_WinNotifExplorationPerso_3"));
  RefreshBtnPub();
  QAdsSystem_Manager::FreeWhenOnline(btn_Pub);
  onClick(btn_rappeler, [this] { Rappeler(); });
  onClick(btn_Close, [this] { close(); });
  show(ways, QExploration_Manager::IsHeroExploring(hero->id));
  return true;
}

std::optional<float> QExploration_WinHeroEnExploration::awayFor() const {
  if (QExploration_Manager::IsHeroExploring(hero->id))
    return std::max(0.f, QExploration_Manager::GetRemainingExploTime(hero->id));
  int mission = hero->id;
  if (!data->listHeroEnMission.has(mission) || !data->listHeroEnMission[mission]) return std::nullopt;
  std::int64_t back = data->listHeroReturnDate.has(mission) ? data->listHeroReturnDate[mission] : 0;
  return static_cast<float>(std::max<std::int64_t>(0, back - theClock().unixSeconds()));
}

void QExploration_WinHeroEnExploration::onFrame() {
  auto time = awayFor();
  if (!time) return close();
  setText(txt_tempsRestant, GameManager::SpokenTime(toInt(*time)));
}

// The hero comes healed. Empty hands cost nothing.
void QExploration_WinHeroEnExploration::FinirViteEtSeSoigner() {
  if (GameManager::GetFullAp() < apPourFinirVite) {
    QCore_UIManager::OpenModal("QCurrencies_NoEnergy_ModalWin",
                               {QData_Enum::ressourceFilter::AP, static_cast<float>(apPourFinirVite)});
    return;
  }
  if (callHome(hero)) GameManager::RetirerScore(apPourFinirVite);
  GameManager::SavePartie();
  close();
}

bool QExploration_WinHeroEnExploration::callHome(const Ptr<Data_Heros>& hero) {
  auto bag = QExploration_Manager::FinirViteExploration(hero->id, data->continentActu);
  bool found = bag && !(bag->glyphesTrouvees.empty() && bag->etapesTrouvees.empty());
  if (found) hero->SoigneTout(true);
  if (bag && bag->IdContinent == data->continentActu)
    QCore_UIManager::OpenModal<QExploration_WinPopUpMissionReussi>({bag});
  return found;
}

// --- By an advert ---

void QExploration_WinHeroEnExploration::RefreshBtnPub() {
  int left = QAdsSystem_Manager::HeroPubLeft(eventType::exploEvent, hero->id);
  show(btn_Pub, left > 0);
  if (left <= 0) return;
  std::string share = filled("{0}/{1}", left, QAdsSystem_Manager::GetDataContent()->maxExploEventCount_());
  setText(txt_btnPubPossible, replaced(Data_GameVocab::GetTexte("UI_WinNotifExplorationPerso_6"), "#X", share));
}

// Who came home by himself meanwhile has nothing more to bring.
void QExploration_WinHeroEnExploration::RegarderPub() {
  QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByPub_Exploration_Click, true);
  QAdsSystem_Manager::LookAds(eventType::exploEvent, hero->id, [hero = hero] {
    callHome(hero);
    QAnalytic_Manager::SendEvent(AnalyticEvent::Shop_RewardedByPub_exploration, true);
    QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByPub_Exploration, true);
  });
}

// --- For nothing ---

void QExploration_WinHeroEnExploration::Rappeler() {
  Action recall = [hero = hero] {
    if (QExploration_Manager::RetrieveHeroFromExploration(hero->id)) GameManager::SavePartie();
  };
  std::string question = replaced(vocab("Exploration_recall"), "#X", HeroFrame::name(*hero));
  QCore_UIManager::OpenModal<QNotification_Confirmation_ModalWin>(
      {vocab("UI_WinNotifExplorationAnnuler_0"), question, recall, Action(), HeroFrame::walking(*hero, hero->image)});
}

void QExploration_WinHeroEnExploration::close() { QCore_UIManager::CloseModal(this); }
