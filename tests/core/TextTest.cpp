// Words that the game asks for must be there, in every language.
#include <filesystem>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>

#include "Testing.h"
#include "core/QTrad_Manager.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"

namespace {

using Keys = std::set<std::string>;

Keys keysOf(const std::string& language) {
  Keys keys;
  for (auto& line : QTrad_Manager::LinesOf(QData_Enum::TypeQData::gameVocab, language))
    if (!line->valText.empty()) keys.insert(line->keyDicoTrad);
  return keys;
}

// "UI_WinOption" of "UI_WinOption_11".
std::string familyOf(const std::string& key) { return key.substr(0, key.find_last_of("_-")); }

// Calls for each file below the folder that ends so.
void eachFile(const std::string& folder, const std::string& ending,
              const std::function<void(const std::string&)>& use) {
  for (auto& entry : std::filesystem::recursive_directory_iterator(Folders::game() + "/" + folder))
    if (entry.path().string().ends_with(ending)) use(entry.path());
}

void keysInTemplate(const nlohmann::json& part, Keys& keys) {
  if (!part.is_structured()) return;
  for (auto& [name, inner] : part.items()) {
    if (name.ends_with("Translated")) keys.insert(inner.value("key", ""));  // Also "label.Translated".
    keysInTemplate(inner, keys);
  }
}

}  // namespace

TEST(Language, HoldsAllTextsThatTheGameAsksFor) {
  Keys french = keysOf("fr"), english = keysOf("en"), families, assets, asked;
  ASSERT_FALSE(french.empty());
  for (auto& key : french) families.insert(familyOf(key));
  eachFile("assets", ".json", [&](auto& path) { assets.insert(std::filesystem::path(path).stem()); });

  // Keys stand in calls, or in tables of keys: there they are told by their numbers, or by their family.
  static const std::regex word(R"re("([A-Za-z][\w-]*_[\w-]*[A-Za-z0-9])")re"), call(R"(GetTexte\(|\b(text|vocab)\()"),
      number(R"([\w-]*[_-]\d+(_[A-Za-z]+)?)"), screen("UI_[A-Za-z]+"),
      other(R"(\w+_[Kk]ey_\d+|icon_\d)");  // names of published entries, tags and icons
  eachFile("src", ".cpp", [&](auto& path) {
    if (path.find("/workshop/") != path.npos) return;  // Those who build the game read its names there.
    std::istringstream text(Files::read(path).value());
    for (std::string line; std::getline(text, line);) {
      if (line.find('"') == line.npos) continue;
      bool asks = std::regex_search(line, call);
      for (std::sregex_iterator found(line.begin(), line.end(), word), end; found != end; ++found) {
        std::string key = (*found)[1];
        bool related = families.contains(familyOf(key)) && !std::regex_match(key, screen);
        if (!assets.contains(key) && !std::regex_match(key, other) &&
            (asks || related || std::regex_match(key, number)))
          asked.insert(key);
      }
    }
  });
  for (auto folder : {"assets/templates", "assets/scenes"})
    eachFile(folder, ".json", [&](auto& path) { keysInTemplate(nlohmann::json::parse(*Files::read(path)), asked); });
  // Numbers that code adds to a name.
  for (auto [name, first, last] : {std::tuple("mission_", 1, 31), {"couleurs_", 1, 6}, {"Loading_Phase_", 0, 5}})
    for (int i = first; i <= last; ++i) asked.insert(name + std::to_string(i));

  EXPECT_GT(asked.size(), 130u);
  for (auto& key : asked) {
    EXPECT_TRUE(french.contains(key)) << key;
    EXPECT_TRUE(english.contains(key)) << key;
  }
}
