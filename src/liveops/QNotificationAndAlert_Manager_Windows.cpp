// What the window of new things says about each kind of reward, and what its button does.
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Save.h"
#include "core/QData_Enum_Puzzle.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Dialogue.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Text.h"
#include "heroes/HeroFrame.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "liveops/QLootingSystem_VedovHud.h"
#include "liveops/QNotificationAndAlert_Manager.h"
#include "liveops/QNotificationAndAlert_UINewItem_UIWin.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"
#include "worldmap/QExploration_Manager.h"
#include "worldmap/UI_WinContinent.h"

using QData_Enum::CurrencyTypes;
using QData_Enum::GemColor;

namespace {

std::string nameOf(const QData_TextGame& text) { return QTrad_Manager::GetTexte(text.KeyTradAttribut(0), 1); }
std::string infosOf(const QData_TextGame& text) { return QTrad_Manager::GetTexte(text.KeyTradAttribut(1), 1); }

// The mascot takes it.
Action toMascot(const Picture& icon) {
  return [icon] {
    if (auto mascot = QCore_UIManager::GetOnScreenHud<QLootingSystem_VedovHud>())
      mascot->PlayVedovAnimation(QNotificationAndAlert_UINewItem_UIWin::IllustrationPosition, icon);
  };
}

std::string stageName(const Data_ScenarioCombat& stage) {
  return replaced(vocab("UI_WinChoosePerso_5"), "#X", std::to_string(stage.numeroEtape));
}

void tellNew(const Args& item) {
  if (!item.empty()) QCore_UIManager::OpenWindow<QNotificationAndAlert_UINewItem_UIWin>(item);
}

}  // namespace

Args QNotificationAndAlert_Manager::GetNotificationSkillParameters(int heroID, int skillID, Source source) {
  auto hero = DiveZiz::GetHeros(heroID, true).result();
  auto skill = DiveZiz::GetSkill(skillID, true).result();
  // Who is out exploring can wear nothing: he is told of it when he is home.
  if (!hero || !skill || QExploration_Manager::IsHeroExploring(heroID)) return {};
  Action wear = [heroID, skillID, source] {
    using namespace QLootingSystem_RewardManager;
    if (!CollectReward(MakeLegacyReward(source, heroID, skillID, 1))) return;
    GameManager::SavePartie();
    GameManager::SwapHeros(heroID);
    QCore_UIManager::OpenWindow("QHeroesManagement_MenuHero_WIN", {heroID, 1}, {"QCurrencies_WalletMain_Hud"}, true);
  };
  return {NewItemWindowsType::Skill,
          HeroFrame::name(*hero),
          nameOf(*skill->textData),
          infosOf(*skill->textData),
          skill->iconFace,
          vocab("UI_NewItemTitle1"),
          nullptr,  // He stands on the ground of the window itself.
          wear,
          static_cast<GemColor>(skill->chargeGemColor),
          hero->Poster_Anime_prefab};
}

Args QNotificationAndAlert_Manager::GetNotificationConsumableParameters(int consumableID, Source) {
  auto glyph = DiveZiz::GetGlyphe(consumableID, true).result();
  if (!glyph) return {};
  return {NewItemWindowsType::Glyphe,
          "",
          nameOf(*glyph->textData),
          infosOf(*glyph->textData),
          glyph->icon,
          "",
          nullptr,
          toMascot(glyph->icon),
          GemColor::NoColor};
}

Args QNotificationAndAlert_Manager::GetNotificationEpicBattleParameters(int continentID, int scenarioID, Source) {
  auto stage = DiveZiz::GetScenarioCombat(scenarioID, continentID, true).result();
  if (!stage) return {};
  Action look = [continentID, scenarioID] {
    if (continentID != GameManager::data->continentActu) return;  // It will wait there.
    QCore_UIManager::LetPlayerLook([scenarioID] {
      QCore_UIManager::OpenWindow("QWorldMap_FocusOnStageWindow", {scenarioID, nullptr, 4.f, 0.65f, true, 0.75f}, {},
                                  true);
    });
  };
  return {NewItemWindowsType::EpicBattle,
          "",
          stageName(*stage),
          nameOf(*stage->textData),
          stage->image,
          "",
          nullptr,
          look,
          GemColor::NoColor};
}

Args QNotificationAndAlert_Manager::GetNotificationCurrenciesParameters(CurrencyTypes currency, int amount, Source,
                                                                        const std::string& customTitle) {
  char* end = nullptr;
  long line = std::strtol(customTitle.c_str(), &end, 10);
  auto dialog = DiveZiz::GetDialog(customTitle.empty() || *end ? -1 : static_cast<int>(line), true).result();
  std::string sum = "+" + std::to_string(std::abs(amount)) + " ";
  if (currency == CurrencyTypes::Energie) sum += vocab(std::abs(amount) == 1 ? "UI_Reward_Bolt" : "UI_WinEnergie_0");
  if (currency == CurrencyTypes::AP) sum += "AP";
  Picture icon = QLootingSystem_RewardManager::GetCurrencyIcon(currency, amount < 0);
  return {NewItemWindowsType::Custom,
          "",
          sum,
          dialog ? infosOf(*dialog->textData) : "",
          icon,
          dialog ? nameOf(*dialog->textData) : vocab("UI_Reward_3"),
          nullptr,
          toMascot(icon),
          GemColor::NoColor};
}

// --- All at once, for developers ---

void QNotificationAndAlert_Manager::CheckSkill() {
  for (auto& hero : GameManager::data->heroesData)
    for (auto& skill : hero->skillEvo) {
      Args item = GetNotificationSkillParameters(hero->id, skill->id, Source::SuccesInGame);
      if (item.empty()) continue;
      item[7] = Action([id = hero->id] {
        GameManager::SwapHeros(id);
        QCore_UIManager::OpenWindow("QHeroesManagement_MenuHero_WIN", {id, 1}, {"QCurrencies_WalletMain_Hud"});
      });
      tellNew(item);
    }
}

void QNotificationAndAlert_Manager::CheckGlyphes() {
  for (auto& glyph : DiveZiz::GetGlyphes(true).result()) {
    if (!glyph || GameManager::data->etoiles < glyph->requiredStarNber || nameOf(*glyph->textData).empty()) continue;
    Args item = GetNotificationConsumableParameters(glyph->id, Source::SuccesInGame);
    item[7] = Action();
    tellNew(item);
  }
}

Int4 QNotificationAndAlert_Manager::UnlockScenarioCombat(int idContinent) {
  auto& game = *GameManager::data;
  auto stages = DiveZiz::GetScenarioCombats(idContinent, true).result();
  for (auto& stage : stages == nullptr ? List<Ptr<Data_ScenarioCombat>>() : stages) {
    if (!stage || stage->tipe != QData_Enum::TipeCombat::Hardcore) continue;
    QAnalytic_Manager::EventCombatEpiqueDebloque();
    QAnalytic_Manager::EventCombatEpiqueDebloqueContinent(idContinent);
    auto region = DiveZiz::GetRegionCombat(stage->regionId, true).result();
    if (!region || game.etoiles < stage->vostraUnlock || game.storyVar < stage->storyVar) continue;
    tellNew({NewItemWindowsType::EpicBattle, nameOf(*region->textData), stageName(*stage), infosOf(*region->textData),
             stage->image, "", region->regionIllustration, Action(), GemColor::NoColor});
    UI_WinContinent::RefreshOneKnob(stage->id, false);
  }
  return Int4(-1, -1, -1, -1);
}
