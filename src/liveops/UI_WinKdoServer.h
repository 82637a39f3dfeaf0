// The older browser of gifts: the mascot calls, a tap on him shows them one after the other. It stands in no scene
// today.
#pragma once

#include "core/QMonoSingleton.h"
#include "core/records/QData_Cadeau.h"
#include "engine/ui/Parts.h"

class UI_WinKdoServer final : public QMonoSingleton<UI_WinKdoServer> {
 public:
  DESCRIBED(UI_WinKdoServer, Component)
  using Gifts = List<Ptr<QData_Cadeau>>;

  Ref<Object> UIcarrier;  // all but the mascot
  Ref<Button> VedovObject, nextBtn, prevBtn, closeBtn;
  Ref<Button> simulateBtn;  // in the workshop alone
  Ref<Label> currentKdoName, currentKdoCode, currentKdoDetails;
  Gifts testDatas;  // for developers: one of them comes with each call of Simulate
  Gifts cachedKdos;
  int currentDisplayedKdo = -1;

  static bool IsOpen();
  static void Open(const Gifts& gifts);
  // The mascot brings them; an open browser shows them at once.
  static void VedovAlert(const Gifts& gifts);
  void Simulate();
  void Close();
  void NextCadeau() { turn(1); }
  void PreviousCadeau() { turn(-1); }

  void onCreated() override;

 private:
  void turn(int by);
  void refresh();
};
