#include "liveops/UI_WinPubMissionTavrin.h"

#include "account/GameManager_Report.h"
#include "core/GameManager.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Numbers.h"
#include "engine/file/Settings.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "platform/Links.h"

FIELDS(UI_WinPubMissionTavrin, txt_hudName, txt_hudSmallName, txt_pubInfos, txt_textrecompence, txt_pubRecompense,
       img_pubIconRecompense, img_pubIllustration, btn_plustard, btn_partager, btn_regarder)

void UI_WinPubMissionTavrin::OpenUI(const Ptr<QData_PubMissionTavrin>& mission) {
  if (!mission || !mission->textData) return;
  object().active(true);
  auto text = [&](int option) { return QTrad_Manager::GetTexte(mission->textData->KeyTradAttribut(option), 1); };
  setText(txt_pubInfos, "<color=#FFE27A>" + text(0) + "</color>\n" + text(1));
  int language = GameManager::data->langue();
  if (mission->imagesLang != nullptr && mission->imagesLang.has(language))
    setPicture(img_pubIllustration, mission->imagesLang[language]);
  if (mission->rewards.empty()) return;
  auto& reward = *mission->rewards[0]->reward;
  setText(txt_pubRecompense, GameManager::SpokenNumber(toInt(reward.x)));
  setPicture(img_pubIconRecompense,
             QLootingSystem_RewardManager::GetCurrencyIcon(static_cast<QData_Enum::CurrencyTypes>(reward.code), false));
}

void UI_WinPubMissionTavrin::InitialiseUIComponents() {
  setText(btn_regarder, vocab("button_34"));
  setText(btn_plustard, vocab("button_35"));
  setText(btn_partager, vocab("button_36"));
  setText(txt_hudName, vocab("bigtittle_21"));
  setText(txt_hudSmallName, vocab("smalltittle_39"));
  setText(txt_textrecompence, vocab("smalltittle_40"));
  onClick(btn_partager, [this] { PartagerScreenShotOnRS(); });
  onClick(btn_plustard, [this] { CloseUI(); });
  onClick(btn_regarder, [this] { RegarderVideo(); });
}

void UI_WinPubMissionTavrin::RegarderVideo() { openLink(Settings::text("links.comics")); }

void UI_WinPubMissionTavrin::PartagerScreenShotOnRS() { GameManager::OnTakeScreenshotAndShare(); }
