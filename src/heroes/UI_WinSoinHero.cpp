#include "heroes/UI_WinSoinHero.h"

#include "core/GameManager_Cost.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Spoken.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "engine/anim/Animator.h"
#include "engine/anim/Tween.h"
#include "engine/sound/Mixer.h"
#include "heroes/HeroFrame.h"
#include "heroes/older/UI_WinMenuHeros.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinSoinHero, btn_Close, btn_soinPub, txt_pubRemaining, btn_soinAp, btn_Annuler, img_HeroIconFace,
       img_HeroFinSoin, panelHealing, panelHealFinnished, slider_HpSlider, txt_hpValues, txt_title, txt_timeRemaining,
       txt_titleTimeRemaining, txt_titleAutoHeal, txt_titleSpeedHeal, txt_fullyHealled, anim_HealAnim)

using QData_Enum::StatsValName;

bool UI_WinSoinHero::OpenModal(const Args& parameters) {
  currentHero = arg<Ptr<Data_Heros>>(parameters, 0);
  if (!currentHero) return false;
  menuHero = arg<Ref<UI_WinMenuHeros>>(parameters, 1);
  if (menuHero) menuHero->BtnFx_CloseMenu();
  onClick(btn_Close, [this] { QCore_UIManager::CloseModal(this); });
  for (auto& button : btn_Annuler) {
    onClick(button, [this] { QCore_UIManager::CloseModal(this); });
    setText(button, vocab("UI_WinTavrinConnection_8"));
  }
  onClick(btn_soinAp, [this] { healForAp(); });
  onClick(btn_soinPub, [this] { healByAdvert(); });
  setText(btn_soinPub, vocab("UI_WinNotifExplorationPerso_3"));
  for (auto& title : txt_title) setText(title, vocab("MenuPerso_9"));
  setText(txt_titleAutoHeal, vocab("SoinPerso_0"));
  setText(txt_titleSpeedHeal, vocab("UI_WinNotifExplorationConfirm_2"));
  setText(txt_fullyHealled, HeroFrame::name(*currentHero) + "  " + vocab("Notif_Out_Game_1"));
  setPicture(img_HeroIconFace, currentHero->iconFace);
  setPicture(img_HeroFinSoin, currentHero->img_finSoin);
  refresh();
  QAdsSystem_Manager::FreeWhenOnline(btn_soinPub);
  return true;
}

bool UI_WinSoinHero::CloseModal(const Args&) {
  if (auto menu = std::exchange(menuHero, nullptr)) menu->BtnFx_ChangeHeros(menu->indexHeros);
  return true;
}

void UI_WinSoinHero::onFrame() {
  if (theClock().frame() % 10 == 0) refresh();
}

void UI_WinSoinHero::refresh() {
  int now = currentHero->statsval[+StatsValName::HP], most = currentHero->statsval[+StatsValName::HPMax];
  for (auto& bar : slider_HpSlider)
    if (bar) bar->value(most > 0 ? static_cast<float>(now) / static_cast<float>(most) : 0, false);
  for (auto& text : txt_hpValues) setText(text, filled("{0}/{1}", now, most));
  float rest = currentHero->GetHealDuration();
  setText(txt_timeRemaining, GameManager::SpokenTime(toInt(rest)));
  int price = GameManager::Soin_GetAPCost(currentHero);
  if (btn_soinAp) btn_soinAp->interactable = now < most && GameManager::GetFullAp() >= price;
  setText(btn_soinAp, GameManager::SpokenPrice(price));
  int adverts = now < most ? QAdsSystem_Manager::HeroPubLeft(eventType::soinEvent, currentHero->id) : 0;
  show(btn_soinPub, adverts > 0);
  for (auto& button : btn_Annuler) show(button, adverts < 1);  // The way out is in the corner as well.
  if (auto content = QAdsSystem_Manager::GetDataContent())
    setText(txt_pubRemaining, filled("{0}/{1}", adverts, content->maxSoinEventCount_()));
  setText(txt_titleTimeRemaining, rest > 0 ? replaced(vocab("generalcontent_1"), "#X", ":")
                                           : HeroFrame::name(*currentHero) + " " + vocab("Notif_Out_Game_1"));
  bool healed = rest <= 0;
  if (panelHealFinnished && panelHealFinnished->active() != healed && anim_HealAnim) anim_HealAnim->trigger("Heal");
  show(panelHealing, !healed);
  show(panelHealFinnished, healed);
}

void UI_WinSoinHero::healForAp() {
  int price = GameManager::Soin_GetAPCost(currentHero);
  if (GameManager::GetFullAp() < price) {
    QCore_UIManager::OpenModal("QCurrencies_NoEnergy_ModalWin",
                               {QData_Enum::ressourceFilter::AP, static_cast<float>(price)});
    return QCore_UIManager::CloseModal(this);
  }
  if (currentHero->GetHealDuration() <= 0) return;
  heal(currentHero, menuHero);
  GameManager::RetirerScore(price);
  theMixer().playOnce(Clip("ui/buy-small"));
  GameManager::SavePartie();
  refresh();
}

void UI_WinSoinHero::heal(const Ptr<Data_Heros>& hero, const Ref<UI_WinMenuHeros>& menu) {
  hero->SoigneTout(true);
  if (!menu) return;
  menu->Refresh_StatsHeros();
  after(menu->object(), 2, weak(menu.get(), &UI_WinMenuHeros::UnlockHealButton));
}

// He is healed also when this window is gone by then.
void UI_WinSoinHero::healByAdvert() {
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::RewardedByPub_SoinHeros_Click, true);
  QAdsSystem_Manager::LookAds(eventType::soinEvent, currentHero->id,
                              [hero = currentHero, menu = menuHero, self = Ref<UI_WinSoinHero>(this)] {
                                heal(hero, menu);
                                if (self) self->refresh();
                              });
}
