// Breakfast for those who come from the hero carousel: the bag, a card for each glyph, the price.
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/anim/Animator.h"
#include "engine/task/Task.h"
#include "engine/ui/Parts.h"

class UI_WinChoosePerso;
class UI_hudChooseGlyphSlot;
class UI_hudChooseGlypheItem;
struct Data_Glyphe;

class UI_WinChooseGlyph final : public QMonoSingleton<UI_WinChooseGlyph> {
 public:
  DESCRIBED(UI_WinChooseGlyph, Component)

  Ref<Label> textGlyph, textTitleGlyph, textDescription, textAPToPay, txtRegarderPub, txtPubPossible;
  Picture imgPasAp, imgAssezAp;
  Ref<Button> btnPlay, btnClose, btnRegarderPub;
  Ref<Object> rectContent;
  List<Ref<UI_hudChooseGlypheItem>> listeHudGlypheItem;  // At least as many as there are glyphs.
  Ref<UI_WinChoosePerso> winChoosePerso;
  List<Ref<Animator>> itemAnimator;
  float APToPay = 0;

  void OpenWin(int heroID, int ScenarioID, int oldScenarioID, int continentID);
  void CloseMenu();
  void EquipedGlyph(const Ptr<Data_Glyphe>& glyph);
  void UnEquipedGlyph(const Ref<UI_hudChooseGlyphSlot>& slot);
  void LaunchGame(int heroID, int ScenarioID, int oldScenarioID, int continentID);
  void ReGarderPub(int heroID, int ScenarioID, int oldScenarioID, int continentID);
  void DisplayGlyphSlot();
  Task<> DisplayGlyph(std::function<void(bool)> executeOnENd);
  void RefreshAPToPay();
  void RefreshBtnPubTxt();
  Task<> RefreshBtnState();
  void RollDescription(const Ref<Animator>& animator, int id);
  void DisableExpand(const Ref<Animator>& animator);
  Task<> ChangeSound(int id, int idContinent);

  void onStart() override;
  void onEnabled() override;
  void onDisabled() override;
  void onFrame() override;

 private:
  std::vector<Ref<UI_hudChooseGlyphSlot>> glyphSlot;
  void showOrLaunch(bool found, std::array<int, 4> launch);
};
