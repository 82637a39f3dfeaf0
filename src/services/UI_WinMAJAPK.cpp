#include "services/UI_WinMAJAPK.h"

#include "core/DiveZiz.h"
#include "core/GameManager.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "platform/Links.h"

FIELDS(UI_WinMAJAPK, txt_title, txt_subtitle, txt_consigne, txt_btnGoUpdate, btn_Close, btn_GoUpdate)
FIELDS(UI_WinMiseAJour, hudName_txt, textTelechargementEnCours_txt, updateVersion_txt, tailleUpdate_txt,
       textDownloading_txt, close_btn, telecharger_btn, annulerTelechargement_btn, plusDetails_btn, ok_btn, updates,
       downloading_pb)

void UI_WinMAJAPK::onCreated() {
  QMonoSingleton::onCreated();
  object().active(false);
}

void UI_WinMAJAPK::OpenUI() {
  setText(txt_title, vocab("UI_WinMAJAPK_0"));
  setText(txt_subtitle, vocab("UI_WinMAJAPK_1"));
  setText(txt_consigne, vocab("UI_WinMAJAPK_2"));
  setText(txt_btnGoUpdate, vocab("UI_WinMAJAPK_3"));
  onClick(btn_Close, [this] { CloseUI(); });
  onClick(btn_GoUpdate, [this] { GoUpdate(); });
  if (GameManager::data) GameManager::data->majAPKLastDate = theClock().unixSeconds();
  object().active(true);
}

void UI_WinMAJAPK::CloseUI() {
  if (GameManager::data) GameManager::data->majAPKdelaiCombat = GameManager::majAPKdelaiCombatMax;
  object().active(false);
}

void UI_WinMAJAPK::GoUpdate() {
  openLink(DiveZiz::LienStoreJeu());
  CloseUI();
}

void UI_WinMiseAJour::onStart() {
  setText(telecharger_btn, vocab("button_31"));
  setText(plusDetails_btn, vocab("button_30"));
  setText(annulerTelechargement_btn, vocab("button_16"));
  setText(textTelechargementEnCours_txt, vocab("smalltittle_10"));
}
