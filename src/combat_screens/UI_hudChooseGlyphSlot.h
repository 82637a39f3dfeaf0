// One place in the bag of breakfast: open from so many stars on, empty or with a glyph. Who changes the bag tells it to
// look again.
#pragma once

#include "engine/anim/Animator.h"
#include "engine/ui/Parts.h"

struct Data_Glyphe;

class UI_hudChooseGlyphSlot final : public Component {
 public:
  DESCRIBED(UI_hudChooseGlyphSlot, Component)

  int prixVostra = 0;
  bool isOccupied = false, isBlock = false;  // isBlock: the player lacks the stars.
  Ptr<Data_Glyphe> dataGlyph;

  Ref<Object> goLock, goVostra, SlotPrice, glypheImage;
  Ref<Image> glyphIcon;
  Ref<Label> textVostra, textCountGlyphes;
  Ref<Button> btnSlot;     // Its own button and animator where none are named.
  Ref<Animator> animator;  // States "Glyph_On", "Glyph_Appear", "Glyph_Disappear".

  void RefreshSlot();
  // Puts a glyph in, or takes it out, in a way that is seen.
  void Take(const Ptr<Data_Glyphe>& glyph);
  void Empty();

  void onEnabled() override;
  void onStart() override;

 private:
  void play(const char* state);
};
