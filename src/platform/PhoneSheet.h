// A plain sheet that the phone itself lays over every app: its store asks whether to buy, an operator whether to pay.
// Whoever uses it says what is asked; the game gives the sheet a window, since this phone has no screen of its own.
#pragma once

#include "engine/task/Task.h"

struct PhoneSheet {
  std::string title;                 // who asks: the store, an operator
  std::vector<std::string> details;  // lines that are the same in all languages: a name, a number
  std::string price;
  std::string message;  // keys of texts, as the captions: "PhoneSheet_buy"
  std::vector<std::string> choices;

  static constexpr int left = -1;
  // Gives the place of the choice, or `left` when the player goes without one.
  static Answer<int> ask(PhoneSheet sheet);

  // Who shows it. It tells once; false when it can't be shown now. Tests answer themselves.
  using Shower = std::function<bool(const PhoneSheet& sheet, std::function<void(int choice)> answered)>;
  static void setShower(Shower shower);
};
