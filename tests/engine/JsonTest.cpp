#include "Testing.h"
#include "engine/type/ForeignJson.h"
#include "engine/type/Json.h"
#include "engine/type/Value.h"

namespace {

ENUM(Season, Spring, Summer, Autumn = 5, Winter)

struct Animal {
  DESCRIBED(Animal)
  virtual ~Animal() = default;
  std::string name = "é\"\n";
  float weight = 0.1f;
  Season season = Season::Winter;
};
struct Cat : Animal {
  DESCRIBED(Cat, Animal)
  Ptr<Animal> mother;
  List<Ptr<Animal>> friends;
  List<int> none = nullptr;
  std::map<std::string, int> words{{"miaou", 2}};
  DateTime born = DateTime::ofUnix(1782900000);
  int secret = 1, ads_ = 4;
};
FIELDS(Animal, name, weight, season)
FIELDS(Cat, mother, friends, none, words, born, (secret, notSaved), (ads_, generalKey("ads")))

}  // namespace

TEST(Json, HasTwoForms) {
  Cat cat;
  EXPECT_EQ(
      toJson(cat, Form::General),
      R"({"name":"é\"\n","weight":0.1,"season":6,"mother":null,"friends":[],"none":null,"words":{"miaou":2},"born":"2026-07-01T10:00:00Z","ads":4})");
  EXPECT_EQ(
      toJson(cat, Form::Local),
      R"({"name":"é\"\n","weight":0.1,"season":6,"mother":{"name":"é\"\n","weight":0.1,"season":6},"friends":[],"none":[],"ads_":4})");
}

TEST(Json, ReadsOverWhatStandsThere) {
  Cat cat;
  cat.friends.add(make<Cat>());
  fromJson(cat, R"({"weight": 3, "unknown": {}, "words": {"ronron": 1}, "ads": "12", "secret": 9, "season": 1})",
           Form::General);
  EXPECT_EQ(cat.weight, 3);
  EXPECT_EQ(cat.season, Season::Summer);
  EXPECT_EQ(cat.words.size(), 1u);
  EXPECT_EQ(cat.ads_, 12);
  EXPECT_EQ(cat.secret, 1);
  EXPECT_EQ(cat.friends.size(), 1);

  EXPECT_THROW(fromJson(cat, R"({"weight": []})", Form::General), JsonError);
  fromJson(cat, R"({"weight": [], "name": "Mimi"})", Form::Local);
  EXPECT_EQ(cat.weight, 3) << "a save keeps what makes sense";
  EXPECT_EQ(cat.name, "Mimi");
  EXPECT_THROW(fromJson(cat, R"({"name": "Mi)", Form::Local), JsonError);
}

TEST(Json, StrangersDoNotUseUpTheStack) {
  auto nested = [](int levels) {
    return R"({"name": "Mimi", "unknown": )" + std::string(levels, '[') + std::string(levels, ']') + "}";
  };
  EXPECT_TRUE(foreignJson(nested(20)).is_object());
  nlohmann::json deep = foreignJson(nested(200000)), copy = deep;
  EXPECT_FALSE(copy.is_structured());
  EXPECT_TRUE(foreignJson("{").is_discarded());
  Cat cat;
  fromJson(cat, nested(200000), Form::General);
  EXPECT_EQ(cat.name, "Mimi");
}

TEST(Json, CopiesShareNothing) {
  Cat cat;
  cat.mother = make<Cat>();
  cat.friends.add(cat.mother);
  Cat twin = copyOf(cat);
  twin.friends[0]->name = "other";
  EXPECT_EQ(cat.mother->name, "é\"\n");
  EXPECT_TRUE(twin.mother.as<Cat>()) << "it stays what it is";
  EXPECT_TRUE(twin.none == nullptr);
}

TEST(Value, ReadsByPositionAndExactKind) {
  Args args{3, Season::Summer, 2.5, "text", make<Cat>(), [] {}, List<int>{1}, nullptr};
  EXPECT_EQ(arg<Season>(args, 0), static_cast<Season>(3));
  EXPECT_EQ(arg<int>(args, 1), 1);
  EXPECT_FALSE(args[1].is<int>());
  expectError("argument 0");
  EXPECT_EQ(arg<float>(args, 0, 9), 9) << "a whole number is no real one";
  EXPECT_EQ(arg<std::string>(args, 3), "text");
  EXPECT_TRUE(arg<Ptr<Animal>>(args, 4));
  EXPECT_TRUE(arg<Action>(args, 5));
  EXPECT_EQ(arg<List<int>>(args, 6).size(), 1);
  EXPECT_TRUE(args[7].isNone());
  EXPECT_EQ(arg<int>(args, 8, 5), 5);
}
