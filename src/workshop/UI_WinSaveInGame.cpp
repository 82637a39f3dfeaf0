#include "workshop/UI_WinSaveInGame.h"

#include <limits>

#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Continent.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "workshop/Workshop.h"

FIELDS(UI_WinSaveInGame)

using GameManager::data;
using QData_Enum::StatsValName;
using QData_Enum::TipeCombat;

void UI_WinSaveInGame::build() {
  inFront();
  heading("The player's game");
  input_Energy = &field("bolts");
  input_Ap = &field("AP to add");
  input_etoileVostra = &field("stars");
  heading("Story");
  reading([this] { return txt_valStoryVarActual; });
  input_StoryVar = &field("steps");
  reading(450, [this] { return txt_EtapeLinkToStoryVar; });
  input_StoryVar->changed.add([this](const std::string& typed) { OnGetEtapeName(typed); });
  heading("Hero");
  button("<", 88, [this] { MoveLeft(); });
  reading(300, [this] { return filled("ID {0}-{1}", cpteurIdHero, GetHeroName()); });
  button(">", 88, [this] { MoveRight(); });
  button("Reset hero", 170, [this] { ResetHero(); });
  heading("This run, at once");
  addSwitch("God mode", DiveZiz::GodMode);
  addSwitch("Debug mode", DiveZiz::debugMode);
  addSwitch("All treats", GameManager::simulateSaveLaunched);
  addSwitch("New adverts", GameManager::testQuenbyForceRebootPub);
  heading("");
  button("Validate", half, [this] { ValiderParam(); });
  button("Close", half, [] { CloseUI(); });
}

void UI_WinSaveInGame::addSwitch(const std::string& name, bool& value) {
  button(name, third, [&value] { value = !value; });
  reading(100, [&value] { return value ? "on" : "off"; });
}

bool UI_WinSaveInGame::OpenWindow(const Args&) {
  if (!Workshop::isOpen() || !DiveZiz::loadingDataOK || !data) return false;
  for (auto& input : {input_Energy, input_Ap, input_etoileVostra}) input->text("");
  input_StoryVar->text(std::to_string(data->storyVar));
  auto tell = [](Ref<UI_WinSaveInGame> self) -> Task<> {
    int steps = data->storyVar;
    Story story = co_await GetNameNiveauStoryVar(steps);
    if (self) self->txt_valStoryVarActual = filled("StoryVar à -> {0} || {1}", steps, story.name);
  };
  tell(this);
  return true;
}

void UI_WinSaveInGame::CloseUI() { QCore_UIManager::CloseWindow<UI_WinSaveInGame>(); }

// --- Story ---

Task<> UI_WinSaveInGame::OnGetEtapeName(std::string typed) {
  auto steps = number(input_StoryVar);
  if (!steps || *steps < 0) {
    txt_EtapeLinkToStoryVar = "Humm";
    co_return;
  }
  Story story = co_await GetNameNiveauStoryVar(*steps);
  if (input_StoryVar->text() == typed) txt_EtapeLinkToStoryVar = story.name;
}

Task<UI_WinSaveInGame::Story> UI_WinSaveInGame::GetNameNiveauStoryVar(int storyVar) {
  Story story;
  if (!data) co_return story;
  std::vector<int> open(data->unlocksContinents.items());
  const auto& continents = valuesOf<QData_Enum::ContinentSelvane>();
  for (int continent = 1, left = storyVar; continent < static_cast<int>(continents.size()) && left > 0; ++continent) {
    if (std::find(open.begin(), open.end(), continent) == open.end()) continue;
    auto stages = co_await DiveZiz::GetScenarioCombats(continent, true);
    if (stages == nullptr) continue;
    for (auto& stage : stages) {
      // Epic stages are no part of the story, and the first ten are the explorations.
      if (!stage || stage->id < 10 || stage->tipe == TipeCombat::Hardcore) continue;
      if (left-- <= 0) break;
      story.won.emplace_back(continent, stage->id);
      story.name = filled("{0} - {1} :: {2}", stage->id, continents[continent].name, stage->textData->nameTitle);
      int opens = stage->continentDebloque;
      if (opens > 0 && std::find(open.begin(), open.end(), opens) == open.end()) {
        open.push_back(opens);
        story.opened.push_back(opens);
      }
    }
  }
  co_return story;
}

// --- Validate ---

Task<> UI_WinSaveInGame::ValiderParam() {
  if (!data) co_return;
  int steps = number(input_StoryVar).value_or(0);
  Story story = co_await GetNameNiveauStoryVar(steps);
  auto continents = co_await DiveZiz::GetAllContinent(true);
  if (continents == nullptr || continents.empty()) co_return;

  auto typed = [](const Ref<TextField>& input) { return std::max(0, number(input).value_or(0)); };
  if (int bolts = typed(input_Energy)) data->data_Energie->vodavazNormaux = bolts;
  if (int stars = typed(input_etoileVostra)) data->etoiles = stars;
  data->apCompte += typed(input_Ap);
  if (steps > 0) data->storyVar = steps;
  for (int continent : story.opened) GameManager::UnlockContinent(continent);
  for (auto& [continent, stage] : story.won)
    if (auto progress = GameManager::GetEvoMission(continent, stage)) {
      data->dejaplay = progress->isLevelPass = true;
      progress->animPlay = 2;
    }

  int left = AjusterVostras ? std::numeric_limits<int>::max() : data->etoiles;
  for (auto& continent : continents)
    if (left > 0) left -= giveStars(continent->id, left);
  if (AjusterVostras) data->etoiles = 180;
  GameManager::SavePartie(DiveZiz::slotSauvegardeActu);
  CloseUI();
  LoadingManager::leave(QData_Enum::ModeGameplay::TitreLogo);
}

// To the stages that the story has passed; gives how many.
int UI_WinSaveInGame::giveStars(int continent, int left) {
  if (continent < 0 || continent >= static_cast<int>(VostraParContinent.size())) return 0;
  auto rule = VostraParContinent[continent];
  auto stages = DiveZiz::GetScenarioCombats(continent, true).result();
  if (stages == nullptr) return 0;
  int given = 0, all = 0;
  for (auto& stage : stages) {
    auto progress = stage ? GameManager::GetEvoMission(continent, stage->id) : nullptr;
    bool counts = stage && stage->storyVar >= 0 && stage->storyVar < data->storyVar &&
                  (stage->tipe != TipeCombat::Hardcore || rule.EtapesBonusAussi);
    if (counts) {
      for (auto* shows : {&stage->diapoDebut, &stage->diapoFin})
        for (int show : *shows)
          if (!data->diaposVues.contains(show)) data->diaposVues.add(show);
      for (int star = 0; progress && star < std::min(rule.EtoilesParEtape, 3) && given < left; ++star, ++given)
        progress->objectifsOK[star] = true;
    }
    if (progress) all += progress->GetEtoiles();
  }
  while (data->etoileVostra.size() <= continent) data->etoileVostra.add(0);
  data->etoileVostra[continent] = all;  // with those that he had
  return given;
}

// --- Hero ---

Ptr<Data_Heros> UI_WinSaveInGame::chosen() const {
  return data && data->heroesData.has(cpteurIdHero) ? data->heroesData[cpteurIdHero] : nullptr;
}

std::string UI_WinSaveInGame::GetHeroName() const {
  auto hero = chosen();
  return hero ? hero->textData->nameTitle : "";
}

void UI_WinSaveInGame::turn(int way) {
  if (!data || data->heroesData.empty()) return;
  int count = data->heroesData.size();
  cpteurIdHero = (cpteurIdHero + way + count) % count;
}

void UI_WinSaveInGame::ResetHero() {
  auto hero = chosen();
  if (!hero) return;
  auto say = [&](const std::string& title, const std::string& what) {
    QCore_UIManager::OpenModal<QNotification_ModalWin>(
        {QData_Enum::TypeIconNotif::Succes, "Hero " + hero->textData->nameTitle + what, title});
  };
  if (!hero->isUnlock) return say("RESET HERO IMPOSSIBLE", " est bloqué");
  DiveZiz::Log("hero Nom: {0}  ID : {1} reset", hero->textData->nameTitle, hero->id);
  for (auto stat : {StatsValName::HPMax, StatsValName::Force, StatsValName::Defense})
    if (hero->statsLevel.has(+stat)) hero->statsLevel[+stat] = 0;
  hero->comboLv = 1;
  auto forget = [](const Ptr<Data_Skill>& skill) {
    if (!skill) return;
    skill->level = 0;
    skill->PatchDataAvecStatsEvo(false);
  };
  forget(hero->SkillGem4);
  forget(hero->SkillGem5);
  for (auto& skill : hero->skillEvo) forget(skill);
  hero->PatchDataAvecStatsEvo(true);
  hero->StatsLimit();
  say("RESET HERO", " reset");
}
