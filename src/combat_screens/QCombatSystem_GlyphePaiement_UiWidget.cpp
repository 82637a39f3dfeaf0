#include "combat_screens/QCombatSystem_GlyphePaiement_UiWidget.h"

#include "combat_screens/AskForEnergy.h"
#include "combat_screens/GlyphBag.h"
#include "core/Economy_Manager.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/QWebManager.h"
#include "engine/Numbers.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/PayOnce.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QCombatSystem_GlyphePaiement_UiWidget, APToPay, textAPToPay, textVodavazToPay, textBtnBuyWithVodavaz,
       textTotalPriceAp, txtPubPossible, textbtnPub, title, btnRegarderPub, btnBuyWithVodavaz, ColorPasVodavaz,
       ColorassezVodavaz, glypheFree_Glow, ShowGlow, WidgetAnimator)

using Director = QStoryboarding_RoleRealisateur;
using GameManager::data;
using QAdsSystem_Manager::glyphePriceAtZero_;
using QData_Enum::AnalyticEvent;

namespace {

AT_START = Features::reset([] { QCombatSystem_GlyphePaiement_UiWidget::boostedInAWay = false; });

float boltsToPay() {
  auto& economy = Economy_Manager::EconomyConfig;
  return economy ? economy->VodavazToPay : EconomyConfig_Data().VodavazToPay;
}
int bolts() { return data && data->data_Energie ? data->data_Energie->vodavazTotale() : 0; }

// Of the adverts for breakfast; none while there are no adverts.
struct AdvertsLeft {
  int left, of;
};
std::optional<AdvertsLeft> adverts() {
  std::int64_t start = 0;
  auto content = QAdsSystem_Manager::GetDataContent();
  int seen = QAdsSystem_Manager::GetFromDataGlyphesEventCount(start);
  if (!content || seen < 0) return std::nullopt;
  int most = content->maxGlyphesEventCount_();
  return AdvertsLeft{std::max(0, most - seen), most};  // The studio may allow fewer since.
}

void tell(const char* key) {
  QCore_UIManager::OpenModal<QNotification_ModalWin>(
      {QData_Enum::TypeIconNotif::Infos, vocab(key), {}, {}, {}, {}, true});
}

}  // namespace

void QCombatSystem_GlyphePaiement_UiWidget::InitWidget(int, int, int, int) {
  setText(textBtnBuyWithVodavaz, vocab("UI_WinChooseGlyph_12"));
  setText(textbtnPub, vocab("UI_WinChooseGlyph_11"));
  setText(textTotalPriceAp, vocab("UI_WinChooseGlyph_6"));
  setText(title, vocab("UI_WinChooseGlyph_10"));
  onClick(btnRegarderPub, [this] {
    if (!Director::IsAScenarioPlaying()) ReGarderPub();
  });
  onClick(btnBuyWithVodavaz, [this] {
    if (!Director::IsAScenarioPlaying()) BuyWithVodavaz();
  });
  RefreshAPandVodavazToPay();
}

void QCombatSystem_GlyphePaiement_UiWidget::RefreshAPandVodavazToPay() {
  if (APToPay >= 0 && textAPToPay) {
    std::string price = APToPay == 0 ? vocab("UI_WinChooseGlyph_free") : GameManager::SpokenNumber(toInt(APToPay));
    auto* animator = textAPToPay->object().get<Animator>();
    if (animator && price != textAPToPay->text) animator->play("Bump", 0);
    textAPToPay->text = price;
    textAPToPay->color = colorOf(APToPay > GameManager::GetFullAp() ? "#FF9D8A" : "#FFD86B");
  }
  setText(textVodavazToPay, glyphePriceAtZero_ ? "0" : "-" + textOf(boltsToPay()));
}

void QCombatSystem_GlyphePaiement_UiWidget::onFrame() {
  if ((glyphePriceAtZero_ && APToPay > 0) || PaidBuyVodavaz) {
    APToPay = 0;
    PaidBuyVodavaz = false;
    RefreshAPandVodavazToPay();
  }
  if (std::exchange(ShowGlow, false)) ShowGlowFreeGlyphe_btn();
}

void QCombatSystem_GlyphePaiement_UiWidget::RefreshBtnPubTxt() {
  QAdsSystem_Manager::EvaluateThisEvent(eventType::glyphesEvent, -1);
  auto offer = adverts();
  show(btnRegarderPub, offer.has_value());  // What would do nothing isn't shown.
  setText(txtPubPossible, offer ? std::to_string(offer->left) + "/" + std::to_string(offer->of) : "__");
}

// --- The two ways ---

void QCombatSystem_GlyphePaiement_UiWidget::RefreshButton(bool forced) {
  bool costs = APToPay > 0;  // Nobody pays for an empty bag.
  if (btnRegarderPub && !costs) {
    btnRegarderPub->interactable = checkPubDispo = false;
  } else if (btnRegarderPub && (forced || !checkPubDispo)) {
    checkPubDispo = true;
    btnRegarderPub->interactable = false;
    checkAdvert();
  }
  if (!btnBuyWithVodavaz) return;
  if (btnBuyWithVodavaz->image)
    btnBuyWithVodavaz->image->color = bolts() > boltsToPay() ? ColorassezVodavaz : ColorPasVodavaz;
  btnBuyWithVodavaz->interactable = costs && !glyphePriceAtZero_ && !boostedInAWay;
}

Task<> QCombatSystem_GlyphePaiement_UiWidget::checkAdvert() {
  if (!adverts()) co_return;
  Task<bool> probe = QWebManager::CheckInternet();
  if (!co_await probe || !btnRegarderPub) co_return;
  auto offer = adverts();
  btnRegarderPub->interactable =
      offer && offer->left > 0 && APToPay > 0 && !glyphePriceAtZero_ && !boostedInAWay && !data->glyphesUnlock.empty();
}

void QCombatSystem_GlyphePaiement_UiWidget::ReGarderPub() {
  QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByPub_Glyph_Click, true);
  // The window may be gone when the advert ends; the player has earned it all the same.
  QAdsSystem_Manager::LookAds(
      eventType::glyphesEvent, -1,
      [self = Ref<QCombatSystem_GlyphePaiement_UiWidget>(this)] {
        makeFree();
        if (!self) return;
        self->checkPubDispo = false;
        self->RefreshBtnPubTxt();
        self->showFree();
      },
      50);
}

// A fight costs a bolt too: the last one can't buy breakfast.
void QCombatSystem_GlyphePaiement_UiWidget::BuyWithVodavaz() {
  PayOnce turn;
  if (!turn || glyphePriceAtZero_ || boostedInAWay) return;
  QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByEclair_Glyph_Click, true);
  float price = boltsToPay();
  if (price == bolts()) return tell("UI_WinChooseGlyph_lastBolt");
  if (price > bolts()) return ShowWinPasAssezVodavaz();
  data->data_Energie->RemoveVodavaz(toInt(price));
  makeFree();
  PaidBuyVodavaz = true;
  QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByEclair_Glyph, true);
  showFree();
}

void QCombatSystem_GlyphePaiement_UiWidget::makeFree() {
  GlyphBag::makeFree(boostedInAWay = true);
  data->glyphesUnlockNew.clear();
}

void QCombatSystem_GlyphePaiement_UiWidget::showFree() {
  play("Idle");
  RefreshButton(true);
}

void QCombatSystem_GlyphePaiement_UiWidget::ShowWinPasAssezVodavaz() {
  if (!QCore_UIManager::GetOpenedModalOfType("QNotification_ModalWin")) askForEnergy();
}

Task<> QCombatSystem_GlyphePaiement_UiWidget::ShowGlowFreeGlyphe_btn() {
  auto offered = [this] { return APToPay > 0 && btnRegarderPub && btnRegarderPub->object().activeInTree(); };
  if (!glypheFree_Glow || !offered()) co_return;
  tell("UI_WinChooseGlyph_14");
  co_await realSeconds(1);
  if (offered()) play("CallAttention");
  co_await realSeconds(5);
  play("Idle");
}

void QCombatSystem_GlyphePaiement_UiWidget::play(const char* state) {
  if (WidgetAnimator) WidgetAnimator->play(state);
}
