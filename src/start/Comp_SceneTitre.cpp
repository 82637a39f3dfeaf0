#include "start/Comp_SceneTitre.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/QWebManager.h"
#include "engine/Clock.h"
#include "engine/anim/Animator.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/object/Call.h"
#include "engine/object/World.h"
#include "heroes/Wiki_Manager.h"
#include "liveops/GiftManager.h"
#include "platform/Device.h"
#include "save/OnlineSaveManager.h"
#include "services/Consent.h"
#include "services/NotificationManager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/SoundManager.h"
#include "shell/UI_WinOption.h"

FIELDS(Comp_SceneTitre, goFlash, goAccueil, loader, offline, btnTapToPass, btnSkip, btnOption, btnNewGame, btnLancerAP,
       textVersion, delayFlash)
ACTIONS(Comp_SceneTitre, OnBtnNewGame)

using DiveZiz::Log;
using QAnalytic_Manager::SendEvent;
using QData_Enum::AnalyticEvent;
using QData_Enum::ModeGameplay;

namespace {

constexpr char recoverWindow[] = "UI_WinConnectionForGetOnlineSave";

}  // namespace

void Comp_SceneTitre::InitSystem() {
  if (SoundManager::instance) SoundManager::instance->InitBGM();
  NotificationManager::Initialize("main", "SELVANE ZVX", "The main channel", 0);
  NotificationManager::ClearAllNotifications();
  Wiki_Manager::Initialise();
  GiftManager::Inits();
}

// --- Life ---

void Comp_SceneTitre::onCreated() { Instance = this; }
void Comp_SceneTitre::onEnabled() { show(goAccueil, true); }

void Comp_SceneTitre::onStart() {
  Log("Langue {0}", GameManager::data->langue());
  Log("[Session] Je suis l'écran titre et j'ai attendu");
  SendEvent(AnalyticEvent::Game_OpennedSceneTitre, true);
  GameManager::data->modeGameplay = +ModeGameplay::TitreLogo;
  InitSystem();
  show(btnOption, false);
  show(textVersion, false);
  show(offline, false);
  Hide_UI_SceneTitre_element();
  onClick(btnTapToPass, [this] { LaunchSceneContinent(); });
  onClick(btnOption, [this] { OnBtnOption(); });
  onClick(btnLancerAP, [this] { OnLancerAnciennePartie(); });
  onClick(btnSkip, [this] { OnBtnSkip(); });
  tellWhatIsMissing();
}

void Comp_SceneTitre::onFrame() {
  if (!DiveZiz::loadingDataOK) return;
  setText(textVersion, "version " + device().version);
  setText(btnTapToPass, Data_GameVocab::GetTexte("Scene_Titre_2"));
  setText(btnLancerAP, Data_GameVocab::GetTexte("Scene_Titre_3"));
  show(loader, false);
  if (animIsFinish) return Switch_UI_State();
  delayFlash -= theClock().realDelta();
  if (delayFlash <= 0 || etatActuel == animState::boucle) endOpening();
}

void Comp_SceneTitre::endOpening() {
  animIsFinish = true;
  show(goFlash, false);
  show(btnSkip, false);
  show(btnOption, true);
  show(textVersion, true);
}

// --- Buttons ---

bool Comp_SceneTitre::IsThereAnSessionUiOpen() const {
  if (OnlineSaveManager::_recuperationState == OnlineRecuperationSaveState::inprogress) return true;
  return std::any_of(list_ui_session.begin(), list_ui_session.end(), [](auto& one) { return one && one->active(); });
}

// Such a window may open late, and the way into the game must come back when it closes.
void Comp_SceneTitre::Switch_UI_State() {
  bool hide = IsThereAnSessionUiOpen();
  if (hidden == hide) return;
  hidden = hide;
  hide ? Hide_UI_SceneTitre_element() : Show_UI_SceneTitre_element();
}

void Comp_SceneTitre::Hide_UI_SceneTitre_element() {
  show(btnLancerAP, false);
  show(btnTapToPass, false);
}

void Comp_SceneTitre::Show_UI_SceneTitre_element() {
  Action accepted = weak(this, [this] {
    auto& client = QworldServer_Manager::instance;
    bool identified = client && client->Verify_qwUserInfos() && client->qwUserInfos->isIdentified();
    show(btnTapToPass, true);
    bool canSignIn = QCore_UIManager::IsWindowRegistered("QWorld_UIWin_Presentationqw");
    show(btnLancerAP, !identified && canSignIn && QCore_UIManager::IsWindowRegistered(recoverWindow));
  });
  Action refused = weak(this, [this] { show(btnTapToPass, true); });
  if (sharesData()) return accepted();
  if (!askForConsent(accepted, refused)) refused();
}

void Comp_SceneTitre::LaunchSceneContinent() { LoadingManager::leave(ModeGameplay::TitreLogo); }

void Comp_SceneTitre::OnBtnOption() { QCore_UIManager::OpenWindow<UI_WinOption>(); }

void Comp_SceneTitre::OnLancerAnciennePartie() {
  SendEvent(AnalyticEvent::Game_Click_RecupSave, true);
  QCore_UIManager::OpenWindow(recoverWindow);
}

void Comp_SceneTitre::OnBtnSkip() {
  auto* picture = goAccueil ? goAccueil->get<Animator>() : nullptr;
  if (!goAccueil || etatActuel == animState::boucle) return;
  bool first = etatActuel == animState::intro;
  if (picture) picture->play(first ? "Acceuil_titre_Image_BoucleBegins" : "Acceuil_titre_Image_boucle");
  etatActuel = first ? animState::boucleBegin : animState::boucle;
}

void Comp_SceneTitre::OnBtnNewGame() {
  GameManager::asyncScene.clear();
  std::string save = Folders::data() + "/SelvaneZVXSaves_0";
  if (!Files::exists(save)) return;
  Files::remove(save);
  theWorld().load(GameManager::nameSceneTitre);
}

// The game goes on without internet. The player only has to know why some of it sleeps.
Task<> Comp_SceneTitre::tellWhatIsMissing() {
  Task<bool> looking = QWebManager::CheckInternet();
  bool online = co_await looking;
  auto& client = QworldServer_Manager::instance;
  if ((online && !(client && client->qwServerIsDown)) || !offline) co_return;
  // Not behind the question about the data.
  co_await until([this] { return hidden && !QCore_UIManager::UIOpenned(); });
  setText(Ref<Label>(offline->inChildren<Label>()), Data_GameVocab::GetTexte("Scene_Titre_Offline"));
  show(offline, true);
  co_await realSeconds(6);
  show(offline, false);
}
