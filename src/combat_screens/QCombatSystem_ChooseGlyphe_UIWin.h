// Breakfast: which glyphs go along, what they cost, and the way into the fight. It stands on a part of the stage
// window, which opens it.
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/Clock.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class QCombatSystem_GlypheInstructions_UIWidget;
class QCombatSystem_GlyphePaiement_UiWidget;
class QCombatSystem_GlyphesList_UIWidget;
class QCombatSystem_SacCombat_UIWidget;
class QCombatSystem_scenarioWidget;
class UI_hudChooseGlyphSlot;
struct Data_Glyphe;
struct Data_Heros;
struct Data_ScenarioCombat;

class QCombatSystem_ChooseGlyphe_UIWin final : public QMonoSingleton<QCombatSystem_ChooseGlyphe_UIWin>,
                                               public ICoreBaseUIWindow {
 public:
  DESCRIBED(QCombatSystem_ChooseGlyphe_UIWin, Component)

  Ref<Button> btnClose, btnReback, btnPlay, btnGlypheInformation;
  Ref<Label> txtEquiperGlyphe, txtBtnPlay;
  Ref<QCombatSystem_GlypheInstructions_UIWidget> glypheInstruction;
  Ref<QCombatSystem_GlyphesList_UIWidget> listGlyphes;
  Ref<QCombatSystem_GlyphePaiement_UiWidget> glyphePaiement;
  Ref<QCombatSystem_SacCombat_UIWidget> listglyphSlots;  // The first one of the scene where none is named.
  Ref<QCombatSystem_scenarioWidget> scenarioWidget;
  Ref<Object> herosIllustrationParent, illustrationHero;
  Color ColorPasAp, ColorassezAp;  // Of the play button.
  Vec3 HeroScale;

  Ptr<Data_Heros> herosActuel;
  Ptr<Data_ScenarioCombat> combatActuel;

  // Ids of hero, stage, stage before it (0 for none) and continent.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args& parameters) override;
  bool RefreshWindow(const Args& parameters) override { return !parameters.empty(); }

  // Puts a glyph into the bag, in place of one of its kind.
  void EquipedGlyph(const Ptr<Data_Glyphe>& glyph);
  void UnEquipedGlyph(const Ref<UI_hudChooseGlyphSlot>& slot);
  void UnEquipedGlyph(const Ptr<Data_Glyphe>& glyph);
  // The item of this glyph in the list; none when it isn't there.
  Ref<Button> GetGlypheButton(int glypheID) const;

  float openFor() const { return static_cast<float>(theClock().realNow() - openedAt); }  // Seconds.

  void onStart() override;
  void onEnabled() override { openedAt = theClock().realNow(); }
  void onDisabled() override;
  void onFrame() override;

 private:
  Task<> OpenWin(int heroID, int ScenarioID, int oldScenarioID, int continentID);
  void DisplayGlyphSlot();
  void RefreshBtnState();
  Task<> ChangeSound(int id, int idContinent);
  void LaunchGame(int heroID, int ScenarioID, int oldScenarioID, int continentID);

  const std::vector<Ref<UI_hudChooseGlyphSlot>>& slots() const;
  Ref<UI_hudChooseGlyphSlot> slotOf(int glyphId) const;
  void countPrice();
  void tellThatItIsFull();
  void fly(const Ptr<Data_Glyphe>& glyph, const UI_hudChooseGlyphSlot& slot, bool back);

  double openedAt = 0;
  Ref<Object> _freeSlotNotifPrefab;  // What was last said about it, while it is shown.
};
