#include "worldmap/UI_WinListContinents.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/QData_Continent.h"
#include "engine/Text.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_Confirmation_ModalWin.h"
#include "worldmap/UI_Comp_Continent.h"
#include "worldmap/UI_WinContinent.h"

FIELDS(UI_WinListContinents, awake, asleep, card, sleepingCard, animVoyage, txt_destination, txt_from, txt_to,
       close_btn, close_btnPanel)

using GameManager::data;

bool UI_WinListContinents::OpenWindow(const Args&) {
  auto& map = UI_WinContinent::Instance();
  if (!map || !data) return false;
  auto& fares = map->continents[data->continentActu]->coupVoyages;
  for (auto& land : map->continents) {
    if (!land || land->id < 1) continue;
    bool open = land->goContinent && data->unlocksContinents.contains(land->id);
    auto* made = (open ? card : sleepingCard).copy(open ? *awake : *asleep).get<UI_Comp_Continent>();
    made->SetUpUICompContinent(*land, fares.has(land->id) ? fares[land->id] : 0,
                               [this](int target) { GetApExigerToTrave(target); });
    if (open)
      DiveZiz::Log(land->id == data->continentActu ? "continent , je change les etats "
                                                   : "continent , je change les etats11111111111 ");
    // Now the player has seen it. One that still sleeps is news on the day it wakes.
    if (open && data->unlocksNewContinents.remove(land->id)) data->cmptPopNewContinent = 0;
  }
  for (auto& button : {close_btn, close_btnPanel}) onClick(button, [] { QCore_UIManager::NavigationBack(); });
  return true;
}

bool UI_WinListContinents::IsCrossing() {
  auto window = QCore_UIManager::GetOpenedWindowOfType<UI_WinListContinents>();
  return window && window->travelling;
}

void UI_WinListContinents::GetApExigerToTrave(int idContinentTarget) {
  auto& map = UI_WinContinent::Instance();
  if (!map || travelling || !data->unlocksContinents.contains(idContinentTarget)) return;
  auto& lands = map->continents;
  if (!lands.has(idContinentTarget) || !lands[idContinentTarget] || !lands[idContinentTarget]->goContinent) return;
  if (!lands.has(data->continentActu) || !lands[data->continentActu]) return;
  auto& fares = lands[data->continentActu]->coupVoyages;
  if (!fares.has(idContinentTarget)) return;
  int price = fares[idContinentTarget];
  std::string question = replaced(Data_GameVocab::GetTexte("UI_WinVoyager_6"), "#X", GameManager::SpokenNumber(price));
  Action yes = [window = Ref<UI_WinListContinents>(this), idContinentTarget, price] {
    if (window) window->Voyager(idContinentTarget, price);
  };
  QCore_UIManager::OpenModal<QNotification_Confirmation_ModalWin>({question, std::string(), yes});
}

// No fare, no ferry.
Task<> UI_WinListContinents::Voyager(int target, int price) {
  constexpr float tempsVoyage = 3;  // seconds
  DiveZiz::Log("Voyage je suis dans la fonction voyager");
  if (travelling || !data) co_return;
  if (GameManager::GetFullAp() < price) {
    QCore_UIManager::OpenModal("QCurrencies_NoEnergy_ModalWin",
                               {QData_Enum::ressourceFilter::AP, static_cast<float>(price)});
    co_return;
  }
  travelling = true;
  GameManager::RetirerScore(price);
  data->continentPrec = data->continentActu;
  data->continentActu = target;
  GameManager::scenCombatActuel = nullptr;  // The last fight was elsewhere.
  auto& lands = UI_WinContinent::Instance()->continents;
  setText(txt_destination,
          replaced(Data_GameVocab::GetTexte("UI_WinVoyager_to"), "#X", lands[target]->textData->nameTitle));
  setText(txt_from, lands[data->continentPrec]->textData->nameTitle);
  setText(txt_to, lands[target]->textData->nameTitle);
  show(animVoyage, true);
  co_await seconds(0.8f * tempsVoyage);
  if (auto& map = UI_WinContinent::Instance()) {
    Task<> built = map->Init(true);
    co_await built;
  }
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Game_Travelled, true);
  co_await seconds(0.2f * tempsVoyage);
  travelling = false;
  GameManager::SavePartie();
  UI_WinContinent::EndTravel();
  QCore_UIManager::CloseWindow<UI_WinListContinents>();
}
