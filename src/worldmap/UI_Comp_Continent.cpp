#include "worldmap/UI_Comp_Continent.h"

#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Number.h"
#include "core/GameManager.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/QData_Continent.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "worldmap/QExploration_Manager.h"

FIELDS(UI_Comp_Continent, illustrationContinent_img, puceContinentJouer_img, nouveauContinent_img, txt_continentName,
       txt_nbreEtoileGagner, txt_nbreBatailleEpique, thisButton, (fare, optional))

using GameManager::data;

void UI_Comp_Continent::SetUpUICompContinent(const QData_Continent& land, int price, std::function<void(int)> travel) {
  int id = land.id, stars = DiveZiz::IsInRange(data->etoileVostra, id) ? data->etoileVostra[id] : 0;
  bool here = id == data->continentActu;
  auto share = [](int found, int all) { return std::to_string(found) + "/" + std::to_string(all); };
  setPicture(illustrationContinent_img, land.illustration);
  setText(txt_continentName, land.textData->nameTitle);
  setText(txt_nbreEtoileGagner, share(stars, land.nbVostra));
  auto finds = QExploration_Manager::CheckExplorationPossible(id);
  setText(txt_nbreBatailleEpique, share(finds.stages, finds.allStages));
  if (auto* card = object().get<Image>(); card && here) card->picture = Picture("ui/row-on");
  show(puceContinentJouer_img, here);
  show(nouveauContinent_img, data->unlocksNewContinents.contains(id));
  show(fare, !here);
  setText(fare, "<icon=icons/ferry> " + GameManager::SpokenPrice(price));
  auto touch = [here, id, travel] {
    DiveZiz::Log("Voyage je clique sur le bouton du continent ");
    if (!here) return travel(id);
    if (!QCore_UIManager::GetOpenedModalOfType<QNotification_ModalWin>())
      QCore_UIManager::OpenModal<QNotification_ModalWin>(
          {QData_Enum::TypeIconNotif::Infos, Data_GameVocab::GetTexte("UI_WinVoyager_8")});
  };
  onClick(thisButton, touch);
  onClick(fare, touch);
}
