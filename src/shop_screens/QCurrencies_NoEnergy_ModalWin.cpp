#include "shop_screens/QCurrencies_NoEnergy_ModalWin.h"

#include "combat_screens/QCombatSystem_ChooseEtape_UiWin.h"
#include "combat_screens/QCombatSystem_GlyphePaiement_UiWidget.h"
#include "core/DiveZiz_Log.h"
#include "core/Economy_Manager.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/QWebManager.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/anim/Animator.h"
#include "engine/object/World.h"
#include "heroes/HeroFrame.h"
#include "heroes/QHeroesManagement_HeroPrefabsComp.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shop/QWPay_Manager.h"

FIELDS(QCurrencies_NoEnergy_ModalWin, txt_hudName, txt_hudTitle, txt_RessourceDispo, txt_textrecharger, ApIcone,
       EnergieIcone, pb_Energy, chrono_GameObjet1, chrono_GameObjet2, txt_ChronoNextEnergie, txt_ChronoNextEnergieVal,
       txt_ChronoMaxEnergie, txt_ChronoMaxEnergieVal, go_PanelIllustrationEnergie, go_PanelIllustrationEnergiePleine,
       go_PanelIllustrationEnergieVide, prefabsIllustrationParent, listIllustrationHeros, newScale, close_btn,
       btn_ClosePanel, btn_achatEnBoutique, btn_megaOffer, txt_megaOfferDiscount, btn_regarderPub, txtCarteMonde,
       offerByMap, txtbtn_regarderPub, txt_elcairsGagnerPub, txt_PubRestante)

using GameManager::data;
using QData_Enum::AnalyticEvent;

namespace {

constexpr char boltShop[] = "QWPay_UIWin_BaseShops", offerShop[] = "QWPay_UIWin_PromoShop";
constexpr float delayBeforeEvaluateEvent = 5;

QData_Energie* energy() { return data ? data->data_Energie.get() : nullptr; }

bool inFight() { return LoadingManager::CurrentScene == QData_Enum::SceneLoad::PuzzleCombat; }

int boltsByAdvert() {
  auto& economy = Economy_Manager::EconomyConfig;
  return (economy ? *economy : EconomyConfig_Data()).energieRechargeByAd;
}

}  // namespace

// --- Opening and closing ---

bool QCurrencies_NoEnergy_ModalWin::OpenModal(const Args& parameters) {
  if (parameters.size() < 2 || !parameters[0].is<Filter>() || !parameters[1].is<float>() || !data) return false;
  currentFilter = *parameters[0].as<Filter>();
  onClick(btn_regarderPub, [this] { RegarderPub(); });
  onClick(btn_achatEnBoutique, [this] { OuvrirBoutique(); });
  for (auto& button : {close_btn, btn_ClosePanel}) onClick(button, [this] { close(); });
  if (currentFilter == Filter::Energy)
    InitialiseUIComponentsEclair();
  else if (currentFilter == Filter::AP)
    InitialiseUIComponentAp(*parameters[1].as<float>());
  else
    return DiveZiz::Log("la fenetre ne sait pas qu'elle ressource afficher"), false;
  placeHero();
  QAnalytic_Manager::SendEvent(currentFilter == Filter::Energy ? AnalyticEvent::Game_ResourceNeeded_Energy
                                                               : AnalyticEvent::Game_ResourceNeeded_Ap,
                               true);
  return true;
}

bool QCurrencies_NoEnergy_ModalWin::RefreshModal(const Args&) {
  InitialiseUIComponentsEclair();
  return true;
}

// Who came for breakfast is shown that an advert pays it too.
bool QCurrencies_NoEnergy_ModalWin::CloseModal(const Args&) {
  QAdsSystem_Manager::CancelAdsLoading();
  if (auto* breakfast = theWorld().find<QCombatSystem_GlyphePaiement_UiWidget>())
    breakfast->ShowGlow = currentFilter == Filter::AP;
  return true;
}

void QCurrencies_NoEnergy_ModalWin::close() { QCore_UIManager::CloseModal(this); }

// --- What it shows ---

void QCurrencies_NoEnergy_ModalWin::InitialiseUIComponentsEclair() {
  if (!energy()) return;
  setText(txt_hudName, vocab("Shop_tab_bolts"));
  setText(txt_hudTitle, vocab("UI_WinEnergie_8"));
  setText(txt_ChronoNextEnergie, vocab("UI_WinEnergie_10"));
  setText(txt_ChronoMaxEnergie, vocab("UI_WinEnergie_11"));
  setText(txtbtn_regarderPub, vocab("UI_WinEnergie_16"));
  setText(txt_textrecharger, vocab("generalcontent_11"));
  show(ApIcone, false);
  show(EnergieIcone, true);
  InitButton();
  showTimes();
  RefreshBtnPub();
}

void QCurrencies_NoEnergy_ModalWin::InitialiseUIComponentAp(float nbreApToBuy) {
  setText(txt_hudName, "AP");
  setText(txt_hudTitle, vocab("UI_WinNotifPasDeAP_5"));
  setText(txt_textrecharger, vocab("UI_WinNotifPasDeAP_1"));
  int balance = GameManager::GetFullAp();
  std::string owned = GameManager::SpokenNumber(balance);
  if (nbreApToBuy > 0)
    owned = "<color=#FF9D8A>" + owned + "</color> / " + GameManager::SpokenNumber(toInt(nbreApToBuy));
  setText(txt_RessourceDispo, owned);
  show(ApIcone, true);
  for (auto& part : {EnergieIcone, chrono_GameObjet1, chrono_GameObjet2, go_PanelIllustrationEnergie,
                     go_PanelIllustrationEnergiePleine, go_PanelIllustrationEnergieVide})
    show(part, false);
  if (pb_Energy) pb_Energy->value(nbreApToBuy > 0 ? static_cast<float>(balance) / nbreApToBuy : 1, false);
  show(btn_regarderPub, false);
  InitButton();
}

void QCurrencies_NoEnergy_ModalWin::InitButton() {
  setText(btn_achatEnBoutique, vocab("UI_WinEnergie_9"));
  // A door that leads nowhere isn't shown.
  show(btn_achatEnBoutique, QCore_UIManager::IsWindowRegistered(boltShop));
  for (auto& byMap : {txtCarteMonde, offerByMap}) {
    setText(byMap, vocab("victorycontent_7"));
    show(byMap, inFight());
  }
  auto& payments = QWPay_Manager::instance;
  auto missing = currentFilter == Filter::AP ? QData_Enum::CurrencyTypes::AP : QData_Enum::CurrencyTypes::Energie;
  bool offer = payments && payments->offerGives(+missing);
  show(btn_megaOffer, offer);
  setText(btn_megaOffer, vocab("UI_WinEnergie_13"));
  int saves = offer ? payments->offerDiscount() : 0;
  setText(txt_megaOfferDiscount, filled("-{0}%", saves));
  show(Ref<Object>(txt_megaOfferDiscount->object().parent()), saves > 0);
  onClick(btn_megaOffer, [this] { OpenMegaOffer(); });
  if (offer) QAnalytic_Manager::SendEvent(AnalyticEvent::Game_ResourceNeeded_WithMegaOffer, true);
}

void QCurrencies_NoEnergy_ModalWin::placeHero() {
  auto hero = data->heroActuelData;
  if (!hero || !prefabsIllustrationParent) return;
  bool missing = energy() && energy()->vodavazTotale() < energy()->vodavazMaxTotal();
  auto play = [&](Object& shown) {
    if (auto* poster = shown.get<Animator>())
      poster->play(currentFilter == Filter::AP ? "NoAP" : missing ? "NoEnergy" : "Idle");
  };
  bool own = false;
  if (currentFilter == Filter::Energy)
    for (int place : hero->illustrationWinEnergie) {
      if (place < 0 || place >= listIllustrationHeros.size()) break;
      Object& shown = listIllustrationHeros[place].copy(*prefabsIllustrationParent);
      if (newScale != Vec3()) shown.scale({newScale.x, newScale.y});
      play(shown);
      own = true;
    }
  if (own) return;
  auto illustrationHeros = HeroFrame::InstantiateHeros(*hero, *prefabsIllustrationParent, newScale);
  if (!illustrationHeros) return;
  play(*illustrationHeros);
  auto* figure = illustrationHeros->get<QHeroesManagement_HeroPrefabsComp>();
  if (figure && currentFilter == Filter::Energy && energy() && !energy()->CanLunchCombat()) figure->Asleep(true);
}

void QCurrencies_NoEnergy_ModalWin::onFrame() {
  if (currentFilter != Filter::Energy || !energy()) return;
  if (!std::exchange(evaluatedPubState, true)) checkInternet();
  delayBeforeEvaluateEventCounter -= theClock().realDelta();
  if (delayBeforeEvaluateEventCounter <= 0) {
    delayBeforeEvaluateEventCounter = delayBeforeEvaluateEvent;
    QAdsSystem_Manager::EvaluateThisEvent(eventType::enrgieChargeEvent, -1);
  }
  showTimes();
  RefreshBtnPub();
}

void QCurrencies_NoEnergy_ModalWin::showTimes() {
  auto& bolts = *energy();
  int total = bolts.vodavazTotale(), most = bolts.vodavazMaxTotal(), missing = std::max(0, most - total);
  for (auto& chrono : {chrono_GameObjet1, chrono_GameObjet2}) show(chrono, missing > 0);
  auto& chrono = bolts.chronoIdle;
  float next = missing < 1 ? 0 : chrono.CycleTime() - chrono.ElapsedTime + (missing > 1 ? 1.f : 0.f);
  setText(txt_ChronoNextEnergieVal, GameManager::SpokenTime(toInt(next)));
  setText(txt_ChronoMaxEnergieVal, GameManager::SpokenTime(toInt(chrono.GetRemainingTimeToReachValue(missing))));
  setText(txt_RessourceDispo, std::to_string(total) + "/" + std::to_string(most));
  if (pb_Energy) {
    pb_Energy->max = static_cast<float>(std::max(1, most));
    pb_Energy->value(static_cast<float>(std::clamp(total, 0, most)), false);
  }
  constexpr int hardlyAny = 2;
  show(go_PanelIllustrationEnergieVide, total <= hardlyAny);
  show(go_PanelIllustrationEnergiePleine, total > hardlyAny && total >= most);
  show(go_PanelIllustrationEnergie, total > hardlyAny && total < most);
}

// --- Adverts ---

void QCurrencies_NoEnergy_ModalWin::RefreshBtnPub() {
  auto content = QAdsSystem_Manager::GetDataContent();
  std::int64_t start = 0;
  int left = content ? content->maxEnergieEventCount_() - QAdsSystem_Manager::GetFromDataEnergieEventCount(start) : 0;
  show(btn_regarderPub, left > 0);
  show(txt_textrecharger, left > 0 || QCore_UIManager::IsWindowRegistered(boltShop));  // It announces the buttons.
  if (!content) return;
  setText(txt_elcairsGagnerPub, "+" + std::to_string(left > 0 ? boltsByAdvert() : 0));
  setText(txt_PubRestante, std::to_string(left) + "/" + std::to_string(content->maxEnergieEventCount_()));
}

Task<> QCurrencies_NoEnergy_ModalWin::checkInternet() {
  Task<bool> probe = QWebManager::CheckInternet();
  bool there = co_await probe;
  if (btn_regarderPub) btn_regarderPub->interactable = there;
  if (!there) setText(txtbtn_regarderPub, vocab("UI_WinOption-connexion_6"));
}

// The bolts are the player's also when this window is gone by then.
void QCurrencies_NoEnergy_ModalWin::RegarderPub() {
  using namespace QLootingSystem_RewardManager;
  QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByPub_Energie_Click, true);
  QAdsSystem_Manager::LookAds(eventType::enrgieChargeEvent, -1, [self = Ref<QCurrencies_NoEnergy_ModalWin>(this)] {
    DiveZiz::Log("END LOOK CHARGE ENERGIE CALL");
    AddReward(MakeCurrencyReward(RewardSource::SuccesInGame, QData_Enum::CurrencyTypes::Energie, boltsByAdvert()));
    ShowRewards();
    QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByPub_Energie, true);
    if (self) self->close();
  });
}

// --- The shop ---

void QCurrencies_NoEnergy_ModalWin::OuvrirBoutique() {
  QAnalytic_Manager::SendEvent(AnalyticEvent::Game_ResourceNeeded_Shop_Click, true);
  if (inFight()) {
    LaunchContinent(boltShop);
  } else {
    QCore_UIManager::CloseWindow<QCombatSystem_ChooseEtape_UiWin>();
    DiveZiz::Log(currentFilter == Filter::AP ? "[boutique] je dois ouvruir la boutique pour les ap "
                                             : "[boutique] je dois ouvruir la boutique pour les energie");
    QCore_UIManager::OpenWindow(boltShop, {shopTab()}, {"QCurrencies_WalletMain_Hud"});
  }
  close();
}

void QCurrencies_NoEnergy_ModalWin::OpenMegaOffer() {
  QAnalytic_Manager::SendEvent(AnalyticEvent::Game_ResourceNeeded_MegaOffer_Click, true);
  if (inFight()) {
    LaunchContinent(offerShop);
    return close();
  }
  close();
  QCore_UIManager::CloseWindow<QCombatSystem_ChooseEtape_UiWin>();
  QWPay_Manager::instance->OpenPromo();
}

// Both shops stand on the map, and open when the player is there.
void QCurrencies_NoEnergy_ModalWin::LaunchContinent(const char* shop) {
  QCore_UIManager::RegisterWinForAutoShowSequence(
      QData_Enum::UIAutoShowSequenceType::GameReviewAndAccount,
      make<QCoreUIPromise>(shop, Args{shopTab()}, ScreenTypes{"QCurrencies_WalletMain_Hud"}));
  LoadingManager::leave(QData_Enum::ModeGameplay::Combat);
}
