// The device that the game runs on, or acts as running on.
#pragma once

#include "engine/Geometry.h"
#include "engine/type/Enum.h"

ENUM(Platform, Android, IPhone, Desktop)

// The languages that phones can be set to. Chinese: without saying which script.
ENUM(Language, Unknown, Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese, ChineseSimplified,
     ChineseTraditional, Czech, Danish, Dutch, English, Estonian, Faroese, Finnish, French, German, Greek, Hebrew,
     Hindi, Hungarian, Icelandic, Indonesian, Italian, Japanese, Korean, Latvian, Lithuanian, Norwegian, Polish,
     Portuguese, Romanian, Russian, SerboCroatian, Slovak, Slovenian, Spanish, Swedish, Thai, Turkish, Ukrainian,
     Vietnamese)

// Two letters, as servers know the language: "fr". English stands for an unknown one.
std::string codeOf(Language language);

struct Device {
  Platform platform = Platform::Desktop;
  Language language = Language::English;
  std::string name = "Test device", model = "Test model", system = "Test system";
  std::string processor = "Test processor";
  int processors = 8, memory = 4096;  // megabytes
  std::string version = "1.0";        // of the application: at least two numbers
  bool touch = false;                 // fingers, not a mouse
  // Dots at each edge of the screen that the camera or the rounded corners hide.
  float left = 0, bottom = 0, right = 0, top = 0;

  // The part of a screen of this size, in dots, that is never hidden.
  Box safeArea(Vec2 screen) const { return {{left, bottom}, {screen.x - right, screen.y - top}}; }

  // What this machine says of itself; "device.actsAs" in the settings names the platform.
  static Device ofThisMachine();
};

// A plain test device until the program, or a test, puts another in its place.
Device& device();

// Always the same on this device, and on no other.
std::string deviceId();
