#include "save/older/SaveInfos.h"

#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Text.h"
#include "engine/type/Json.h"
#include "save/QData_SaveInfos.h"

FIELDS(SaveInfos, ThumbID, Stage, PlayTime, Date, Aps, Vostras, StoryVar, IdDeviceSession, IdZorariVoroz)

Task<Ptr<SaveInfos>> SaveInfos::GetSaveInfos(Ptr<QData_GameManager> gameDatas, bool forced) {
  bool isNew = !gameDatas || (!gameDatas->storyVar && !gameDatas->etoiles && gameDatas->firstTimeInSceneContinent);
  if (isNew && !forced) co_return nullptr;
  if (!gameDatas) gameDatas = make<QData_GameManager>();
  auto& game = *gameDatas;
  auto infos = make<SaveInfos>();
  auto stages = co_await DiveZiz::GetScenarioCombats(game.continentActu, true);
  if (stages != nullptr)
    if (auto* stage = stages.find([&](auto& one) {
          return one && one->numeroEtape == game.storyVar && one->textData && !one->textData->nameTitle.empty();
        }))
      infos->Stage = filled("{0}: {1}.", (*stage)->numeroEtape, (*stage)->textData->nameTitle);
  infos->Vostras = game.etoiles;
  infos->Aps = game.apCompte + game.score;
  infos->PlayTime = game.dureePartie;
  infos->Date = DateTime::ofUnix(game.creationDate).toLocal();
  infos->StoryVar = game.storyVar;
  infos->ThumbID = co_await QData_SaveInfos::FindPicture(game.diaposVues);
  co_return infos;
}

Ptr<QData_SaveInfos> SaveInfos::ToNewSaveInfos() const {
  auto infos = make<QData_SaveInfos>();
  common(*infos) = common(*this);
  infos->TakeTwins();
  return infos;
}

std::string SaveInfos::AsJson() const { return toJson(*this, Form::General); }

Ptr<SaveInfos> SaveInfos::FromJson(const std::string& json) {
  Ptr<SaveInfos> infos;
  try {
    fromJson(infos, json, Form::General);
  } catch (const JsonError&) {
    return nullptr;
  }
  if (infos && infos->Date.ticks) infos->Date = infos->Date.toLocal();  // It may come from another country.
  return infos;
}

bool SaveInfos::Equals(const Ptr<SaveInfos>& one, const Ptr<SaveInfos>& other) {
  if (!one || !other) return !one && !other;
  return std::tie(one->Stage, one->Aps, one->PlayTime, one->Date) ==
         std::tie(other->Stage, other->Aps, other->PlayTime, other->Date);
}

std::string SaveInfos::ToString() const {
  return filled("played {0}. Now at {1}, with {2} stars and {3} Aps", PlayTime, Stage, Vostras, Aps);
}
