// What a developer sees of the board while the debug switches are on: the state of every gem and column, and how fast
// the game runs. The log then tells of each gem that is touched.
#pragma once

#include "engine/draw/Drawable.h"

class Puzzle_Gem;

ENUM(DebugMode, none, all, matches, gridPositions, columns, gemInfos, gui, log, Colors)

class Puzzle_DebugView : public Drawable {
 public:
  DESCRIBED(Puzzle_DebugView, Drawable)

  DebugMode debug = DebugMode::all;  // one theme alone, when there is too much to read

  bool GemAnimations = true;  // Off: gems don't move in their cells while one looks.

  // Every half second: the phone, the frame rate and the points. It shows without the debug switches, too.
  void SwitchFps(bool value);
  void ToggleFps() { SwitchFps(!fpsShow); }
  const std::string& readOut() const { return told; }
  // The next of some phones' widths, and the next frame rate to aim at; round and round.
  void SwitchResolution();
  void SwitchVSync();

  void onFrame() override;
  void draw(Painter& painter, Color tint) override;

 private:
  bool shows(DebugMode theme) const { return debug == DebugMode::all || debug == theme; }
  void write(Painter& painter, Vec2 place, const std::string& text, Color color);

  void tellOfTouched();
  void tellOfPhone();

  bool fpsShow = false, animated = true;
  float aspectratio = 16 / 9.f;  // of the screen, as it was when the read-out began
  float untilTold = 0;
  std::string told;
  Ref<Puzzle_Gem> touched;

  // The last half second.
  float time = 0;
  int frames = 0, rate = 0;
  int selectedResolution = -1, selectedVsync = -1;
  TextLayout layout;
};
