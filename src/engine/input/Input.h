// What the player does with fingers, mouse and keys. The window tells it, or a test does; what was told counts from the
// next frame on and holds for that whole frame. A mouse is one more finger.
#pragma once

#include "engine/Geometry.h"
#include "engine/type/Enum.h"
#include "engine/type/Ref.h"

class Camera;
class Touchable;
union SDL_Event;

ENUM(TouchPhase, Began, Moved, Stationary, Ended, Cancelled)

struct Touch {
  int finger = 0;
  TouchPhase phase = TouchPhase::Began;
  Vec2 point;     // In pixels, from the lower left corner.
  Vec2 movement;  // Since the last frame.
  Vec2 place;     // For hooks: where the point lies in the world of what is touched.
};

// Back is the phone's own key, and Escape on a keyboard.
ENUM(Key, Back, Enter, Erase, Delete, Left, Right, Home, End)

class Input {
 public:
  // --- Told by the window or a test ---

  void press(Vec2 point, int finger = 0);
  void move(Vec2 point, int finger = 0);
  void release(int finger = 0);
  // The system took the finger for itself: a call, a gesture.
  void cancel(int finger = 0);
  void press(Key key);
  void type(std::string text);
  void turnWheel(float lines);
  // False when the event is none of its business.
  bool handle(const SDL_Event& event);

  // --- Read during a frame ---

  // All fingers on the screen, first come first; those that were just lifted too.
  const std::vector<Touch>& touches() const { return all; }
  // The mouse, or the first finger.
  Vec2 pointer() const { return place; }
  bool pressed() const { return !all.empty() && all[0].phase == TouchPhase::Began; }  // In this frame.
  bool held() const { return !all.empty() && all[0].phase < TouchPhase::Ended; }
  bool released() const { return !all.empty() && all[0].phase == TouchPhase::Ended; }  // In this frame.
  bool pressed(Key key) const { return std::find(keys.begin(), keys.end(), key) != keys.end(); }

  // The control that was touched last, until something else is: a field that is typed in stays selected.
  Touchable* selected() const { return chosen.get(); }
  void select(Touchable* control);
  // Opens the phone's keyboard, or closes it.
  void keyboard(bool open);

  // Takes in what was told, and passes it on to what lies under the fingers. The world calls it first in each frame.
  void step();
  void clear();

 private:
  struct Told {
    enum What { Press, Move, Release, Cancel } what;
    int finger;
    Vec2 point;
  };
  // What a finger that is down has hold of.
  struct Hold {
    int finger;
    Ref<Touchable> target;
    Ref<Camera> through;  // None on the screen itself.
    Vec2 start;
    double since;
    bool unseen = false;  // The second half of a double tap: it may still swipe.
    bool drags = false, done = false;
  };

  void takeIn();
  bool apply(const Told& told);
  void begin(Touch touch);
  void follow(Hold& hold, const Touch& touch);
  void startDrag(Hold& hold, const Touch& touch);
  void letGo(Hold& hold, const Touch& touch);
  void roll();

  std::vector<Told> told;
  std::vector<Touch> all;
  std::vector<Hold> holds;
  Vec2 place;
  std::vector<Key> keys, toldKeys;
  std::string text, toldText;
  float lines = 0, toldLines = 0;
  Ref<Touchable> chosen;
};

Input& theInput();
