#include "save/GameManager_Patch.h"

#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Number.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"

namespace {

template <class T>
bool isSet(const T& value) {
  if constexpr (requires { value.items(); })
    return value != nullptr && !value.empty();
  else if constexpr (std::is_same_v<T, std::string>)
    return !value.empty();
  else
    return static_cast<bool>(value);
}

// Copies fields from one record to another: all of them, or those that are set there.
template <class T, class... Fields>
void take(T& to, const T& from, Fields... fields) {
  ((to.*fields = from.*fields), ...);
}
template <class T, class... Fields>
void takeSet(T& to, const T& from, Fields... fields) {
  ((isSet(from.*fields) ? void(to.*fields = from.*fields) : void()), ...);
}

Ptr<Data_Skill> referenceSkill(int id) {
  return Extensions::Find(GameManager::skillCache, [id](auto& skill) { return skill.id == id; });
}

// `special`: one of the two that come with the gems; its price and its charging are its own.
void patch(const Ptr<Data_Skill>& skill, const Ptr<Data_Skill>& from, bool special = false) {
  using S = Data_Skill;
  if (!skill || !from) return;
  take(*skill, *from, &S::iconFace, &S::image);
  if (skill->lastPatchVersion >= from->lastPatchVersion) return;
  take(*skill, *from, &S::animationStateLv, &S::hitCancelPerLv, &S::hitLimitePerLv, &S::expNext, &S::statsEvo,
       &S::atbCiblePause, &S::atbCiblePauseDuree, &S::atbCiblePauseProba, &S::atbCibleReset, &S::atbCibleResetProba,
       &S::intensity);
  if (!special)
    take(*skill, *from, &S::chargedGemPallier, &S::prixVostra, &S::visiblehudVostra, &S::unlockByAchat, &S::linkYoutube,
         &S::chargeGemColor);
  skill->PatchDataAvecStatsEvo(false);
  skill->lastPatchVersion = from->lastPatchVersion;
}

void patchNumbers(Data_Heros& hero, const Data_Heros& from) {
  using H = Data_Heros;
  if (hero.lastPatchVersion >= from.lastPatchVersion) {
    DiveZiz::Log("HEROS NOT PATCHED VERSION BD : {0}  version Heros : {1}", from.lastPatchVersion,
                 hero.lastPatchVersion);
    return;
  }
  take(hero, from, &H::prixVostra, &H::visiblehudVostra, &H::unlockByAchat);
  takeSet(hero, from, &H::statsEvoParam, &H::statsExpNextParam, &H::imageStats, &H::linkYoutube,
          &H::gem4explosionPattern);
  hero.CreateStatsEvo();
  hero.CreateStatsExpNext();
  DiveZiz::Log("HEROS PATCHED : {0}", hero.textData->nameTitle);
  hero.PatchDataAvecStatsEvo(true);
  hero.lastPatchVersion = from.lastPatchVersion;
}

// The skills that the hero can learn, as many as there are now; new ones are the game's own.
void patchSkills(Data_Heros& hero, const List<int>& ids) {
  if (hero.skillEvo == nullptr || ids == nullptr) return;
  DiveZiz::MatchSize(hero.skillEvo, ids.size(), nullptr);
  for (int i = 0; i < ids.size(); ++i) {
    auto from = ids[i] < 0 ? nullptr : referenceSkill(ids[i]);
    if (hero.skillEvo[i])
      patch(hero.skillEvo[i], from);
    else
      hero.skillEvo[i] = from;
  }
}

void patch(Data_Heros& hero) {
  using H = Data_Heros;
  if (DiveZiz::IsInRange(GameManager::heroesCache, hero.id) && GameManager::heroesCache[hero.id]) {
    DiveZiz::Log("PATCHED:: entrée référence");
    auto& from = *GameManager::heroesCache[hero.id];
    takeSet(hero, from, &H::animation, &H::iconFace, &H::imageExploration, &H::image, &H::imageDefaite,
            &H::playerCombat, &H::imageWiki, &H::wikiStatsImage);
    patchNumbers(hero, from);
    patch(hero.SkillGem4, referenceSkill(hero.SkillGem4ID), true);
    patch(hero.SkillGem5, referenceSkill(hero.SkillGem5ID), true);
    patchSkills(hero, from.skillEvoParam);
  }
  for (auto& skill : hero.skillEquipe)
    if (skill) patch(skill, referenceSkill(skill->id));
  hero.ReEquipedHero();
}

}  // namespace

void GameManager::PatchGameResource() {
  if (!data) return;
  DiveZiz::Log("PATCHED:: entrée fonction");
  if (data->shopData && shopDATA) data->shopData->conditionsLevelUp = shopDATA->conditionsLevelUp;
  DiveZiz::Log("PATCHED:: lengt :{0}", data->heroesData.size());
  for (auto& hero : data->heroesData)
    if (hero) patch(*hero);
}
