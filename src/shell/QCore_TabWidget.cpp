#include "shell/QCore_TabWidget.h"

#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Number.h"
#include "core/QTrad_Manager.h"
#include "engine/object/SceneFile.h"
#include "engine/ui/Parts.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QCore_TabWidget, TabsObjects, TabsNames, _tabNamesAsTradKey, OnTabSelected, _sampleButton, _buttonHolder)
ACTIONS(QCore_TabWidget, SelectTab)

void QCore_TabWidget::onStart() {
  if (TabsObjects.empty() || object().children().empty()) return;
  List<std::string> names = TabsNames.copy();
  if (_tabNamesAsTradKey)
    for (auto& name : names) name = Data_GameVocab::GetTexte(name);
  InitializeTab(TabsObjects, names, false);
}

void QCore_TabWidget::InitializeTab(const List<Ref<Object>>& panels, const List<std::string>& butonTexts,
                                    bool avoidTabActivationHdl) {
  DiveZiz::Log("upgrade heros   init now ");
  if (!_sampleButton || !_buttonHolder) return;
  _doNotHandleTabsActivation = avoidTabActivationHdl;
  ClearTabs();
  if (panels == nullptr || panels.empty()) return;
  for (int i = 0; i < panels.size(); ++i) {
    Object& made = copy(_sampleButton->object(), *_buttonHolder);
    made.active(true);
    Button& button = *made.get<Button>();
    button.onClick([this, i] { click(i); });
    button.interactable = i != 0;
    _buttonsShown.push_back(button);
    _tabs.push_back(panels[i]);
    if (DiveZiz::IsInRange(butonTexts, i)) setText(Ref<Label>(made.inChildren<Label>(false)), butonTexts[i]);
    if (!_doNotHandleTabsActivation) show(panels[i], i == 0);
  }
  tell(0);
  _buttonHolder->toFront();
}

// During a lesson only the tab that it waits for reacts.
void QCore_TabWidget::click(int tab) {
  using Lesson = QStoryboarding_RoleRealisateur;
  if (!Lesson::IsAScenarioPlaying() || Lesson::WaitingThisButton == GetButton(tab)) SelectTab(tab);
}

void QCore_TabWidget::SelectTab(int indexTab) {
  for (int i = 0; auto& button : _buttonsShown) {
    if (button) button->interactable = i != indexTab;
    ++i;
  }
  if (!_doNotHandleTabsActivation) {
    for (auto& panel : _tabs) show(panel, false);
    if (DiveZiz::IsInRange(_tabs, indexTab)) show(_tabs[indexTab], true);
  }
  tell(indexTab);
}

void QCore_TabWidget::tell(int tab) {
  callAll(OnTabSelected, tab);
  selected(tab);
}

void QCore_TabWidget::ClearTabs() {
  for (auto& button : _buttonsShown)
    if (button) button->object().destroy();
  _buttonsShown.clear();
  _tabs.clear();
}

Ref<Button> QCore_TabWidget::GetButton(int index) const {
  return DiveZiz::IsInRange(_buttonsShown, index) ? _buttonsShown[index] : nullptr;
}
