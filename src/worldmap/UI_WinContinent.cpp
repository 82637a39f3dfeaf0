#include "worldmap/UI_WinContinent.h"

#include "core/DiveZiz.h"
#include "core/DiveZiz_Data.h"
#include "core/DiveZiz_Time.h"
#include "core/GameManager.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_Continent.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "heroes/Data_Heros.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_CameraBoundsLimiter.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinOption.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"
#include "worldmap/Comp_Etape.h"
#include "worldmap/QComp_Continent.h"

FIELDS(UI_WinContinent, cam, lands, loaderImage, btn_Option, btn_Store, btn_voyage, btn_wiki, btn_heros)

using GameManager::data;

void UI_WinContinent::SetPreviousDate() {
  if (!data) return;
  previousDate = DiveZiz::TimestampToDateTime(data->sessionDateLastEnd, false).day();
  DiveZiz::Log("Previous Date setted");
}

// --- Life ---

void UI_WinContinent::onCreated() {
  QMonoSingleton::onCreated();
  LoadingManager::PreventLoadingClose(false);
  show(loaderImage, true);
}

void UI_WinContinent::onStart() {
  bindButtons();
  if (!data) return;
  arrive();
  continents = DiveZiz::GetAllContinent(false).result();
}

void UI_WinContinent::bindButtons() {
  auto bind = [this](const Ref<Button>& button, const char* window, Action open) {
    show(button, QCore_UIManager::IsWindowRegistered(window));
    onClick(button, [this, open] {
      if (timerButton <= 0) open();
    });
  };
  bind(btn_Option, "UI_WinOption", [] {
    if (!QStoryboarding_RoleRealisateur::IsAScenarioPlaying()) QCore_UIManager::OpenWindow<UI_WinOption>();
  });
  bind(btn_wiki, "UI_WinWiki", [] { QCore_UIManager::OpenWindow("UI_WinWiki"); });
  bind(btn_heros, "QHeroesManagement_MenuHero_WIN", [] {
    QCore_UIManager::OpenWindow("QHeroesManagement_MenuHero_WIN", {data->heroActuelID}, {"QCurrencies_WalletMain_Hud"});
  });
  bind(btn_Store, "QWPay_UIWin_BaseShops", [] { QCore_UIManager::OpenWindow("QWPay_UIWin_BaseShops"); });
  bind(btn_voyage, "UI_WinListContinents", [] { QCore_UIManager::OpenWindow("UI_WinListContinents"); });
}

void UI_WinContinent::onFrame() {
  if (timerButton > 0) timerButton -= theClock().delta();
  if (!data || continents == nullptr || continents.empty() || !DiveZiz::loadingDataOK) return;
  if (!isInit) {
    Init(false);
    return;
  }
  focus();
  CullKnoobsVisibility();
  for (auto& hero : data->heroesData)
    if (hero) hero->UpdateRegenTpsReel();
}

// --- The land ---

Task<> UI_WinContinent::Init(bool fromTravel) {
  if (initializing || !data) co_return;
  initializing = true;
  data->modeGameplay = +QData_Enum::ModeGameplay::Continent;
  bool built = buildLand();
  if (built) {
    idLastEtape = nextThing();
    placeCamera(fromTravel);
    RefreshAllKnob(true, -1, true);
  }
  GameManager::CheckHeroUnlock();
  GameManager::CheckUnlockGlyphe();
  tellNews();
  if (!built) {
    co_await seconds(2);
    show(loaderImage, false);
  }
  initializing = isFocus = false;
  isInit = true;
}

bool UI_WinContinent::buildLand() {
  btn_Levels = {};
  if (land) land->object().destroy();
  int id = data->continentActu;
  if (id < 1 || !continents.has(id) || !continents[id] || !continents[id]->goContinent || !lands) return false;
  Object& map = continents[id]->goContinent.copy(*lands);
  land = map.get<QComp_Continent>();
  if (!land) return true;
  map.eachInChildren<Comp_Etape>([&](Comp_Etape& marker) {
    marker.object().active(false);
    btn_Levels.add(&marker);
  });
  land->btnEtapes = btn_Levels;
  if (auto* limiter = cam ? cam->object().get<QCore_CameraBoundsLimiter>() : nullptr) limiter->limits = land->bound;
  return true;
}

void UI_WinContinent::tellNews() {}
