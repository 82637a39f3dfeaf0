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
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Text.h"
#include "heroes/HeroFrame.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "liveops/QLootingSystem_VedovHud.h"
#include "liveops/QNotificationAndAlert_Manager.h"
#include "liveops/QNotificationAndAlert_UINewItem_UIWin.h"
#include "shell/QCore_UIManager.h"
#include "worldmap/QExploration_Manager.h"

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
  std::string name = replaced(vocab("UI_WinChoosePerso_5"), "#X", std::to_string(stage->numeroEtape));
  return {NewItemWindowsType::EpicBattle,
          "",
          name,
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
  if (currency == CurrencyTypes::Energie) sum += vocab("UI_WinEnergie_0");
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
