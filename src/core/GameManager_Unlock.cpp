#include "core/GameManager_Unlock.h"

#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"

namespace GameManager {

void CheckHeroUnlock() {
  if (!data) return;
  for (auto& hero : data->heroesData)
    if (hero && !hero->isUnlock && data->etoiles >= hero->prixVostra) UnlockPerso(hero->id);
}

void Welcome(Data_Heros& hero) {
  if (std::exchange(hero.isUnlock, true) || hero.skillEvo == nullptr || hero.skillEquipe == nullptr) return;
  if (hero.skillEquipe.find([](auto& one) { return bool(one); })) return;
  for (int place = hero.skillEvo.size() - 1; place >= 0; --place)
    if (auto& skill = hero.skillEvo[place]; skill && skill->prixVostra <= 0) hero.EquipSkill(skill, true);
}

void UnlockPerso(int idHero) {
  if (!data || !DiveZiz::IsInRange(data->heroesData, idHero)) return;
  auto hero = data->heroesData[idHero];
  if (!hero || hero->isUnlock) return;
  Welcome(*hero);
  data->unlocksNewHeros.add(idHero);
}

void CheckUnLockSkills() {
  if (!data) return;
  for (auto& hero : data->heroesData) {
    if (!hero || hero->skillEvo == nullptr) continue;
    for (auto& skill : hero->skillEvo) {
      if (!skill || skill->isUnlock || data->etoiles < skill->prixVostra) continue;
      skill->isUnlock = true;
      skill->level = std::max(skill->level, 1);
    }
  }
}

void UnlockContinent(int idContinent) {
  if (!data || !Extensions::AddUnique(data->unlocksContinents, idContinent)) return;
  while (data->etoileVostra.size() <= idContinent) data->etoileVostra.add(0);
  data->cmptPopNewContinent = 0;
  Extensions::AddUnique(data->unlocksNewContinents, idContinent);
  DiveZiz::CreateDataEvoMission();
}

Task<> CheckUnlockGlyphe() {
  auto glyphes = co_await DiveZiz::GetGlyphes(true);
  if (!data || glyphes == nullptr) co_return;
  for (auto& glyphe : glyphes) {
    if (!glyphe || !IsGlypheDecouvert(glyphe->id) || data->etoiles < glyphe->requiredStarNber) continue;
    if (Extensions::AddUnique(data->glyphesUnlock, glyphe->id)) data->glyphesUnlockNew.add(glyphe->id);
  }
}

bool IsGlypheEquipable(int idGlyphe) { return data && data->glyphesUnlock.contains(idGlyphe); }
bool IsGlypheDecouvert(int idGlyphe) { return data && data->glyphesDecouvert.contains(idGlyphe); }

}  // namespace GameManager
