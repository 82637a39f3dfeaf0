#include "save/QData_SaveInfos.h"

#include "account/QWorldDeviceSession_Data.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Continent.h"
#include "core/records/QData_Diapo.h"
#include "engine/Clock.h"
#include "engine/Text.h"
#include "engine/type/Json.h"
#include "save/Progress.h"
#include "save/older/SaveInfos.h"

FIELDS(QData_SaveInfos, _ThumbID, _Stage, _PlayTime, _Date, _Aps, _Vostras, _StoryVar, _NumEtape, _TypeEtape,
       _RegionKeyTrad, _IdDeviceSession, ThumbID, Stage, PlayTime, Date, Aps, Vostras, StoryVar, NumEtape, TypeEtape,
       RegionKeyTrad, IdDeviceSession)

namespace {

// Calls `copy` with each underscored member and its twin.
template <class Info, class Copy>
void eachTwin(Info& info, Copy copy) {
  copy(info._ThumbID, info.ThumbID);
  copy(info._Stage, info.Stage);
  copy(info._PlayTime, info.PlayTime);
  copy(info._Aps, info.Aps);
  copy(info._Vostras, info.Vostras);
  copy(info._StoryVar, info.StoryVar);
  copy(info._NumEtape, info.NumEtape);
  copy(info._TypeEtape, info.TypeEtape);
  copy(info._RegionKeyTrad, info.RegionKeyTrad);
  copy(info._IdDeviceSession, info.IdDeviceSession);
}

// A save, or the live state: both name these members alike.
template <class Game>
Ptr<QData_SaveInfos> describe(const Game& game, const QData_SaveInfos::Step& stage, int picture, std::int64_t date,
                              const Ptr<QWorldDeviceSession_Data>& session) {
  auto info = make<QData_SaveInfos>();
  info->_ThumbID = picture;
  info->_NumEtape = stage.numero;
  info->_TypeEtape = stage.type;
  info->_RegionKeyTrad = stage.regionKey;
  info->SetStageString();
  info->_PlayTime = game.dureePartie;
  info->_Aps = game.score + game.apCompte;
  info->_Vostras = game.etoiles;
  info->_StoryVar = game.storyVar;
  info->_Date = date;
  if (session) info->_IdDeviceSession = session->uuidDeviceSession;
  info->Patch();
  return info;
}

QData_SaveInfos::Step stageIn(const QData_SaveGameEvo& game) {
  return {game.numeroEtape, game.typeEtape, game.regionKeyTrad};
}

}  // namespace

// --- Making one ---

void QData_SaveInfos::Step::noteIn(QData_SaveGameEvo& game) const {
  game.numeroEtape = numero;
  game.typeEtape = type;
  if (!regionKey.empty()) game.regionKeyTrad = regionKey;
}

Task<std::optional<QData_SaveInfos::Step>> QData_SaveInfos::FindStage(int storyVar) {
  for (auto& continent : co_await DiveZiz::GetAllContinent(true)) {
    if (!continent) continue;
    auto stages = co_await DiveZiz::GetScenarioCombats(continent->id, true);
    if (stages == nullptr) continue;
    auto* found = stages.find([&](auto& one) {
      return one && one->storyVar == storyVar && one->tipe != QData_Enum::TipeCombat::Hardcore &&
             !one->textData->nameTitle.empty();
    });
    if (!found) continue;
    Step stage{(*found)->numeroEtape, static_cast<int>((*found)->tipe), ""};
    if (auto region = co_await DiveZiz::GetRegionCombat((*found)->regionId, true))
      stage.regionKey = region->textData->KeyTradAttribut(0);
    co_return stage;
  }
  co_return std::nullopt;
}

Task<int> QData_SaveInfos::FindPicture(List<int> slideshows) {
  for (int i = slideshows == nullptr ? 0 : slideshows.size(); i-- > 0;) {
    auto slideshow = co_await DiveZiz::GetDiapositive(slideshows[i], true);
    if (slideshow && slideshow->tipeDiapo == QData_Enum::TipeDiapo::Histoire) co_return slideshows[i];
  }
  co_return -1;
}

Ptr<QData_SaveInfos> QData_SaveInfos::GetSaveInfosSimple(const Ptr<QData_SaveEvo>& gameDatas,
                                                         const Ptr<QWorldDeviceSession_Data>& devidession) {
  if (!gameDatas || !gameDatas->gameEvo) return nullptr;
  auto& game = *gameDatas->gameEvo;
  return describe(game, stageIn(game), -1, game.lastSave, devidession);
}

Task<Ptr<QData_SaveInfos>> QData_SaveInfos::GetSaveInfosAdvanced(Ptr<QData_SaveEvo> gameDatas,
                                                                 Ptr<QWorldDeviceSession_Data> devidession) {
  if (!gameDatas || !gameDatas->gameEvo) co_return nullptr;
  auto game = gameDatas->gameEvo;
  if (auto stage = co_await FindStage(game->storyVar)) stage->noteIn(*game);
  int picture = co_await FindPicture(game->diaposVues);
  co_return describe(*game, stageIn(*game), picture, game->lastSave, devidession);
}

Task<Ptr<QData_SaveInfos>> QData_SaveInfos::GetSaveInfos(Ptr<QData_GameManager> gameDatas,
                                                         Ptr<QWorldDeviceSession_Data> devidession, bool forced,
                                                         bool useSavedDescription, Cancel ct_source) {
  if (!gameDatas && !forced) co_return nullptr;
  if (!gameDatas) gameDatas = make<QData_GameManager>();
  auto save = gameDatas->GameSavedEvo ? gameDatas->GameSavedEvo->gameEvo : nullptr;
  // Who has won all of the story is where he saved last.
  Step stage = save ? stageIn(*save) : Step();
  if (!useSavedDescription) stage = (co_await FindStage(gameDatas->storyVar)).value_or(stage);
  if (ct_source.cancelled()) co_return nullptr;
  int picture = co_await FindPicture(gameDatas->diaposVues);
  if (ct_source.cancelled()) co_return nullptr;
  co_return describe(*gameDatas, stage, picture, save ? save->lastSave : theClock().local().packed(), devidession);
}

void QData_SaveInfos::SetStageString() {
  using QData_Enum::TipeCombat;
  bool hard = _TypeEtape == +TipeCombat::Hardcore;
  if (hard || _TypeEtape == +TipeCombat::Simple || _TypeEtape == +TipeCombat::Boss)
    _Stage = replaced(Data_GameVocab::GetTexte(hard ? "UI_WinChoosePerso_5" : "UI_WinChoosePerso_4"), "#X",
                      std::to_string(_NumEtape));
  // A land that only a newer version knows has no name here.
  if (auto region = QTrad_Manager::GetTexte(_RegionKeyTrad, 1); !region.empty()) _Stage += " : " + region;
}

void QData_SaveInfos::Patch() {
  if (_Date == 0) _Date = theClock().local().packed();
  eachTwin(*this, [](const auto& from, auto& to) { to = from; });
  Date = DateTime::ofPacked(_Date);
}

void QData_SaveInfos::TakeTwins() {
  eachTwin(*this, [](auto& to, const auto& from) { to = static_cast<std::decay_t<decltype(to)>>(from); });
  _Date = Date.ticks ? Date.toLocal().packed() : 0;
}

Ptr<SaveInfos> QData_SaveInfos::ToOldSaveInfos() {
  Patch();
  auto infos = make<SaveInfos>();
  SaveInfos::common(*infos) = SaveInfos::common(*this);
  infos->IdDeviceSession = IdDeviceSession;
  return infos;
}

// --- As one text ---

std::string QData_SaveInfos::AsJson() {
  Patch();
  return toJson(*this, Form::General);
}

Ptr<QData_SaveInfos> QData_SaveInfos::FromJson(const std::string& json) {
  Ptr<QData_SaveInfos> info;
  try {
    fromJson(info, json, Form::General);
  } catch (const JsonError&) {
    return nullptr;
  }
  if (info) info->TakeTwins();
  return info;
}

// --- Telling them apart ---

bool QData_SaveInfos::Equals(const Ptr<QData_SaveInfos>& one, const Ptr<QData_SaveInfos>& other) {
  if (!one || !other) return !one && !other;
  auto twins = [](const QData_SaveInfos& info) {
    return std::tie(info.StoryVar, info.Vostras, info.Aps, info.PlayTime);
  };
  auto own = [](const QData_SaveInfos& info) {
    return std::tie(info._StoryVar, info._Vostras, info._Aps, info._PlayTime);
  };
  return twins(*one) == twins(*other) || own(*one) == own(*other);
}

bool QData_SaveInfos::CompareDeviceSessionInfosTo(const Ptr<QData_SaveInfos>& other) const {
  return other && IdDeviceSession == other->IdDeviceSession;
}

int QData_SaveInfos::CompareTo(const Ptr<QData_SaveInfos>& other) const {
  if (!other) return -1;
  return Progress{_StoryVar, _Vostras, _PlayTime}.CompareTo({other->_StoryVar, other->_Vostras, other->_PlayTime});
}

std::string QData_SaveInfos::ToString() const {
  auto thousandths = toLong(roundEven(_PlayTime * 1000.0)), seconds = thousandths / 1000, days = seconds / 86400;
  char time[40];
  std::snprintf(time, sizeof time, "%02d:%02d:%02d", static_cast<int>(seconds / 3600 % 24),
                static_cast<int>(seconds / 60 % 60), static_cast<int>(seconds % 60));
  std::string played = (days ? std::to_string(days) + "." : "") + time;
  if (thousandths % 1000) played += textOf(thousandths % 1000 / 1000.0, 7).substr(1);
  return filled("played {0}. Now at {1}, with {2} stars and {3} Aps", played, _Stage, _Vostras, _Aps);
}
