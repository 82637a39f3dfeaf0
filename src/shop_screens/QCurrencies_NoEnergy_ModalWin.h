// Too few bolts or AP: how many there are, when bolts come back, and what brings more at once. Also the purses' own
// "+". Arguments: what is missing (ressourceFilter), and as a float how many AP something costs, 0 for nothing.
#pragma once

#include "core/QData_Enum_Screens.h"
#include "engine/object/Template.h"
#include "engine/task/Task.h"
#include "engine/ui/Parts.h"
#include "engine/ui/Slider.h"
#include "shell/ICoreBaseUIModal.h"

class QCurrencies_NoEnergy_ModalWin final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(QCurrencies_NoEnergy_ModalWin, Component)

  Ref<Label> txt_hudName, txt_hudTitle, txt_RessourceDispo, txt_textrecharger;
  Ref<Object> ApIcone, EnergieIcone;
  Ref<Slider> pb_Energy;
  Ref<Object> chrono_GameObjet1, chrono_GameObjet2;  // To the next bolt, and to a full jar.
  Ref<Label> txt_ChronoNextEnergie, txt_ChronoNextEnergieVal, txt_ChronoMaxEnergie, txt_ChronoMaxEnergieVal;
  // Said with some bolts, with all, with hardly any.
  Ref<Object> go_PanelIllustrationEnergie, go_PanelIllustrationEnergiePleine, go_PanelIllustrationEnergieVide;
  Ref<Object> prefabsIllustrationParent;  // Where the hero waits.
  // For heroes with pictures of their own without bolts: their `illustrationWinEnergie` names places here.
  List<Template> listIllustrationHeros;
  Vec3 newScale;

  Ref<Button> close_btn, btn_ClosePanel, btn_achatEnBoutique, btn_regarderPub;
  Ref<Button> btn_megaOffer;  // The welcome offer, while it lasts.
  Ref<Label> txt_megaOfferDiscount;
  Ref<Label> txtCarteMonde, offerByMap;  // In a fight the shop and the offer are reached by the map.
  Ref<Label> txtbtn_regarderPub, txt_elcairsGagnerPub, txt_PubRestante;  // An advert's bolts; how many are left.

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override;
  bool RefreshModal(const Args&) override;

  void onFrame() override;

 private:
  using Filter = QData_Enum::ressourceFilter;

  void InitialiseUIComponentsEclair();
  void InitialiseUIComponentAp(float nbreApToBuy);
  void InitButton();
  void placeHero();
  void showTimes();
  void RefreshBtnPub();
  Task<> checkInternet();
  void RegarderPub();
  void OuvrirBoutique();
  void LaunchContinent(const char* shop);
  void OpenMegaOffer();
  // The shop's own filter.
  int shopTab() const { return currentFilter == Filter::AP ? 2 : 3; }
  void close();

  Filter currentFilter = Filter::None;
  float delayBeforeEvaluateEventCounter = 0;
  bool evaluatedPubState = false;
};
