// Looks over all lessons for pages that would hold the player up: one that can't end, that comes again and again, or
// that takes the board away in the middle of a fight.
#include <set>

#include "core/QTrad_Manager.h"
#include "core/data/DataCheck.h"
#include "core/data/DiveZiz_Assets.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QStoryboarding_RolePage.h"
#include "engine/Text.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

using QData_Enum::TipeCommande;
using Command = QStoryboarding_RoleCommand;
using Page = Ptr<QStoryboarding_RolePage>;

namespace {

const int neverPlayed = +QData_Enum::TipeCondition::LenombreDeRepetitionDuTutoDynamique;

class Check {
 public:
  std::vector<std::string> complaints;

  void run() {
    for (bool fight : {false, true}) {
      auto scene = fight ? QData_Enum::SceneLoad::PuzzleCombat : QData_Enum::SceneLoad::Continent;
      auto all =
          DiveZiz::LoadAssetAsync<QStoryboarding_AssetDB>("bd_QAsset_DynamicTutoDB_" + std::to_string(+scene), true);
      if (!all.result()) continue;
      for (auto& list : all.result()->ListePagesBD)
        for (auto& one : list->_rolePages) look(one, fight, true);
    }
    for (int continent = 1; continent <= 6; ++continent) {
      auto stages = DiveZiz::GetScenarioCombats(continent, true).result();
      if (stages == nullptr) continue;
      for (auto& stage : stages) {
        if (stage->role_ListePageScenario)
          for (auto& one : stage->role_ListePageScenario->_rolePages) look(one, true, true);
        for (auto& one : {stage->role_Page_FinCombat, stage->role_Page_Defeat, stage->role_Page_Fuite})
          look(one, true, false);
        look(stage->role_Page_DebutCombat, true, false);
        if (!stage->role_Page_DebutCombat) continue;
        // The fight hasn't begun, and the board is frozen.
        for (auto& command : stage->role_Page_DebutCombat->_commands)
          expect(command->TypeCommande() == TipeCommande::AfficherMessage && !command->_commandDialogueToPass->code,
                 "before a fight nobody can do anything but read");
      }
    }
  }

 private:
  std::string page;
  std::set<std::string> keys;

  template <class... Values>
  void expect(bool holds, std::string_view why, const Values&... values) {
    if (!holds) complaints.push_back("lessons.json: " + page + ": " + filled(why, values...));
  }

  void look(const Page& one, bool fight, bool polled) {
    if (!one) return;
    page = one->_name;
    expect(!one->_roleUID.empty() && keys.insert(one->_roleUID).second, "two pages have this name");
    expect(!one->_commands.empty(), "does nothing");
    expect(!polled || one->_playOnlyOnceInScene || endsOnce(*one), "would come again and again");
    for (auto& command : one->_commands) {
      lookAt(*command->_commandParameters, fight);
      if (command->_commandDialogueToPass->code) lookAt(*command->_commandDialogueToPass, fight);
      bool message = command->TypeCommande() == TipeCommande::AfficherMessage;
      if (message) lookAtLight(*command);
      if (message || command->_dialogID >= 0) lookAtWords(*command, 1, 90);
      int key = 2;
      for (auto& answer : command->_commandesChoixDialogue->listeVectN) {
        if (answer->code) lookAt(*answer, fight);  // "No, thanks" does nothing.
        lookAtWords(*command, key++, 40);
      }
    }
  }

  void lookAt(const QVectorN& command, bool fight) {
    auto code = TipeCommande(command.code);
    expect(Command::StepOf(code), "{0} is no command, so the page would never end", nameOf(code));
    expect(!fight || !command.x || Command::StepOf(code) != Command::WaitButtonPress,
           "{0} with x would take the board away during a fight", nameOf(code));
  }

  void lookAtLight(const Command& command) {
    auto light = TipeCommande(command._commandDialogueMasque->code);
    expect(!+light || QStoryboarding_RoleRealisateur::IsPlace(light) || Command::StepOf(light) == Command::ScopeTo,
           "{0} can't be lit", nameOf(light));
  }

  void lookAtWords(const Command& command, int option, int longest) {
    for (auto* language : {"fr", "en"}) {
      auto lines = QTrad_Manager::LinesOf(QData_Enum::TypeQData::dialog, language);
      std::string key = QData_TextGame(+QData_Enum::TypeQData::dialog, command._dialogID).KeyTradAttribut(option);
      auto* line = lines.find([&](auto& one) { return one->keyDicoTrad == key; });
      expect(line, "something is not said in {0}", language);
      expect(!line || letters((*line)->valText) <= longest, "more than {0} letters: {1}", longest,
             line ? (*line)->valText : "");
    }
  }

  static int letters(const std::string& text) {
    return static_cast<int>(std::count_if(text.begin(), text.end(), [](char c) { return (c & 0xC0) != 0x80; }));
  }

  static bool endsOnce(const QStoryboarding_RolePage& page) {
    auto& groups = page._condition->listeConditions;
    return !groups.empty() && !groups.find([](auto& group) {
      return !group->listeVectN.find([](auto& test) { return test->code == neverPlayed; });
    });
  }
};

std::vector<std::string> checkLessons() {
  Check check;
  check.run();
  return check.complaints;
}

}  // namespace

AT_START = DataCheck::add(checkLessons);
