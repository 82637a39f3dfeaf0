// Reads the sources for what no compiler tells.
#include <filesystem>
#include <regex>

#include "Testing.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"

namespace {

// From a place to the end of its statement.
std::string statement(const std::string& code, std::size_t from) {
  int depth = 0;
  std::size_t at = from;
  for (; at < code.size() && depth >= 0 && !(code[at] == ';' && depth == 0); ++at)
    depth += (std::string_view("({[").find(code[at]) != std::string_view::npos) -
             (std::string_view(")}]").find(code[at]) != std::string_view::npos);
  return code.substr(from, at - from);
}

}  // namespace

// g++ 12 destroys twice what a lambda captures by value inside a `co_await` expression: give the lambda a name first.
TEST(Code, WaitsForNoLambdaWithValues) {
  static const std::regex wait(R"(co_await\b)"), comment(R"(//[^\n]*)"), lambda(R"([(,{=]\s*\[([^\[\]]+)\]\s*[({])");
  int waits = 0;
  for (auto& entry : std::filesystem::recursive_directory_iterator(Folders::game() + "/src")) {
    if (!entry.is_regular_file()) continue;
    std::string code = std::regex_replace(Files::read(entry.path()).value(), comment, "");
    for (std::sregex_iterator found(code.begin(), code.end(), wait), end; found != end; ++found, ++waits) {
      std::string waited = statement(code, found->position() + found->length());
      for (std::sregex_iterator one(waited.begin(), waited.end(), lambda); one != end; ++one) {
        std::istringstream captures((*one)[1]);
        for (std::string capture; std::getline(captures >> std::ws, capture, ',');)
          EXPECT_TRUE(capture[0] == '&' || capture == "this") << entry.path() << ": co_await" << waited;
      }
    }
  }
  EXPECT_GT(waits, 100);
}

// Who reads the core needs nothing of the folders that stand on it.
TEST(Code, CoreIncludesNothingAboveIt) {
  static const std::regex above(R"rx(#include "(?!core/|engine/|platform/)[^"]*")rx");
  for (auto& entry : std::filesystem::recursive_directory_iterator(Folders::game() + "/src/core")) {
    if (!entry.is_regular_file()) continue;
    std::string code = Files::read(entry.path()).value();
    std::smatch found;
    EXPECT_FALSE(std::regex_search(code, found, above)) << entry.path() << ": " << found.str();
  }
}
