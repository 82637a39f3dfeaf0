#include "Publish.h"

#include <cstdio>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <set>

#include "core/DiveZiz_Cipher.h"
#include "core/records/PublishedEntry.h"
#include "core/records/QWPayMetaDataPack.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "liveops/QDailyRewards_Datas.h"
#include "services/PublishedSet.h"
#include "studio/Shop.h"

using nlohmann::json;
using QData_Enum::TypeRemote;

// What a pack has in only some markets is no mistake, but it should be meant.
static void tellWhatMarketsLack(const json& pack, const json& markets) {
  auto tell = [&](const char* what, const std::string& money, const char* so) {
    std::fprintf(stderr, "assets/studio/shop.json: %s has no %s in %s: %s there\n",
                 pack.at("tag").get<std::string>().c_str(), what, money.c_str(), so);
  };
  for (auto& [money, means] : markets.items())
    if (pack.at("price").value(money, 0.0) <= 0)
      tell("price", money, "it isn't sold");
    else if (pack.contains("before") && !pack["before"].contains(money))
      tell("price before", money, "nothing is struck");
}

static void mustBePicture(const json& name) {
  if (!Files::exists(Folders::game() + "/assets/art/" + name.get<std::string>() + ".svg"))
    throw std::runtime_error("there is no picture " + name.get<std::string>());
}

// Each pack looked over by itself, then the shop as players see it.
static void checkShop(const json& shop) {
  static const std::set<std::string> fields = {"tag",   "picture", "priority", "promo",
                                               "price", "before",  "name",     "description"};
  std::set<std::string> tags;
  for (auto& pack : shop.at("packs")) try {
      pack.at("promo").get<bool>(), pack.at("priority").get<int>();
      if (!tags.insert(pack.at("tag")).second) throw std::runtime_error("it stands there twice");
      for (auto& [field, value] : pack.items())
        if (!fields.contains(field)) throw std::runtime_error("nobody reads its \"" + field + "\"");
      for (auto text : {"name", "description"})
        for (auto language : {"fr", "en"})
          if (pack.at(text).value(language, "").empty())
            throw std::runtime_error(std::string("no ") + text + " for \"" + language + "\"");
      json before = pack.value("before", json::object());
      for (auto& [money, price] : before.items())
        if (price.get<double>() <= pack.at("price").value(money, 0.0))
          throw std::runtime_error("it didn't cost more before in " + money);
      mustBePicture(pack.at("picture"));
      tellWhatMarketsLack(pack, shop.at("markets"));
    } catch (const std::exception& error) {
      throw std::runtime_error(pack.value("tag", "a pack without a tag") + ": " + error.what());
    }
  for (auto& [tag, means] : shop.at("means").items()) mustBePicture(means.at("logo"));
  Shop::check(shop);
}

// What is sold, and what it gives, stand in two files. A pack that only one of them knows would take money for nothing.
static void checkSold(const json& shop, const json& goods) {
  std::map<std::string, bool> sold, given;  // and whether it is an offer
  for (auto& pack : shop.at("packs")) sold[pack.at("tag")] = pack.at("promo");
  for (auto& pack : goods.at("listMetaDataPack"))
    if (std::string shelf = pack.value("tagUX", "aucun"); shelf != "aucun")
      given[pack.at("tagPack")] = shelf == "Promo";
  for (auto& [tag, offer] : sold) {
    if (!given.contains(tag)) throw std::runtime_error(tag + " is sold in shop.json, and gives nothing");
    if (given[tag] != offer)
      throw std::runtime_error(tag + ": \"promo\" in shop.json and \"tagUX\" contradict each other");
  }
  for (auto& [tag, offer] : given)
    if (!sold.contains(tag)) throw std::runtime_error(tag + " isn't sold in shop.json");
}

// Phones go by these numbers: without a higher one, who knows the last offer or has begun a month sees nothing new.
static void tellWhatPhonesPassOver(const PublishedSet& before, const PublishedSet& now) {
  auto read = [](const PublishedSet& set, TypeRemote type, auto record) {
    fromJson(record, set.text(PublishedSet::keyOf(type)), Form::General);
    return record;
  };
  constexpr auto offer = QWorld_Enum::QwPayTagUx::Promo;
  std::set<std::string> known;
  float last = 0;
  for (auto& pack : read(before, TypeRemote::MetaDataBase, QWPay_PackMetaDataBase_Data()).listMetaDataPack) {
    last = std::max(last, pack->VersionRemotePromo);
    if (pack->tagUX == offer) known.insert(pack->tagPack);
  }
  for (auto& pack : read(now, TypeRemote::MetaDataBase, QWPay_PackMetaDataBase_Data()).listMetaDataPack)
    if (pack->tagUX == offer && !known.contains(pack->tagPack) && pack->VersionRemotePromo <= last)
      std::fprintf(
          stderr,
          "assets/studio/published/packs.json: %s begins for new players only: its VersionRemotePromo isn't above %g\n",
          pack->tagPack.c_str(), last);
  auto was = read(before, TypeRemote::DailyRewards, QDailyRewards_DataAssets()).CalendarDataBase;
  auto is = read(now, TypeRemote::DailyRewards, QDailyRewards_DataAssets()).CalendarDataBase;
  auto gifts = [](const QDailyRewards_MoisDatas& month) {
    std::string all;
    for (auto& day : month.rewardByDay) all += toJson(*day, Form::General);
    return all;
  };
  std::set<std::pair<QDailyRewards_MoisDatas*, QDailyRewards_MoisDatas*>> seen;  // One serves many months.
  for (int month = 1; month <= 12; ++month) {
    auto old = was->GetMonthFor(month), changed = is->GetMonthFor(month);
    if (!seen.emplace(old.get(), changed.get()).second || changed->Version > old->Version) continue;
    if (gifts(*old) != gifts(*changed))
      std::fprintf(stderr,
                   "assets/studio/published/calendar.json: who has begun month %d keeps it as it was: its Version "
                   "isn't above %d\n",
                   month, old->Version);
  }
}

// The servers may run as another user than who publishes, and players ask all the time: they find a file that is theirs
// to read, the last one or this.
static bool handOut(const char* name, const std::string& text) {
  using std::filesystem::perms;
  std::string file = assetFolder() + "/studio/" + name, next = file + ".next";
  if (!Files::write(next, text)) return false;
  std::filesystem::permissions(next, perms::group_read | perms::others_read, std::filesystem::perm_options::add);
  return Files::move(next, file);
}

// The studio sends its news as they stand, in the language of whoever asks.
static void checkAnnouncements() {
  json all = json::parse(readAsset("studio/announcements.json"));
  for (auto kind : {"annonces", "missions"})
    for (auto& one : all.at(kind)) try {
        one.at("id").get<int>();
        for (auto language : {"fr", "en"})
          for (auto text : {"title", "description"})
            if (one.at("texts").at(language).at(text).get<std::string>().empty())
              throw std::runtime_error(std::string("no ") + text + " for \"" + language + "\"");
        mustBePicture(one.at("picture"));
      } catch (const std::exception& error) {
        throw std::runtime_error(kind + (" " + one.value("id", json()).dump()) + ": " + error.what());
      }
}

bool publish() {
  std::string folder = Folders::game() + "/assets/studio/published/";
  std::string shopText = Files::read(Folders::game() + "/assets/studio/shop.json").value_or("");
  std::map<std::string, std::string> content;
  json shop;
  bool sound = true;
  try {
    checkShop(shop = json::parse(shopText));
  } catch (const std::exception& error) {
    return std::fprintf(stderr, "assets/studio/shop.json: %s\n", error.what()), false;
  }
  try {
    checkAnnouncements();
  } catch (const std::exception& error) {
    return std::fprintf(stderr, "assets/studio/announcements.json: %s\n", error.what()), false;
  }
  for (auto& file : Files::list(folder)) {
    if (!file.ends_with(".json")) continue;
    std::string name = file.substr(0, file.size() - 5);
    try {
      auto& all = PublishedEntry::all();
      auto entry = std::find_if(all.begin(), all.end(), [&](auto& one) { return one.file == name; });
      if (entry == all.end()) throw std::runtime_error("the game reads no such entry");
      std::string written = Files::read(folder + file).value();
      content[PublishedSet::keyOf(entry->type)] = DiveZiz::Encrypt(entry->prepare(written), DiveZiz::SavePassPhrase());
      if (entry->type == TypeRemote::MetaDataBase) checkSold(shop, json::parse(written));
    } catch (const std::exception& error) {
      std::fprintf(stderr, "assets/studio/published/%s: %s\n", file.c_str(), error.what());
      sound = false;
    }
  }
  // Phones refuse a set that lacks something they have. Other servers than theirs are only published in need.
  for (auto& entry : PublishedEntry::all()) {
    if (!sound || entry.type == TypeRemote::qwServerConfig || content.contains(PublishedSet::keyOf(entry.type)))
      continue;
    std::fprintf(stderr, "assets/studio/published/%s.json is missing\n", entry.file.c_str());
    sound = false;
  }
  if (!sound) return false;
  std::string text = PublishedSet::textWith(content);
  if (auto last = Files::read(assetFolder() + "/studio/published.json")) try {
      tellWhatPhonesPassOver(PublishedSet(*last, nullptr), PublishedSet(text, nullptr));
    } catch (const std::exception&) {  // An older build's: nobody compares it.
    }
  // From here on both are read: what somebody is still writing is nobody's price yet.
  return handOut("published.json", text) && handOut("shop.json", shopText);
}
