// All that was found behind one door of the encyclopaedia, one entry after the other.
#pragma once

#include "core/QData_Enum_Screens.h"
#include "core/QMonoSingleton.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class UI_Comp_WikiType;

class UI_WinWikiType final : public QMonoSingleton<UI_WinWikiType>, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinWikiType, Component)

  Ref<Label> titleBigTxt, titleSmallTxt, txt_BtnBack;
  Ref<Button> backBtn, closeBtn;
  Ref<Object> UIPartSample;  // copied for each entry, beside it
  Ref<Object> empty;         // nothing was found yet
  List<Ref<UI_Comp_WikiType>> listWikitype;

  // Slideshows, heroes or enemies; `typeWiki` is a WikiType.
  template <class T>
  static void Open(const List<Ptr<T>>& items, int typeWiki);

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override;
  bool RefreshWindow(const Args& parameters) override { return OpenWindow(parameters); }

 private:
  template <class T>
  Task<> fill(List<Ptr<T>> items, Cancel stop);
  Cancel cts;
};
