#include "worldmap/QExploration_WinExploration.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/QData_Continent.h"
#include "shell/QCore_UIManager.h"
#include "worldmap/QExploration_Data.h"
#include "worldmap/QExploration_Manager.h"
#include "worldmap/QExploration_WidgetExploHero.h"

FIELDS(QExploration_WinExploration, txt_titleWin, txt_descriptionWin, txt_nomContinent, txt_Glyphe, txt_BatailEpic,
       txt_nothingMoreToDiscover, glyphs, stages, trs_listView, widget_heroSlot, closeBtn, backBtn)

using GameManager::data;

bool QExploration_WinExploration::OpenWindow(const Args&) {
  if (!data) return false;
  auto land = DiveZiz::GetContinent(data->continentActu, true).result();
  setText(txt_titleWin, Data_GameVocab::GetTexte("MenuPerso_0"));
  setText(txt_nomContinent, land ? land->textData->nameTitle : "");
  setText(txt_descriptionWin, Data_GameVocab::GetTexte("Exploration_use"));
  setText(backBtn, Data_GameVocab::GetTexte("UI_WinTavrinConnection_8"));
  for (auto& button : {closeBtn, backBtn}) onClick(button, [] { QCore_UIManager::NavigationBack(); });
  if (trs_listView)
    for (auto& hero : data->heroesData)
      if (hero)
        if (auto* row = widget_heroSlot.copy(*trs_listView).get<QExploration_WidgetExploHero>()) row->InitWidget(hero);
  count();
  return true;
}

// Heroes who are still away stay in the list when there is nothing left to find.
void QExploration_WinExploration::count() {
  auto finds = QExploration_Manager::CheckExplorationPossible(data->continentActu);
  auto tell = [](const Ref<Label>& label, const Ref<Slider>& gauge, int found, int all) {
    setText(label, std::to_string(found) + "/" + std::to_string(all));
    if (gauge) gauge->value(all ? static_cast<float>(found) / static_cast<float>(all) : 1);
  };
  tell(txt_Glyphe, glyphs, finds.glyphs, finds.allGlyphs);
  tell(txt_BatailEpic, stages, finds.stages, finds.allStages);
  bool away = data->heroesData.find([](auto& hero) { return hero && QExploration_Manager::IsHeroExploring(hero->id); });
  bool all = finds.glyphs == finds.allGlyphs && finds.stages == finds.allStages;
  setText(txt_nothingMoreToDiscover,
          Data_GameVocab::GetTexte(all ? "Exploration_complete" : "UI_WinNotifExplorationAnnuler_1"));
  show(trs_listView, finds.left() || away);
  show(txt_nothingMoreToDiscover, !finds.left() && !away);
}

void QExploration_WinExploration::onCreated() {
  auto returned = weak(this, [this](QExploration_Manager::Bag bag) {
    makesRoom |= !bag->etapesTrouvees.empty() && data && bag->etapesTrouvees[0].x == data->continentActu;
  });
  home = QExploration_Manager::OnMissionEndedByTime.add(returned);
  called = QExploration_Manager::OnMissionEndedQuickly.add(returned);
}

void QExploration_WinExploration::onDestroyed() {
  QExploration_Manager::OnMissionEndedByTime.remove(home);
  QExploration_Manager::OnMissionEndedQuickly.remove(called);
}

void QExploration_WinExploration::onFrame() {
  count();
  if (makesRoom && !QCore_UIManager::IsModalOpened()) QCore_UIManager::CloseWindow<QExploration_WinExploration>();
}
