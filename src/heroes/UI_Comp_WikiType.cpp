#include "heroes/UI_Comp_WikiType.h"

#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"
#include "core/records/QData_Diapo.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/UI_WinDiapo.h"

FIELDS(UI_Comp_WikiType, txt_nomWikiType, txt_description, btn_compButton, img_illustrationWikiType, UIPartSample)

namespace {

template <class T>
void openPage(const Ptr<T>& item) {
  if (item) QCore_UIManager::OpenWindow("UI_WinWikiHeros", {item}, {"QCurrencies_WalletMain_Hud"});
}

}  // namespace

void UI_Comp_WikiType::Open(const Ptr<Data_Heros>& item) { openPage(item); }
void UI_Comp_WikiType::Open(const Ptr<Data_Warrior>& item) { openPage(item); }
void UI_Comp_WikiType::Open(const Ptr<QData_Diapo>& item) {
  if (item && UI_WinDiapo::Instance()) UI_WinDiapo::Instance()->OpenDiapo(nullptr, {item->id});
}
