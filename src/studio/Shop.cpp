#include "studio/Shop.h"

#include "engine/file/Assets.h"
#include "studio/Players.h"

using httplib::Request;
using httplib::Response;
using nlohmann::json;

namespace {

AT_START = Database::table(
    "create table if not exists shops (tag text primary key, market text, language text, number integer, content"
    " text)");

// Markets have the names of their money. Countries whose own money isn't taken pay in dollars.
std::string marketOf(const json& sold, const std::string& country) {
  static const json countries = json::parse(readAsset("studio/countries.json"));
  for (auto& one : countries)
    if (one.at("iso") == country && sold.at("markets").contains(one.at("currency").get<std::string>()))
      return one.at("currency");
  return "USD";
}

// What has no price in this money isn't sold for it.
json packsFor(const json& sold, const std::string& market, const std::string& language) {
  json packs = json::array();
  for (auto& pack : sold.at("packs")) {
    json price = pack.at("price").value(market, json(0));
    if (price <= 0) continue;
    bool promo = pack.at("promo");
    packs.push_back({{"name", pack.at("name").value(language, "")},
                     {"description", pack.at("description").value(language, "")},
                     {"tag", pack.at("tag")},
                     {"picture", pack.at("picture")},
                     {"priority", pack.at("priority")},
                     {"tagUX", promo ? "Promo" : "BoutiqueNormale"},
                     {"isPromo", promo},
                     {"promoDuree", 0},
                     {"promoDelai", ""},
                     {"price", price},
                     {"price_barred", pack.value("before", json::object()).value(market, price)},
                     {"available_quantity", -1},
                     {"buyers", 0}});
  }
  return packs;
}

json meansFor(const json& sold, const std::string& market, const std::string& language) {
  json means = json::array();
  for (auto& tag : sold.at("markets").at(market)) {
    const json& one = sold.at("means").at(tag.get<std::string>());
    means.push_back({{"name", one.at("name").value(language, "")},
                     {"infos", ""},
                     {"tag", tag},
                     {"logo", one.at("logo")},
                     {"category", one.at("category")},
                     {"codeDialUssd", textIn(one, "code")},
                     {"isAggregateur", one.contains("carries")},
                     {"tagsMoyenPaimentsContenus", one.value("carries", json::array())}});
  }
  return means;
}

json shopFor(const json& sold, const std::string& market, const std::string& language) {
  json title = sold.at("title").value(language, "");
  const json& currency = sold.at("currencies").at(market);
  bool french = language == "fr", francs = market == "XOF" || market == "XAF";
  return {{"name", title},
          {"store_title", title},
          {"logo", "logos/app"},
          {"show_local_devise", false},  // Else the game would show prices that nobody charges.
          {"currency",
           {{"name", currency.at("name").value(language, "")},
            {"currency", market},
            {"symbol", currency.at("symbol")},
            {"thousand_separator", french || francs ? " " : ","},
            {"decimal_mark", french ? "," : "."}}},
          {"paysystems", meansFor(sold, market, language)},
          {"packs", packsFor(sold, market, language)}};
}

// The newest edition; a new one whenever the shop has changed.
json newestEdition(Studio& studio, const std::string& country, const std::string& language) {
  json sold = json::parse(readAsset("studio/shop.json"));
  std::string market = marketOf(sold, country);
  auto& data = studio.data();
  json last = data.row("select * from shops where market = ? and language = ? order by number desc limit 1",
                       {market, language});
  std::string content = shopFor(sold, market, language).dump();
  if (!last.is_null() && last["content"] == content) return last;
  int number = last.is_null() ? 1 : last["number"].get<int>() + 1;
  std::string tag = market + "-" + language + "-" + std::to_string(number);
  for (char& c : tag) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  data.rows("insert into shops (tag, market, language, number, content) values (?, ?, ?, ?, ?)",
            {tag, market, language, number, content});
  return data.row("select * from shops where tag = ?", {tag});
}

void tellShop(Studio& studio, const Request& request, Response& reply) {
  json question = questionIn(request), user = Players::asking(studio, question);
  std::string country = textIn(question, "country");
  if (country.empty()) country = user["countryCode"];
  json newest = newestEdition(studio, country, textIn(question, "locale") == "fr" ? "fr" : "en");
  std::string tag = newest["tag"];
  if (textIn(question, "tagGroupTarifActuel") == tag) {
    reply.status = 204;
    return;
  }
  json shop = Shop::edition(studio, tag);
  auto address = [&](json& picture) {
    picture = studio.publicAddress() + "/pictures/" + picture.get<std::string>() + ".png";
  };
  address(shop["logo"]);
  for (auto& pack : shop["packs"]) address(pack["picture"]);
  for (auto& means : shop["paysystems"]) address(means["logo"]);
  shop["tag"] = tag;
  shop["version"] = std::to_string(newest["number"].get<int>());
  answer(reply, shop, 202);
}

AT_START = Studio::add([](Studio& studio) {
  studio.on("POST", "/api-zorarivoroz/public/v3/syncshop",
            [&](const Request& request, Response& reply) { tellShop(studio, request, reply); });
});

}  // namespace

json Shop::edition(Studio& studio, const std::string& tag) {
  json found = studio.data().row("select content from shops where tag = ?", {tag});
  return found.is_null() ? found : json::parse(found["content"].get<std::string>());
}

void Shop::check(const json& sold) {
  if (!sold.at("markets").contains("USD")) throw std::runtime_error("no USD: whose own money isn't taken pays so");
  for (auto& [market, tags] : sold.at("markets").items()) try {
      json means = shopFor(sold, market, "fr").at("paysystems");
      if (means.empty()) throw std::runtime_error("nobody to pay");
      for (auto& one : means) {
        json& carried = one["tagsMoyenPaimentsContenus"];
        std::string code = textIn(one, "codeDialUssd");
        bool dials = one["isAggregateur"] ? !carried.empty()
                                          : !code.empty() && code.find_first_not_of("0123456789*#") == code.npos;
        if (one["category"] != "mobile" && !(one["category"] == "ussd" && dials))
          throw std::runtime_error(one["tag"].get<std::string>() + " is neither \"mobile\", nor \"ussd\" with a code");
        for (auto& tag : carried)
          if (withTag(means, tag).is_null()) throw std::runtime_error("no " + tag.get<std::string>() + " to carry");
      }
    } catch (const std::exception& error) {
      throw std::runtime_error(market + ": " + error.what());
    }
}

json Shop::withTag(const json& list, const std::string& tag) {
  auto found = std::find_if(list.begin(), list.end(), [&](auto& one) { return one["tag"] == tag; });
  return found == list.end() ? json() : *found;
}
