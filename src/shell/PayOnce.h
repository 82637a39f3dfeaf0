// A turn at paying. There is one for the whole game, so a double tap, a slow phone or a window that is opened again
// never spends twice. Who pays takes it, and holds it for as long as the purchase is under way:
//
//   static Task<> buy(int price) {  // static: what pays goes on without its window
//     PayOnce turn;
//     if (!turn) co_return;
//     ...
//   }
#pragma once

class PayOnce {
 public:
  // None while somebody has it, and while the game is on its way to another scene.
  PayOnce();
  ~PayOnce();
  PayOnce(const PayOnce&) = delete;
  PayOnce& operator=(const PayOnce&) = delete;

  explicit operator bool() const { return mine; }

 private:
  inline static bool taken;
  bool mine;
};
