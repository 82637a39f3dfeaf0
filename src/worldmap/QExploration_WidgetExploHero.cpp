#include "worldmap/QExploration_WidgetExploHero.h"

#include "core/GameManager.h"
#include "core/GameManager_Cost.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "heroes/HeroFrame.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_Confirmation_ModalWin.h"
#include "worldmap/QExploration_Manager.h"
#include "worldmap/QExploration_WinHeroEnExploration.h"

FIELDS(QExploration_WidgetExploHero, img_heroIcon, ground, txt_heroName, txt_state, txt_timeRestant, btn_widgetBtn,
       btn_envoyer, btn_details)

using GameManager::data;

void QExploration_WidgetExploHero::InitWidget(const Ptr<Data_Heros>& hero) {
  _currentHero = hero;
  etat.reset();
  setText(txt_heroName, HeroFrame::name(*hero));
  setPicture(img_heroIcon, HeroFrame::walking(*hero, hero->image));
  setText(btn_envoyer, Data_GameVocab::GetTexte("UI_WinSignalerProbleme_8"));
  setText(btn_details, Data_GameVocab::GetTexte("UI_WinNotifExplorationPerso_7"));
  onClick(btn_widgetBtn, [this] { (etat.value_or(false) ? btn_details : btn_envoyer)->onTap(); });
  onClick(btn_envoyer, [this] { ask(); });
  onClick(btn_details, [this] { QCore_UIManager::OpenModal<QExploration_WinHeroEnExploration>({_currentHero}); });
  onFrame();
}

void QExploration_WidgetExploHero::onFrame() {
  if (!_currentHero) return;
  bool exploring = QExploration_Manager::IsHeroExploring(_currentHero->id);
  if (etat != exploring) draw(exploring);
  bool useful = QExploration_Manager::CheckExplorationPossible(data->continentActu).left();
  if (btn_envoyer) btn_envoyer->interactable = useful;
  const char* state = exploring                ? "UI_WinNotifExplorationPerso_5"
                      : !useful                ? "Exploration_others"
                      : _currentHero->isUnlock ? "Exploration_ready"
                                               : "Exploration_asleep";
  setText(txt_state, Data_GameVocab::GetTexte(state));
  if (txt_state)
    txt_state->color = colorOf(exploring ? "#FFD86B" : useful && _currentHero->isUnlock ? "#C9F58A" : "#CDBDF5");
  float time = exploring ? QExploration_Manager::GetRemainingExploTime(_currentHero->id)
                         : static_cast<float>(GameManager::Exploration_GetDuree(_currentHero));
  setText(txt_timeRestant, GameManager::SpokenTime(toInt(std::max(0.f, time))));
}

// Who is away is seen small, and far off.
void QExploration_WidgetExploHero::draw(bool exploring) {
  etat = exploring;
  if (img_heroIcon) img_heroIcon->object().scale(Vec2{1, 1} * (exploring ? 0.6f : 1));
  show(btn_envoyer, !exploring);
  show(btn_details, exploring);
}

void QExploration_WidgetExploHero::ask() {
  const char* words = _currentHero->isUnlock ? "UI_WinNotifExplorationConfirm_1" : "Exploration_confirm_asleep";
  std::string question = replaced(Data_GameVocab::GetTexte(words), "#X", HeroFrame::name(*_currentHero));
  Action send = [hero = _currentHero] {
    if (data && QExploration_Manager::SendHeroExploration(hero, data->continentActu)) GameManager::SavePartie();
  };
  QCore_UIManager::OpenModal<QNotification_Confirmation_ModalWin>(
      {Data_GameVocab::GetTexte("MenuPerso_0"), question, send, Action(),
       HeroFrame::walking(*_currentHero, _currentHero->image)});
}
