// Breakfast in the fight: a row of slots, each with a glyph and how many bites are left. It also saves a hero who would
// fall asleep, as long as there is something in it that heals.
#pragma once

#include "engine/task/Task.h"
#include "engine/ui/Button.h"

class QItemCollection_BouffeConsomableCombatWidget;
struct Data_Glyphe;
struct Data_Heros;
struct Data_RegionCombat;

class QItemCollection_SacCombat final : public Component {
 public:
  DESCRIBED(QItemCollection_SacCombat, Component)

  inline static Ref<QItemCollection_SacCombat> _instance;

  std::vector<Ref<QItemCollection_BouffeConsomableCombatWidget>> Slots;
  std::vector<std::pair<Ptr<Data_Glyphe>, int>> SlotCounts;  // by slot
  int state = -1;                                            // -1: never filled, 0: being filled, 1: ready

  // What the player packed, then what region and stage give, then more.
  static Task<> InitSacCombat(Ptr<Data_RegionCombat> region, std::vector<int> moreGlyphes = {});
  static void ConsumeGlyphe(int glypheID);
  static int GetGlypheCount(int glypheID);
  static Ptr<Data_Glyphe> GetGlypheData(int glypheID);
  static Ref<Button> GetSlotButton(int id);
  static void ResetGlypheAfterDefeat(int glypheID, int count);
  bool CanAutoHeal();

  void onCreated() override;
  void onEnabled() override { watch(); }
  void onFrame() override { watch(); }
  void onDisabled() override;

 private:
  // Looks after whoever fights now.
  void watch();
  Ptr<Data_Heros> watched;
};
