#include "core/data/LessonFile.h"

#include <set>

#include "core/Features.h"
#include "core/QData_Enum_Analytics.h"
#include "core/data/DataFiles.h"
#include "core/data/QAssets.h"
#include "core/records/Data_Dialogue.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QStoryboarding_RolePage.h"

using QData_Enum::SceneLoad;
using QData_Enum::TipeCommande;
using QData_Enum::TipeCondition;
using QData_Enum::TypeQData;

// Where a page belongs: to the map, to all fights, to one stage's fight, or to the moment when that stage begins, is
// won, lost or fled.
ENUM(LessonPlace, Map, Fights, Stage, Begun, Won, Lost, Fled)
// Who speaks. The places are those of the names' colours.
ENUM(LessonSpeaker, Vedov, Enkwo, Ewineh, Ngarba, Nama)
ENUM(LessonAnchor, Middle, Top, OverBoard, Low)

namespace {

// A command by the name of its code, and its numbers.
struct CommandSource {
  DESCRIBED(CommandSource)
  TipeCommande command = TipeCommande::aucune;
  float x = 0, y = 0, w = 0, z = 0, t = 0, k = 0;
};
FIELDS(CommandSource, command, x, y, w, z, t, k)

// What the player may reply, and what that does: mostly a switch, which later pages ask for.
struct AnswerSource : CommandSource {
  DESCRIBED(AnswerSource, CommandSource)
  std::map<std::string, std::string> say;
};
FIELDS(AnswerSource, say)

// A command, or something that somebody says. With both, the words go with what the command shows.
struct StepSource : CommandSource {
  DESCRIBED(StepSource, CommandSource)
  bool mayPass = false;                            // what isn't there is passed over
  std::optional<QData_Enum::AnalyticEvent> tells;  // the studio, once it is done

  std::map<std::string, std::string> say;  // by language
  LessonSpeaker who = LessonSpeaker::Vedov;
  LessonAnchor at = LessonAnchor::Middle;
  std::optional<CommandSource> light, until;  // what is lit meanwhile; what ends it
  float seconds = 0;                          // or that long; without either it takes a tap
  std::vector<AnswerSource> answers;          // or one of these
  RecordFields fields;

  bool isMessage() const { return command == TipeCommande::aucune && !say.empty(); }
};
FIELDS(StepSource, mayPass, tells, say, who, at, light, until, seconds, answers, fields)

struct PageSource {
  DESCRIBED(PageSource)
  std::string name;
  LessonPlace in = LessonPlace::Map;
  int land = 1, stage = -1;
  std::vector<std::string> when;
  std::vector<std::string> onArrival;  // what must hold when the map or the fight begins
  int everyFights = 0;                 // only each time that so many were fought
  QData_Enum::TipePageDeclencheur on = QData_Enum::TipePageDeclencheur::automatique;
  bool onceInScene = false;
  List<QData_Enum::TypeEtatStaticCombat> fightWithout;
  List<QData_Enum::TypeEtatStaticPuzzle> boardWithout;
  bool handsOn = false;  // what it suspends stays so for the next page
  std::vector<StepSource> steps;
  RecordFields fields;
};
FIELDS(PageSource, name, in, land, stage, when, onArrival, everyFights, on, onceInScene, fightWithout, boardWithout,
       handsOn, steps, fields)

// Read once, for all stages ask.
std::optional<std::vector<PageSource>> known;
AT_START = Features::reset([] { known.reset(); });

const std::vector<PageSource>& pages() {
  if (!known)
    known = DataFiles::has("lessons") ? DataFiles::read<std::vector<PageSource>>("lessons") : std::vector<PageSource>();
  return *known;
}

// Everything said has a number, in the order of the file.
int numberOf(const std::vector<PageSource>& all, const StepSource& wanted) {
  int number = 0;
  for (auto& page : all)
    for (auto& step : page.steps) {
      if (&step == &wanted) return number;
      number += !step.say.empty();
    }
  return -1;
}

Ptr<QVectorN> recordOf(const CommandSource& source) {
  auto record = make<QVectorN>();
  record->code = +source.command;
  record->x = source.x, record->y = source.y, record->w = source.w;
  record->z = source.z, record->t = source.t, record->k = source.k;
  return record;
}

bool asksForWindow(const QCore_Condition& condition) {
  static const std::set<TipeCondition> windows = {TipeCondition::LeMenuHeroOuvertDureeYsecondes,
                                                  TipeCondition::LeMenuHeroOuvertYfois,
                                                  TipeCondition::LeMenuHeroOuvertSurStatsDureeYsecondes,
                                                  TipeCondition::LeMenuHeroOuvertSurSkillsDureeYsecondes,
                                                  TipeCondition::LeMenuHeroOuvertSurSkillsDetailsDureeYsecondes,
                                                  TipeCondition::LeMenuSelectionEtapeOuvertDureeYsec,
                                                  TipeCondition::LeMenuSelectionEtapeOuvertYfois,
                                                  TipeCondition::LeMenuSelectionGlypheOuvertDureeYsec,
                                                  TipeCondition::LeMenuSelectionGlypheOuvertYfois};
  return condition.listeConditions.find([](auto& group) {
    return group->listeVectN.find([](auto& test) { return windows.contains(TipeCondition(test->code)); });
  });
}

// --- Pages ---

void makeMessage(QStoryboarding_RoleCommand& command, const StepSource& step, bool aboutWindow) {
  auto& with = *command._commandParameters;
  with.code = +TipeCommande::AfficherMessage;
  with.x = static_cast<float>(+step.at);
  with.w = step.seconds;
  with.z = !step.until && !step.seconds;
  with.special = "huds";  // They hold what the player is to use.
  with.val = aboutWindow;
  if (step.light) command._commandDialogueMasque = recordOf(*step.light);
  if (step.until) command._commandDialogueToPass = recordOf(*step.until);
  for (auto& answer : step.answers) command._commandesChoixDialogue->listeVectN.add(recordOf(answer));
}

Ptr<QStoryboarding_RoleCommand> commandOf(const std::vector<PageSource>& all, const std::string& page,
                                          const StepSource& step, bool aboutWindow) {
  auto command = make<QStoryboarding_RoleCommand>();
  command->_commandParameters = recordOf(step);
  command->_passerSiNonDispo = step.mayPass;
  if (step.tells) {
    command->AnalyticEventTolaunch = *step.tells;
    command->AnalyticCondition = make<QCore_Condition>();
    command->AnalyticCondition->listeConditions.add(make<QData_SubList>());  // always
  }
  if (!step.say.empty()) command->_dialogID = numberOf(all, step);
  if (step.isMessage()) makeMessage(*command, step, aboutWindow);
  if (step.command == TipeCommande::GiveReward && !step.say.empty())
    command->_commandParameters->special = std::to_string(command->_dialogID);
  constexpr std::size_t most = 3;
  if (step.answers.size() > (step.isMessage() ? most : 0))
    throw std::runtime_error("lessons.json: " + page + ": answers: expected three at most, to something that is said");
  step.fields.into(*command, "lessons", page);
  return command;
}

// A stage's pages are there in each of its fights.
void checkArrival(const PageSource& page) {
  std::string place = "lessons.json: " + page.name;
  if (page.everyFights && page.in != LessonPlace::Map)
    throw std::runtime_error(place + ": everyFights: only lessons of the map wait for fights");
  if (!page.onArrival.empty() && page.in != LessonPlace::Map && page.in != LessonPlace::Fights)
    throw std::runtime_error(place + ": onArrival: only for lessons of the map or of all fights");
}

Ptr<QStoryboarding_RolePage> pageOf(const std::vector<PageSource>& all, const PageSource& source) {
  checkArrival(source);
  auto page = make<QStoryboarding_RolePage>();
  page->_id = static_cast<int>(&source - all.data());
  page->_roleUID = page->_name = source.name;
  page->_declencheur = source.on;
  page->_playOnlyOnceInScene = source.onceInScene;
  page->_combatPasiveEffects = source.fightWithout;
  page->_puzzlePasiveEffects = source.boardWithout;
  page->_nePasSupprimerEffetsStatiques = source.handsOn;
  page->_condition = DataFiles::conditionOf(source.when, filled("lessons.json: {0}: when", source.name));
  // What is said after a fight stays in front of its last window.
  bool aboutWindow = asksForWindow(*page->_condition) || source.in >= LessonPlace::Won;
  for (auto& step : source.steps) page->_commands.add(commandOf(all, source.name, step, aboutWindow));
  source.fields.into(*page, "lessons", source.name);
  return page;
}

// Pages that follow each other and come under the same conditions are one list: the order of the file counts.
List<Ptr<QStoryboarding_RoleListePage>> listsOf(LessonPlace place, int land = 0, int stage = -1) {
  List<Ptr<QStoryboarding_RoleListePage>> lists;
  const PageSource* before = nullptr;
  auto& all = pages();
  for (auto& page : all) {
    if (page.in != place || page.stage != stage || (stage >= 0 && page.land != land)) continue;
    if (!before || before->everyFights != page.everyFights || before->onArrival != page.onArrival) {
      auto list = make<QStoryboarding_RoleListePage>();
      list->_labelName = nameOf(place);
      list->_executerTousLesXcombats = page.everyFights;
      list->_conditionChargement =
          DataFiles::conditionOf(page.onArrival, filled("lessons.json: {0}: onArrival", page.name));
      lists.add(list);
    }
    lists.back()->_rolePages.add(pageOf(all, page));
    before = &page;
  }
  return lists;
}

Ptr<QStoryboarding_RoleListePage> listOf(LessonPlace place, int land, int stage) {
  auto lists = listsOf(place, land, stage);
  return lists.empty() ? make<QStoryboarding_RoleListePage>() : lists[0];
}

Ptr<QStoryboarding_RolePage> onlyPageOf(LessonPlace place, int land, int stage) {
  auto list = listOf(place, land, stage)->_rolePages;
  if (list.size() > 1)
    throw std::runtime_error("lessons.json: two pages for one moment of stage " + std::to_string(stage));
  return list.empty() ? nullptr : list[0];
}

}  // namespace

void LessonFile::addTo(Data_ScenarioCombat& stage, int land) {
  stage.role_ListePageScenario = listOf(LessonPlace::Stage, land, stage.id);
  stage.role_Page_DebutCombat = onlyPageOf(LessonPlace::Begun, land, stage.id);
  stage.role_Page_FinCombat = onlyPageOf(LessonPlace::Won, land, stage.id);
  stage.role_Page_Defeat = onlyPageOf(LessonPlace::Lost, land, stage.id);
  stage.role_Page_Fuite = onlyPageOf(LessonPlace::Fled, land, stage.id);
}

List<Ptr<QText_Lignetrad>> LessonFile::linesIn(const std::string& language) {
  List<Ptr<QText_Lignetrad>> lines;
  auto add = [&](const std::string& key, const std::string& text) {
    auto line = make<QText_Lignetrad>();
    line->keyDicoTrad = key;
    line->valText = text;
    lines.add(line);
  };
  auto& all = pages();
  for (auto& page : all)
    for (auto& step : page.steps) {
      if (step.say.empty()) continue;
      QData_TextGame texts(+TypeQData::dialog, numberOf(all, step));
      add(texts.KeyTradAttribut(0), nameOf(step.who));
      if (auto said = step.say.find(language); said != step.say.end()) add(texts.KeyTradAttribut(1), said->second);
      int key = 2;
      for (auto& answer : step.answers) {
        if (auto said = answer.say.find(language); said != answer.say.end())
          add(texts.KeyTradAttribut(key), said->second);
        ++key;
      }
    }
  return lines;
}

Ptr<QAsset_BbDialog> QAsset_BbDialog::read(const std::string& key) {
  if (key != "bd_dialogs") return nullptr;
  auto asset = make<QAsset_BbDialog>();
  auto& all = pages();
  for (auto& page : all)
    for (auto& step : page.steps) {
      if (step.say.empty()) continue;
      auto line = make<Data_Dialogue>();
      line->id = numberOf(all, step);
      line->textData = make<QData_TextGame>(+TypeQData::dialog, line->id);
      line->textData->choices.resize(static_cast<int>(step.answers.size()));
      line->talkerAlaDroite = step.y > 0;
      line->talkerFace = Picture(
          step.who == LessonSpeaker::Vedov ? "heroes/vedov-face" : "heroes/" + std::to_string(+step.who - 1) + "-face");
      line->messageWinStyle = +step.who;
      asset->bd_dialogs.add(line);
    }
  return asset;
}

Ptr<QStoryboarding_AssetDB> QStoryboarding_AssetDB::read(const std::string& key) {
  std::map<std::string, LessonPlace> scenes = {
      {"bd_QAsset_DynamicTutoDB_" + std::to_string(+SceneLoad::Continent), LessonPlace::Map},
      {"bd_QAsset_DynamicTutoDB_" + std::to_string(+SceneLoad::PuzzleCombat), LessonPlace::Fights}};
  auto scene = scenes.find(key);
  if (scene == scenes.end()) return nullptr;
  auto asset = make<QStoryboarding_AssetDB>();
  asset->ListePagesBD = listsOf(scene->second);
  return asset;
}
