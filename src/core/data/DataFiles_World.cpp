#include <sstream>

#include "core/QData_Enum_Puzzle.h"
#include "core/data/DataFiles.h"
#include "core/data/LessonFile.h"
#include "core/data/QAssets.h"
#include "core/records/Data_Country.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Continent.h"
#include "core/records/QData_Diapo.h"
#include "core/records/QData_VoiceDiapo.h"
#include "core/records/QNotificationPopUp_Data.h"

using QData_Enum::GemColor;
using QData_Enum::TipeCombat;
using QData_Enum::TypeQData;

namespace {

List<int> numbersOf(const std::vector<GemColor>& colors) {
  List<int> numbers;
  for (auto color : colors) numbers.add(+color);
  return numbers;
}

// --- Regions ---

struct RegionSource {
  DESCRIBED(RegionSource)
  std::string name;
  int continent = 1;
  std::array<int, 2> levels{};            // of heroes, lowest and highest
  std::array<float, 3> weak{}, strong{};  // life, Force and Defense of enemies at these levels
  std::vector<GemColor> colors;
  std::vector<Template> lands;    // each fight draws one of them; without any, the region's own
  std::vector<Picture> pictures;  // one is shown after a win
  RecordFields fields;
};
FIELDS(RegionSource, name, continent, levels, weak, strong, colors, lands, pictures, fields)

template <class T, std::size_t room>
void place(std::array<T, room>& places, const std::vector<T>& given, const std::string& what) {
  if (given.size() > room) throw std::runtime_error(filled("regions.json: {0}: there is room for {1}", what, room));
  std::copy(given.begin(), given.end(), places.begin());
}

Ptr<Data_RegionCombat> regionOf(int id, const RegionSource& source) {
  auto region = make<Data_RegionCombat>();
  std::string ground = "grounds/" + std::to_string(id);
  region->id = id;
  region->idContinent = source.continent;
  region->textData = DataFiles::texts(TypeQData::regionCombat, id, source.name);
  region->image = region->regionIllustration = Picture(ground + "-mid");
  region->terrainsCombat[0] = Template(ground);
  place(region->terrainsCombat, source.lands, "lands");
  place(region->illustrationFinCombat, source.pictures, "pictures");
  region->nombreDeTour = 0;
  region->lvHerosMin = source.levels[0];
  region->lvHerosMax = source.levels[1];
  region->coleurRegion = numbersOf(source.colors);
  auto multipliers = [](const std::array<float, 3>& given) {
    using QData_Enum::StatsValName;
    List<float> all(valuesOf<StatsValName>().size(), 1);
    all[+StatsValName::HPMax] = given[0];
    all[+StatsValName::Force] = given[1];
    all[+StatsValName::Defense] = given[2];
    return all;
  };
  region->MultiEnnemiMin = multipliers(source.weak);
  region->MultiEnnemiMax = multipliers(source.strong);
  source.fields.into(*region, "regions", id);
  return region;
}

// --- Stages ---

// What gives a star, as stages.json says it: "gems 60", "gemsOfColor 60 Green".
ENUM(Wish, win = 1, within = 2, foes = 3, score = 4, scoreWithin = 5, combo = 6, comboWithin = 7, gems = 8,
     gemsWithin = 9, gemsOfColor = 10, gemsOfColorWithin = 11, noDamage = 12, damageAtMost = 13, hero = 14, gem4 = 15,
     gem4Within = 16, gem5 = 17, gem5Within = 18, gem4Below = 19, gem5Below = 20, skills = 21, skillsWithin = 22,
     noSkill = 23, skillsBelow = 24, glyphs = 25, noGlyph = 26, solos = 27, solosWithin = 28, noSolo = 29, stayUp = 30,
     movesBelow = 31)

struct StageSource {
  DESCRIBED(StageSource)
  std::string name;  // without one it is for developers: players never see it
  int region = 0;
  std::vector<std::vector<int>> waves;  // enemies by id
  std::array<std::string, 3> stars;
  TipeCombat kind = TipeCombat::Simple;
  int number = 0, step = -1;  // as players see it, and the story's step that it is
  int needs = 0;              // stars that open it
  int level = 0;              // below which players are warned; 0: the region's
  std::vector<GemColor> colors;
  List<int> before, after;  // slideshows
  int lesson = 0;           // the card that its loading screen shows, once
  List<int> bag;            // glyphs given
  int opensContinent = 0, opensHero = -1;
  std::string ranking;  // where players compare their scores here
  RecordFields fields;
};
FIELDS(StageSource, name, region, waves, stars, kind, number, step, needs, level, colors, before, after, lesson, bag,
       opensContinent, opensHero, ranking, fields)

// What follows a wish's name.
const char* formOf(Wish wish) {
  switch (wish) {
    case Wish::win:
    case Wish::noDamage:
    case Wish::noSkill:
    case Wish::noGlyph:
    case Wish::noSolo: return "";
    case Wish::foes:
    case Wish::scoreWithin:
    case Wish::comboWithin:
    case Wish::gemsWithin:
    case Wish::gem4Within:
    case Wish::gem5Within:
    case Wish::skillsWithin:
    case Wish::solosWithin: return " n s";
    case Wish::gemsOfColor: return " n colour";
    case Wish::gemsOfColorWithin: return " n colour s";
    default: return " n";
  }
}

// A slip is refused: a wish for 0 gems would come true at once.
Ptr<QVectorN> wishOf(const std::string& place, const std::string& text) {
  std::istringstream words(text);
  std::string name, more;
  words >> name;
  auto code = valueOf<Wish>(name);
  if (!code) throw std::runtime_error(place + ": there is no wish \"" + name + "\"");
  auto wish = make<QVectorN>();
  wish->code = +*code;
  std::string form = formOf(*code);
  bool one = !form.empty(), colour = form.starts_with(" n colour"), two = colour || form == " n s";
  bool timed = form == " n colour s";
  if (one) words >> wish->x;
  if (colour && words >> more)
    wish->y = static_cast<float>(+valueOf<GemColor>(more).value_or(GemColor{}));
  else if (two)
    words >> wish->y;
  if (timed) words >> wish->z;
  bool clear =
      !words.fail() && (!timed || wish->z > 0) && (!one || wish->x > 0 || *code == Wish::hero) && (!two || wish->y > 0);
  if (!clear || words >> more)
    throw std::runtime_error(place + ": expected \"" + name + form + "\", not \"" + text + "\"");
  return wish;
}

// Each land counts its stages from 0; their texts stand together, so those of later lands name the land.
std::string stageTextsOf(int land, int id) {
  return "ScenCombat" + (land > 1 ? std::to_string(land) + "_" : "") + std::to_string(id);
}

Ptr<Data_ScenarioCombat> stageOf(int land, int id, const StageSource& source) {
  auto stage = make<Data_ScenarioCombat>();
  stage->id = id;
  stage->textData = DataFiles::texts(TypeQData::scenarioCombat, id, source.name);
  stage->textData->keyDicoTrad = stageTextsOf(land, id);
  stage->regionId = source.region;
  stage->tipe = source.kind;
  stage->numeroEtape = source.number;
  stage->storyVar = source.step;
  stage->storyVarVisible = std::max(0, source.step - 2);
  stage->vostraUnlock = source.needs;
  stage->lvHerosMin = source.level;
  stage->coleurScenario = numbersOf(source.colors);
  stage->diapoDebut = source.before;
  stage->diapoFin = source.after;
  stage->LoadingDiapoID_Debut = source.lesson;
  stage->glypheCombat = source.bag;
  stage->continentDebloque = source.opensContinent;
  stage->persoDebloque = source.opensHero;
  stage->leaderBoard_AssociatedID = source.ranking;
  std::string place = "stages-" + std::to_string(land) + ".json: " + std::to_string(id) + ".stars";
  for (int i = 0; i < 3; ++i) stage->objectifs[i] = wishOf(place, source.stars[i]);
  for (auto& wave : source.waves) {
    for (int enemy : wave) stage->ennemisData.add(enemy);
    stage->indexVague.add(stage->ennemisData.size());
  }
  stage->ennemisIA = stage->ennemisData.copy();  // a brain has its enemy's id
  LessonFile::addTo(*stage, land);
  source.fields.into(*stage, "stages-" + std::to_string(land), id);
  return stage;
}

// --- Continents and explorations ---

struct ContinentSource {
  DESCRIBED(ContinentSource)
  std::string name;
  int stars = 0;
  List<int> fares;  // AP to each continent, by id
};
FIELDS(ContinentSource, name, stars, fares)

struct ExplorationSource {
  DESCRIBED(ExplorationSource)
  // At level 0, and for each level more.
  std::array<float, 2> price{}, seconds{};
};
FIELDS(ExplorationSource, price, seconds)

struct ContinentsSource {
  DESCRIBED(ContinentsSource)
  ExplorationSource exploration;
  std::map<int, ContinentSource> continents;
};
FIELDS(ContinentsSource, exploration, continents)

// --- Slideshows ---

struct SlideshowSource {
  DESCRIBED(SlideshowSource)
  std::string name;
  int slides = 0, continent = -1;
  // A card that a stage shows while it loads for the first time. Without one it is a part of the story.
  QData_Enum::DiapoTutoType lesson = QData_Enum::DiapoTutoType::aucun;
  std::string taughtBy;             // the page of `lessons` in which the player has done what it shows
  std::array<std::string, 2> film;  // plays in place of the slides, in French and in English
  List<Clip> voices;                // what is heard with each slide
  RecordFields fields;
};
FIELDS(SlideshowSource, name, slides, continent, lesson, taughtBy, film, voices, fields)

// By slideshow and slide.
int voiceOf(int show, int slide) { return show * 100 + slide; }

Ptr<QData_Diapo> slideshowOf(int id, const SlideshowSource& source) {
  auto show = make<QData_Diapo>();
  show->id = id;
  show->textData = DataFiles::texts(TypeQData::diapo, id, source.name);
  bool lesson = source.lesson != QData_Enum::DiapoTutoType::aucun;
  for (int slide = 1; slide <= source.slides; ++slide)
    show->diapo.add(Picture("slides/" + std::to_string(id) + "-" + std::to_string(slide)));
  if (source.slides) show->thumbNail = show->diapo[0];
  show->videoToPlayUrl = source.film;
  for (int slide = 0; slide < source.voices.size(); ++slide) show->allid_Voice.add(voiceOf(id, slide));
  show->delaiUniforme = 7;  // for a picture and two sentences; who is faster taps on
  show->IdContinent = source.continent;
  if (lesson) {
    show->tipeDiapo = QData_Enum::TipeDiapo::Tutoriel;
    show->tutoType = source.lesson;
    show->taughtBy = source.taughtBy;
    show->nbreChamp = 1;
    show->modeLecture = QData_Enum::ModeLecture::manuel;
    show->IsLoadingDiapo = true;
    show->loadingTutoPrefab = "storyboard/lesson-card";
    for (auto& slide : show->diapo) {
      Picture english(slide.name() + "-en");  // where something is written on it
      show->diapoBilingue.add(Picture::exists(english.name()) ? english : slide);
    }
    show->delaiUniforme = 5;  // on the loading screen; a tap goes on
  }
  source.fields.into(*show, "slideshows", id);
  return show;
}

// --- Dialogs ---

struct DialogSource {
  DESCRIBED(DialogSource)
  QData_Enum::TypeNotificationDialog kind = QData_Enum::TypeNotificationDialog::Information;
  QData_Enum::notifTipeButtons ok = QData_Enum::notifTipeButtons::Ok, cancel = QData_Enum::notifTipeButtons::aucun;
  bool report = false;
  QData_Enum::notificationName then = QData_Enum::notificationName::aucun;  // when it is asked for again
  RecordFields fields;
};
FIELDS(DialogSource, kind, ok, cancel, report, then, fields)

struct CountrySource {
  DESCRIBED(CountrySource)
  std::string iso, phonecode, currency;
};
FIELDS(CountrySource, iso, phonecode, currency)

}  // namespace

Ptr<QAsset_ListRegionCombat> QAsset_ListRegionCombat::read(const std::string& key) {
  if (key != "bd_regionCombats") return nullptr;
  auto asset = make<QAsset_ListRegionCombat>();
  asset->bdRegionCombat = DataFiles::readByPlace("regions", regionOf);
  return asset;
}

Ptr<QAsset_ListScenarioCombat> QAsset_ListScenarioCombat::read(const std::string& key) {
  const std::string prefix = "bd_scenarioCombats_";
  if (!key.starts_with(prefix)) return nullptr;
  std::string continent = key.substr(prefix.size());
  if (!DataFiles::has("stages-" + continent)) return nullptr;
  auto asset = make<QAsset_ListScenarioCombat>();
  asset->idContinent = std::stoi(continent);
  asset->bdScenarioCombat = DataFiles::byPlace<Data_ScenarioCombat>(
      DataFiles::read<std::map<int, StageSource>>("stages-" + continent),
      [&](int id, const StageSource& source) { return stageOf(asset->idContinent, id, source); });
  return asset;
}

Ptr<QAsset_ListContinent> QAsset_ListContinent::read(const std::string& key) {
  if (key != "bd_continents") return nullptr;
  auto asset = make<QAsset_ListContinent>();
  asset->bdContinent = DataFiles::byPlace<QData_Continent>(
      DataFiles::read<ContinentsSource>("continents").continents, [](int id, const ContinentSource& source) {
        auto continent = make<QData_Continent>();
        continent->id = id;
        continent->textData->nameTitle = source.name;  // a proper name, the same in all languages
        continent->nbVostra = source.stars;
        continent->coupVoyages = source.fares;
        // A land without stages has no map: it sleeps.
        std::string number = std::to_string(id), picture = "lands/" + number;
        bool awake = DataFiles::has("stages-" + number);
        if (awake) continent->goContinent = Template("maps/" + number);
        if (!awake && Picture::exists(picture + "-asleep")) picture += "-asleep";
        continent->icon = continent->illustration = Picture(picture);
        return continent;
      });
  return asset;
}

Ptr<QAsset_ExplorationEvo> QAsset_ExplorationEvo::read(const std::string& key) {
  if (key != "data_explorationEvo") return nullptr;
  auto source = DataFiles::read<ContinentsSource>("continents");
  auto asset = make<QAsset_ExplorationEvo>();
  auto& table = asset->dataExplorationEvo->evoExploratioon;
  table.add(make<QData_SubList>());  // continents are counted from 1
  for (std::size_t continent = 0; continent < source.continents.size(); ++continent) {
    auto levels = make<QData_SubList>();
    for (int level = 0; level < 100; ++level) {
      auto at = [&](const std::array<float, 2>& line) { return line[0] + line[1] * static_cast<float>(level); };
      levels->listeVectN.add(make<QVectorN>(at(source.exploration.price), at(source.exploration.seconds)));
    }
    table.add(levels);
  }
  return asset;
}

Ptr<QAsset_ListDiapo> QAsset_ListDiapo::read(const std::string& key) {
  if (key != "bd_diapos") return nullptr;
  auto asset = make<QAsset_ListDiapo>();
  asset->bdDiapos = DataFiles::readByPlace("slideshows", slideshowOf);
  return asset;
}

Ptr<QAsset_ListVoiceDiapo> QAsset_ListVoiceDiapo::read(const std::string& key) {
  if (key != "bd_voiceDiapos") return nullptr;
  auto asset = make<QAsset_ListVoiceDiapo>();
  for (auto& [id, show] : DataFiles::read<std::map<int, SlideshowSource>>("slideshows"))
    for (int slide = 0; slide < show.voices.size(); ++slide) {
      auto voice = make<QData_VoiceDiapo>();
      voice->id = voiceOf(id, slide);
      voice->Voix_Audio = {show.voices[slide], show.voices[slide]};  // Nobody speaks words yet.
      asset->bdVoiceDiapos.add(voice);
    }
  return asset;
}

Ptr<QNotificationPopUp_Asset> QNotificationPopUp_Asset::read(const std::string& key) {
  if (key != "bd_notifPopUp/notifsPopUp") return nullptr;
  auto asset = make<QNotificationPopUp_Asset>();
  for (auto& [name, source] : DataFiles::read<std::map<QData_Enum::notificationName, DialogSource>>("dialogs")) {
    auto dialog = make<QNotificationPopUp_Data>();
    dialog->id = +name;
    dialog->title->keyDicoTrad = "Notif" + std::to_string(+name);
    dialog->notifType = source.kind;
    dialog->textbtnOk = source.ok;
    dialog->textbtnCancel = source.cancel;
    dialog->forceSignalerError = source.report;
    dialog->isNotifDegre = nameOf(name).ends_with("_degre1");
    if (+source.then) dialog->nextNotifId = +source.then;
    source.fields.into(*dialog, "dialogs", dialog->id);
    asset->listNotif.add(dialog);
  }
  return asset;
}

// The countries: one list for the studio's servers and for the game.
Ptr<QAsset_Country> QAsset_Country::read(const std::string& key) {
  if (key != "bd_Countries/CountriesDatatabase") return nullptr;
  auto asset = make<QAsset_Country>();
  for (auto& source : DataFiles::read<std::vector<CountrySource>>("../studio/countries")) {
    auto country = make<Data_Country>();
    country->id = asset->listCountries.size() + 1;
    country->iso = source.iso;
    country->name = "Country_" + source.iso;
    country->phonecode = source.phonecode;
    std::string flag = source.iso;
    for (char& letter : flag) letter = static_cast<char>(std::tolower(letter));
    country->flag = Picture("flags/" + flag);
    asset->listCountries.add(country);
  }
  return asset;
}

// Sounds of one kind, which features know by their places.
Ptr<QAsset_SFXList> QAsset_SFXList::read(const std::string& key) {
  const std::string prefix = "Sons_";
  if (!key.starts_with(prefix)) return nullptr;
  auto lists = DataFiles::read<std::map<QData_Enum::SoundTipe, List<Clip>>>("sounds");
  auto kind = valueOf<QData_Enum::SoundTipe>(key.substr(prefix.size()));
  if (!kind || !lists.count(*kind)) return nullptr;
  auto asset = make<QAsset_SFXList>();
  asset->soundTipe = +*kind;
  asset->sfxList = lists[*kind];
  return asset;
}
