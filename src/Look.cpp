#include "Look.h"

#include "combat/FightPreview.h"
#include "combat/QCombat_Manager.h"
#include "combat_screens/older/UI_WinChooseGlyph.h"
#include "combat_screens/older/UI_WinChoosePerso.h"
#include "combat_screens/older/UI_WinDefaiteContinuer.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Preview.h"
#include "engine/draw/Screen.h"
#include "engine/file/Settings.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "heroes/older/OlderHeroes.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "platform/Adverts.h"
#include "services/AdvertClip.h"
#include "services/DlcHandler.h"
#include "services/QAdsSystem_Manager.h"
#include "services/SpecialOffer.h"
#include "services/UI_WinMAJAPK.h"
#include "services/UpdateWin.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/UI_WinOption.h"
#include "shop_screens/older/GatewayScreens.h"
#include "storyboard/UI_WinDiapo.h"
#include "workshop/OlderShop.h"
#include "worldmap/QExploration_Manager.h"

namespace {

Args presentHero(const Args&) { return {GameManager::data->heroActuelData}; }

// Of the older gateway: for ten bolts in Cameroon, or --with bolts_usd.
Args olderPayment(const Args& with) {
  auto payment = OlderShop::payment(arg<std::string>(with, 0, "bolts_xaf"));
  payment->transaction_id = "1";
  return {payment, GatewayScreens::marketOf(*payment)};
}

// Most windows hear from --with what they are about. These know it from other options, or want what nobody can type.
const std::map<std::string, Args (*)(const Args& with)> subjects{
    {"QCombatSystem_ChooseEtape_UiWin",
     [](const Args& with) {
       auto& game = *GameManager::data;
       return with.empty() ? Args{GameManager::scenCombatActuel, game.heroActuelID, game.continentActu} : with;
     }},
    {"UI_WinVictory",
     [](const Args&) {
       auto& stage = GameManager::scenCombatActuel;
       return Args{stage ? stage->illustrationForcer : Picture()};
     }},
    {"QCombatSystem_Defaite_UIWin",
     [](const Args& with) {
       if (!with.empty()) return with;
       GameManager::data->heroActuelData->mort = true;
       return presentHero(with);
     }},
    {"UI_WinHeroBloquer", presentHero},
    {"UI_WinHeroDebloquer", presentHero},
    {"UI_WinSoinHero", presentHero},
    {"QExploration_WinHeroEnExploration",
     [](const Args& with) {
       QExploration_Manager::SendHeroExploration(GameManager::data->heroActuelData, 1);
       return presentHero(with);
     }},
    // Of bolts; with a price, of AP.
    {"QCurrencies_NoEnergy_ModalWin",
     [](const Args& with) {
       using QData_Enum::ressourceFilter;
       if (with.size() > 1) return with;
       auto price = static_cast<float>(arg<int>(with, 0));
       return Args{price > 0 ? ressourceFilter::AP : ressourceFilter::Energy, price};
     }},
    {"UI_WinPaySystem", olderPayment},
    {"UI_WinPaymentVerify", olderPayment},
    {"UI_WinPaymentPending", olderPayment},
    {"UI_WinPaymentNotif", [](const Args& with) { return Args{olderPayment(with)[0]}; }},
    {"UI_WinPaymentWaiting", olderPayment},
    {"UI_WinPaymentRetrieveNumber", olderPayment},
    {"UI_WinProductCrossMedia", [](const Args&) { return Args{OlderShop::payment("comic_xaf")->packs[0]}; }},
    // With 1, no advert ever comes: touch "Dream", and see it search.
    {"QAdsSystem_RewardedDreams_UIWin",
     [](const Args& with) {
       QAdsSystem_Manager::evaluateSpecialOffer();
       if (arg<int>(with, 0)) Adverts::behaviour = Behaviour::Silent;
       return with;
     }},
    {"AdvertClip", [](const Args&) { return Args{AdvertClip::Ended([](bool) {})}; }},
};

Args subjectOf(const std::string& name, const Args& with) {
  auto subject = subjects.find(name);
  return subject == subjects.end() ? with : subject->second(with);
}

bool mustOpen(const std::string& name, bool opens) {
  if (!opens) throw std::runtime_error(name + " didn't open. If no error above says why, it wants arguments: --with");
  return true;
}
bool showWindow(const std::string& name, const Args& with) {
  return mustOpen(name, QCore_UIManager::OpenWindow(name.c_str(), subjectOf(name, with)));
}
bool showModal(const std::string& name, const Args& with) {
  return mustOpen(name, QCore_UIManager::OpenModal(name.c_str(), subjectOf(name, with)));
}

// Some windows are none of the interface's manager: they open by themselves.
Object& withoutManager(const std::string& name) {
  auto& canvas = theWorld().scene().addChild("canvas").add<Canvas>();
  canvas.match = Screen::size().x / Screen::size().y < 0.5625f ? 0 : 1;
  Object& window = Template(name).copy(canvas.object());
  window.active(true);
  theWorld().frame(0);
  return window;
}

// The older windows around a fight open once --stage has said which fight. "--with 1" lost it for want of turns.
bool showOlder(const std::string& name, const Args& with) {
  auto& stage = GameManager::scenCombatActuel;
  if (!stage) return false;
  Object& window = withoutManager("fight/older/" + name);
  auto& game = *GameManager::data;
  if (auto* heroes = window.get<UI_WinChoosePerso>()) heroes->OpenMenu(stage, game.heroActuelID, 1, -1, nullptr);
  if (auto* glyphs = window.get<UI_WinChooseGlyph>()) glyphs->OpenWin(game.heroActuelID, stage->id, 0, 1);
  if (auto* defeat = window.get<UI_WinDefaiteContinuer>())
    game.heroActuelData->mort = true, defeat->OpenWin(arg<int>(with, 0));
  return true;
}

// What tells of a new version. "--with 1" to 4: it comes, it is here, it failed, the game can't go on without.
bool showUpdate(const std::string& name, const Args& with) {
  if (name == "feature") return false;
  Object& window = withoutManager("updates/" + name);
  auto panel = static_cast<UI_WinUpdate::Panel>(arg<int>(with, 0));
  if (auto* update = window.get<UI_WinUpdate>()) {
    UpdateInfos release;
    release.releaseName = "Selvane";
    release.infosUrl = Settings::text("links.comics");
    if (!DlcHandler::Instance) DlcHandler::Instance = make<DlcHandler>();
    DlcHandler::Instance->lastCheck = {release};
    if (panel == UI_WinUpdate::Panel::Required)
      update->OpenForDownloadRequired(nullptr);
    else
      update->Open(2, 1, nullptr), update->SwitchPanel(panel);
  }
  if (auto* older = window.get<UpdateWin>()) older->Open("2.0", 1 << 20, nullptr);
  if (auto* store = window.get<UI_WinMAJAPK>()) store->OpenUI();
  return true;
}

// "11-3" is the third slide of story 11.
bool showSlide(const std::string& name, const Args&) {
  int story = std::atoi(name.c_str()), slide = 1;
  if (auto dash = name.find('-'); dash != name.npos) slide = std::atoi(name.c_str() + dash + 1);
  UI_WinDiapo::listDiapo = {story};
  UI_WinOption::isReview = 1;  // It may have been seen.
  theWorld().load("Scene_Diapo");
  theWorld().frame(0);
  for (; slide > 1; --slide) UI_WinDiapo::Instance()->btnNext->click();
  return true;
}

bool showDialog(const std::string& name, const Args&) {
  auto dialog = valueOf<QData_Enum::notificationName>(name);
  if (dialog) QNotificationPopUp_Manager::ShowNotif(*dialog);
  return dialog.has_value();
}

bool showBanner(const std::string& name, const Args&) {
  auto banner = valueOf<QData_Enum::TypeNotif>(name);
  return banner && QCore_UIManager::OpenModal("QNotification_ModalWin", {*banner});
}

bool showFight(const std::string& name, const Args&) { return FightPreview::show(name); }

// How the game shows what a folder holds. The last five hold no files: their names say what the game makes.
const std::map<std::string, bool (*)(const std::string& name, const Args& with)> folders{
    {"windows", showWindow},            // "windows/UI_WinOption"
    {"modals", showModal},              // "modals/UI_WinSoinHero"
    {"fight/older", showOlder},         // "fight/older/defeat"
    {"heroes/older", showOlderHeroes},  // "heroes/older/sheet"
    {"updates", showUpdate},            // "updates/UI_WinUpdate"
    {"slides", showSlide},              // "slides/11-3"
    {"dialogs", showDialog},            // "dialogs/infos_NewEvent"
    {"banners", showBanner},            // "banners/Info_TipShare"
    {"fights", showFight},              // "fights/skill-4"
};

// False for all other names: they are drawn as the templates that they are.
bool showScreen(const std::string& name, const Args& with) {
  std::size_t slash = name.rfind('/');
  auto folder = folders.find(name.substr(0, slash));
  return folder != folders.end() && folder->second(name.substr(slash + 1), with);
}

// The player whose game the picture shows.
const std::map<std::string, std::function<void(int)>> playerOptions{
    // He is there. Options that speak of stages mean this land's, and come after it.
    {"--land",
     [](int id) {
       GameManager::UnlockContinent(id);
       GameManager::data->unlocksNewContinents.clear();  // He has heard of it.
       GameManager::data->continentActu = id;
     }},
    {"--stars",
     [](int stars) {
       GameManager::EtoileUpdate(stars);
       GameManager::CheckHeroUnlock();
       GameManager::CheckUnLockSkills();
     }},
    {"--stage",
     [](int id) {
       int land = GameManager::data->continentActu;
       auto& stage = GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(id, land, false).result();
       stage->CreateEvoMission(land, false, false);
       GameManager::data->storyVar = GameManager::data->GameSavedEvo->gameEvo->storyVar = std::max(2, stage->storyVar);
       QCombat_Manager::statsCombat = make<Data_StatsCombat>();
       QCombat_Manager::listeDataWarrior = stage->ennemisData;
     }},
    // So many of the story's stages are won, with all their stars.
    {"--won",
     [](int stages) {
       for (int land : GameManager::data->unlocksContinents)
         for (auto& stage : DiveZiz::GetScenarioCombats(land, true).result()) {
           if (stage->tipe == QData_Enum::TipeCombat::Hardcore || stage->storyVar < 0 || stage->storyVar >= stages)
             continue;
           auto progress = GameManager::GetEvoMission(land, stage->id);
           progress->isLevelPass = true;
           progress->objectifsOK = {true, true, true};
         }
       GameManager::data->storyVar = GameManager::data->GameSavedEvo->gameEvo->storyVar = stages;
       GameManager::data->dejaplay = stages > 0;
       GameManager::EtoileUpdate(3 * stages);
     }},
    // Foes that were woken up; more than there are is a win with all its wishes.
    {"--beaten",
     [](int foes) {
       auto& stats = *QCombat_Manager::statsCombat;
       stats.totalEnnemiVaincus = std::min(foes, QCombat_Manager::listeDataWarrior.size());
       stats.hitComboMax = 3 * foes;
       QCombat_Manager::timeSession = 82;
       auto& mission = *GameManager::missionActuelle;
       for (int i = 0; i < 3; ++i)
         mission.objectifsOK[i] =
             foes - stats.totalEnnemiVaincus >= i && foes >= QCombat_Manager::listeDataWarrior.size();
     }},
    {"--points", [](int points) { GameManager::data->scoreCombat = points; }},
    {"--ap", [](int points) { GameManager::ScoreUpdate(points, true, true); }},
    // So many gifts wait for the player.
    {"--gifts",
     [](int count) {
       using namespace QLootingSystem_RewardManager;
       using QData_Enum::CurrencyTypes;
       constexpr auto source = RewardSource::SuccesInGame;
       const Ptr<QVectorN> some[] = {
           MakeCurrencyReward(source, CurrencyTypes::AP, 1000), MakeCurrencyReward(source, CurrencyTypes::Energie, 5),
           MakeConsummableReward(source, 3, 1), MakeCurrencyReward(source, CurrencyTypes::Energie, -2),
           MakeCurrencyReward(source, CurrencyTypes::AP, 1234567)};
       for (int i = 0; i < count; ++i) AddReward(make<QVectorN>(*some[i % std::size(some)]));
     }},
    {"--bolts", [](int count) { GameManager::data->data_Energie->vodavazNormaux = count; }},
    {"--hero", [](int id) { GameManager::SwapHeros(id); }},
    {"--story",
     [](int step) {
       GameManager::data->storyVar = GameManager::data->GameSavedEvo->gameEvo->storyVar = step;
       GameManager::data->dejaplay = true;
     }},
    {"--met",
     [](int count) {
       for (int id = 1; id <= count; ++id) GameManager::data->enemisRencontres.add(id);
       for (int id = 1; id <= 14; ++id) GameManager::data->diaposVues.add(id);
     }},
    {"--health",
     [](int points) { GameManager::data->heroActuelData->statsval[+QData_Enum::StatsValName::HP] = points; }},
    {"--level",
     [](int level) {
       using QData_Enum::StatsValName;
       auto& hero = GameManager::data->heroActuelData;
       for (auto stat : {StatsValName::HPMax, StatsValName::Force, StatsValName::Defense})
         hero->StatsLevelUpSetLevel(+stat, level, false);
     }},
};

}  // namespace

bool changePlayer(const std::string& option, int value) {
  auto found = playerOptions.find("--" + option);
  if (found != playerOptions.end()) found->second(value);
  return found != playerOptions.end();
}

int look(std::vector<std::string> words) {
  auto language = QData_Enum::Langue::Francais;
  if (auto option = std::find(words.begin(), words.end(), "--language"); words.end() - option > 1) {
    if (option[1] == "en") language = QData_Enum::Langue::Anglais;
    words.erase(option, option + 2);
  }
  QTrad_Manager::Init(+language);
  QAdsSystem_Manager::Initialisation();
  for (std::size_t i = 0; i + 1 < words.size();) {
    auto option = playerOptions.find(words[i]);
    if (option == playerOptions.end()) {
      ++i;
      continue;
    }
    option->second(std::stoi(words[i + 1]));
    words.erase(words.begin() + static_cast<std::ptrdiff_t>(i), words.begin() + static_cast<std::ptrdiff_t>(i) + 2);
  }
  return preview(words, showScreen);
}
