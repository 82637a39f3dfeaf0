// Tabs: a button for each panel, of which one shows.
#pragma once

#include "engine/Event.h"
#include "engine/ui/Button.h"

class QCore_TabWidget final : public Component {
 public:
  DESCRIBED(QCore_TabWidget, Component)

  List<Ref<Object>> TabsObjects;  // The panels, when the scene file names them.
  List<std::string> TabsNames;
  bool _tabNamesAsTradKey = false;  // The names are keys of texts.
  // The place of the selected tab; for operations that the scene file names, and for code.
  List<Call> OnTabSelected;
  Event<int> selected;

  // Without handling, the panels stay as they are: whoever listens shows them.
  void InitializeTab(const List<Ref<Object>>& panels, const List<std::string>& butonTexts, bool avoidTabActivationHdl);
  void SelectTab(int indexTab);
  void ClearTabs();
  Ref<Button> GetButton(int index) const;

  void onStart() override;

 private:
  void click(int tab);
  void tell(int tab);

  Ref<Button> _sampleButton;  // Copied for each tab.
  Ref<Object> _buttonHolder;
  std::vector<Ref<Object>> _tabs;
  std::vector<Ref<Button>> _buttonsShown;
  bool _doNotHandleTabsActivation = false;
};
