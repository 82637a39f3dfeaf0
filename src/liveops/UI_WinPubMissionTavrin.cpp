#include "liveops/UI_WinPubMissionTavrin.h"

#include "account/GameManager_Report.h"
#include "core/QTrad_Manager.h"

FIELDS(UI_WinPubMissionTavrin, txt_hudName, txt_hudSmallName, txt_textrecompence, btn_plustard, btn_partager,
       btn_regarder)

void UI_WinPubMissionTavrin::InitialiseUIComponents() {
  setText(btn_regarder, vocab("button_34"));
  setText(btn_plustard, vocab("button_35"));
  setText(btn_partager, vocab("button_36"));
  setText(txt_hudName, vocab("bigtittle_21"));
  setText(txt_hudSmallName, vocab("smalltittle_39"));
  setText(txt_textrecompence, vocab("smalltittle_40"));
  onClick(btn_partager, [this] { PartagerScreenShotOnRS(); });
}

void UI_WinPubMissionTavrin::PartagerScreenShotOnRS() { GameManager::OnTakeScreenshotAndShare(); }
