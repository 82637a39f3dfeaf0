// The sheet's missions, which explorations have replaced, and what its developers begin anew.
#include "core/DiveZiz_Thread.h"
#include "core/DiveZiz_Time.h"
#include "core/GameManager.h"
#include "core/GameManager_Cost.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_SacDeVoyage.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "heroes/HeroFrame.h"
#include "heroes/older/UI_WinMenuHeros.h"
#include "services/NotificationManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "worldmap/UI_WinContinent.h"

using GameManager::data;
using QData_Enum::TypePopUpPersonaliser;

// --- Away and back ---

void UI_WinMenuHeros::BtnFx_MissionHeros() {
  if (!data || !data->listHeroEnMission.has(indexHeros)) return;
  if (data->listHeroEnMission[indexHeros]) return OnSendMission();
  Action send = weak(this, &UI_WinMenuHeros::OnSendMission);
  QCore_UIManager::OpenModal<UI_WinMessageSystem>({TypePopUpPersonaliser::PopUp_ConfirmerAllerMission, send});
  BtnFx_CloseMenu();
  CloseThis();
}

void UI_WinMenuHeros::OnSendMission() {
  if (!data || !data->heroActuelData || !data->listHeroEnMission.has(indexHeros)) return;
  bool away = data->listHeroEnMission[indexHeros];
  data->listHeroEnMission[indexHeros] = !away;
  if (!away) {
    auto hero = data->heroActuelData;
    int seconds = GameManager::Exploration_GetDuree(hero);
    data->listHeroReturnDate.resize(std::max(data->listHeroReturnDate.size(), indexHeros + 1));
    data->listHeroReturnDate[indexHeros] = theClock().unixSeconds() + seconds;
    QCore_UIManager::OpenModal("QExploration_WinHeroEnExploration", {hero});
    clickOnHero = false;  // Else he is shown twice.
    std::string text = replaced(Data_GameVocab::GetTexte("NotificationManager_0"), "#X", HeroFrame::name(*hero));
    data->idNotifMission = NotificationManager::SendNotification(text, static_cast<float>(seconds + 60));
    BtnFx_CloseMenu();
    CloseThis();
  } else {
    data->idNotifMission = NotificationManager::CancelNotification(data->idNotifMission);  // He is here already.
  }
  Refresh_Mission();
}

Task<> UI_WinMenuHeros::CheckToBackMission(int hero) {
  if (!data || !data->listHeroEnMission.has(hero) || !data->listHeroEnMission[hero]) co_return;
  std::int64_t left =
      data->listHeroReturnDate.has(hero) ? data->listHeroReturnDate[hero] - theClock().unixSeconds() : 0;
  if (left > 0) {
    setText(missionTime, DiveZiz::ConvertSecToTime(static_cast<float>(left)));
    co_return;
  }
  data->listHeroEnMission[hero] = false;
  // One epic stage and one glyph, the first that nobody has found.
  auto bag = ::make<QData_SacDeVoyage>();
  int land = data->continentActu;
  auto stages = co_await DiveZiz::GetScenarioCombats(land, false);
  auto glyphs = co_await DiveZiz::GetGlyphes(false);
  if (!data) co_return;
  for (auto& stage : stages) {
    if (!stage || stage->tipe != QData_Enum::TipeCombat::Hardcore || data->storyBoolContinent == nullptr) continue;
    Int4 key(land, stage->id);
    if (data->storyBoolContinent.contains(key)) continue;
    data->storyBoolContinent.add(key);
    bag->nouveauStageBonus = stage;
    break;
  }
  for (auto& glyph : glyphs) {
    if (!glyph || glyph->dataSystem || glyph->visiblehudVostra > data->etoiles) continue;
    if (data->glyphesDecouvert.contains(glyph->id)) continue;
    data->glyphesDecouvert.add(glyph->id);
    bag->glypheTrouver = glyph;
    break;
  }
  sacDeVoyage = bag;
  QCore_UIManager::OpenModal<UI_WinMessageSystem>({TypePopUpPersonaliser::PopUp_MissionResussie});
  if (auto& map = UI_WinContinent::Instance())
    map->RefreshAllKnob(false, bag->nouveauStageBonus ? bag->nouveauStageBonus->id : -1, false);
  data->idNotifMission = NotificationManager::CancelNotification(data->idNotifMission);
}

// --- For those who make the game ---

// His levels are those of a new game; what he has learnt stays.
Task<> UI_WinMenuHeros::ResetHeroStats() {
  if (!tempHero) co_return;
  auto before = tempHero;
  auto fresh = co_await DiveZiz::GetHeros(before->id, false);
  if (!fresh || !data) co_return;
  co_await fresh->Initialize(true, true);
  fresh->isUnlock = before->isUnlock;
  fresh->skillEquipe = before->skillEquipe;
  fresh->skillEvo = before->skillEvo;
  fresh->SkillGem4 = before->SkillGem4;
  fresh->SkillGem5 = before->SkillGem5;
  fresh->skillAttak = before->skillAttak;
  for (auto& hero : data->heroesData)
    if (hero && hero->id == fresh->id) hero = fresh;
  if (data->heroActuelID == fresh->id) data->heroActuelData = fresh;
  tempHero = fresh;
  DiveZiz::RunOnTheMainThreadAsync(weak(this, &UI_WinMenuHeros::RefreshAll));
}

// The other way round. All his skills are open, and at their first level.
Task<> UI_WinMenuHeros::ResetHeroSkills() {
  if (!tempHero) co_return;
  auto hero = tempHero;
  std::vector<int> worn;
  for (auto& skill : hero->skillEquipe) worn.push_back(skill ? skill->id : -1);
  for (int i = 0; i < hero->skillEvo.size() && i < hero->skillEvoParam.size(); ++i)
    if (auto fresh = co_await DiveZiz::GetSkill(hero->skillEvoParam[i], false)) {
      fresh->InitializeStats();
      fresh->isUnlock = true;
      hero->skillEvo[i] = fresh;
    }
  for (int slot = 0; slot < hero->skillEquipe.size(); ++slot)
    hero->skillEquipe[slot] = hero->GetSkillFromEquipe(worn[static_cast<std::size_t>(slot)]);
  auto again = [](int id) -> Task<Ptr<Data_Skill>> {
    auto skill = co_await DiveZiz::GetSkill(id, false);
    if (skill) skill->InitializeStats();
    co_return skill;
  };
  hero->SkillGem4 = co_await again(hero->SkillGem4ID);
  hero->SkillGem5 = co_await again(hero->SkillGem5ID);
  hero->skillAttak = co_await again(hero->skillAttakID);
  DiveZiz::RunOnTheMainThreadAsync(weak(this, &UI_WinMenuHeros::RefreshAll));
}
