#include "worldmap/UI_WinContinent.h"

#include "core/DiveZiz.h"
#include "core/DiveZiz_Time.h"
#include "core/GameManager.h"
#include "core/GameManager_Tuning.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Continent.h"
#include "engine/Clock.h"
#include "heroes/UI_WinWiki.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_CameraBoundsLimiter.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "shell/UI_WinMessageSystem.h"
#include "shell/UI_WinOption.h"
#include "shop/QWPay_Manager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"
#include "storyboard/UI_WinDiapo.h"
#include "worldmap/Comp_Etape.h"
#include "worldmap/Comp_Sleeper.h"
#include "worldmap/QComp_Continent.h"
#include "worldmap/QExploration_Data.h"
#include "worldmap/QExploration_WinExploration.h"
#include "worldmap/UI_WinListContinents.h"
#include "worldmap/UI_WinPopUpNewContinent.h"

FIELDS(UI_WinContinent, cam, lands, loaderImage, btn_Option, btn_Store, btn_voyage, btn_wiki, btn_heros,
       btn_exploration, btn_voyage_PuceIndicator, newPages)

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
  const ScreenTypes wallet{"QCurrencies_WalletMain_Hud"};
  auto bind = [this](const Ref<Button>& button, const char* window, Action open) {
    show(button, QCore_UIManager::IsWindowRegistered(window));
    onClick(button, [this, open] {
      if (timerButton <= 0 || !LoadingManager::LoadingScreenActive()) open();
    });
  };
  bind(btn_Option, "UI_WinOption", [] {
    if (!QStoryboarding_RoleRealisateur::IsAScenarioPlaying()) QCore_UIManager::OpenWindow<UI_WinOption>();
  });
  bind(btn_wiki, "UI_WinWiki", [wallet] { QCore_UIManager::OpenWindow("UI_WinWiki", {}, wallet); });
  bind(btn_heros, "QHeroesManagement_MenuHero_WIN",
       [wallet] { QCore_UIManager::OpenWindow("QHeroesManagement_MenuHero_WIN", {data->heroActuelID}, wallet); });
  bind(btn_Store, "QWPay_UIWin_BaseShops", [] { QWPay_Manager::instance->OpenBoutique(); });
  bind(btn_voyage, "UI_WinListContinents", [wallet] { QCore_UIManager::OpenWindow<UI_WinListContinents>({}, wallet); });
  bind(btn_exploration, "QExploration_WinExploration",
       [wallet] { QCore_UIManager::OpenWindow<QExploration_WinExploration>({}, wallet); });
}

// The ferry waits at the end of the first land, explorers a third of the way.
void UI_WinContinent::showButtons() {
  constexpr int endOfFirstLand = 30;
  show(btn_voyage, data->storyVar >= endOfFirstLand);
  show(btn_exploration, data->storyVar >= GameManager::lvlUnlockMission);
  int finds = 0;
  auto& bags = data->GameSavedEvo->gameEvo->bagagesVoyage;
  if (bags != nullptr)
    for (auto& bag : bags) finds += bag && bag->IdContinent != data->continentActu && !bag->etapesTrouvees.empty();
  auto badge = [](const Ref<Label>& label, int count) {
    setText(label, std::to_string(count));
    if (label) label->object().parent()->active(count > 0);
  };
  badge(btn_voyage_PuceIndicator, finds);
  badge(newPages, UI_WinWiki::notifCount);
}

bool UI_WinContinent::IsFree() {
  auto& map = Instance();
  return map && !map->disableCameraMove && !QCore_UIManager::IsWindowOpened() && !QCore_UIManager::ModalMaskActive() &&
         !QStoryboarding_RoleRealisateur::IsAScenarioPlaying();
}

void UI_WinContinent::onFrame() {
  if (timerButton > 0) timerButton -= theClock().delta();
  if (!data || continents == nullptr || continents.empty() || !DiveZiz::loadingDataOK) return;
  if (!isInit) {
    Init(false);
    return;
  }
  showButtons();
  focus();
  CullKnoobsVisibility();
  tellOfStories();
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

bool UI_WinContinent::hasMap(int id) const {
  return id > 0 && continents.has(id) && continents[id] && continents[id]->goContinent;
}

bool UI_WinContinent::buildLand() {
  btn_Levels = {};
  if (land) land->object().destroy();
  // A newer version may have taken the player to a land that this one doesn't know.
  int& id = data->continentActu;
  if (!hasMap(id)) id = 1;
  if (!hasMap(id) || !lands) return false;
  lands->active(false);  // Nothing on the map looks at the player's progress before it knows its land.
  Object& map = continents[id]->goContinent.copy(*lands);
  auto tellLand = [id](auto& one) {
    if (!one.IdContinent) one.IdContinent = id;
  };
  map.eachInChildren<Comp_Sleeper>(tellLand);
  map.eachInChildren<Comp_Etape>([&](Comp_Etape& marker) {
    tellLand(marker);
    marker.object().active(false);
    btn_Levels.add(&marker);
  });
  lands->active(true);
  land = map.get<QComp_Continent>();
  if (!land) return true;
  land->btnEtapes = btn_Levels;
  if (auto* limiter = cam ? cam->object().get<QCore_CameraBoundsLimiter>() : nullptr) limiter->limits = land->bound;
  return true;
}

// The story that led here stands in the encyclopaedia from now on.
void UI_WinContinent::tellOfStories() {
  if (UI_WinDiapo::news.empty() || !isFocus || !IsFree() || QCore_UIManager::UIOpenned()) return;
  if (QStoryboarding_RoleRealisateur::IsPageUnderWay()) return;
  std::string text = Data_GameVocab::GetTexte(std::exchange(UI_WinDiapo::news, {}));
  std::function<void(float)> read = [](float) { QCore_UIManager::OpenWindow<UI_WinWiki>(); };
  constexpr float seconds = 3;
  constexpr bool leavesTheRestToFingers = true;
  QCore_UIManager::OpenModal<QNotification_ModalWin>(
      {QData_Enum::TypeIconNotif::Infos, text, {}, read, {}, seconds, leavesTheRestToFingers});
}

// A land opens when the story has come to its first stage.
bool UI_WinContinent::storyLeadsTo(int id) const {
  auto stages = DiveZiz::GetScenarioCombats(id, true).result();
  return stages != nullptr && stages.find([](auto& stage) {
    return stage->numeroEtape > 0 && stage->tipe != QData_Enum::TipeCombat::Hardcore &&
           stage->storyVar <= data->storyVar;
  });
}

// Lands and heroes that the player's last fights have opened. A land that sleeps is no news yet.
Task<> UI_WinContinent::tellNews() {
  for (int id = 1; id < continents.size(); ++id)
    if (hasMap(id) && !data->unlocksContinents.contains(id) && storyLeadsTo(id)) GameManager::UnlockContinent(id);
  // One after the other.
  bool told = false;
  auto calm = [] { return IsFree() && !QCore_UIManager::UIOpenned(); };
  List<int> lands;
  if (data->cmptPopNewContinent < 1) lands = data->unlocksNewContinents.copy();
  for (int id : lands) {
    if (!hasMap(id)) continue;
    if (told) co_await until(calm);
    if (!data) co_return;
    if (!data->unlocksNewContinents.contains(id)) continue;  // The ferry has told him meanwhile.
    if (!QCore_UIManager::OpenModal<UI_WinPopUpNewContinent>({continents[id]})) continue;
    told = true;
    data->cmptPopNewContinent = GameManager::nbCombatAvantPopNewContinent;
  }
  while (data && !data->unlocksNewHeros.empty()) {
    if (told) co_await until(calm);
    if (!data || data->unlocksNewHeros.empty()) break;
    int id = data->unlocksNewHeros[0];
    data->unlocksNewHeros.removeAt(0);
    if (data->heroesData.has(id))
      told |= QCore_UIManager::OpenModal<UI_WinMessageSystem>(
          {QData_Enum::TypePopUpPersonaliser::PopUp_HeroDebloquer, data->heroesData[id]});
  }
}
