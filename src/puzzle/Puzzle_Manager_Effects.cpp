// What changes on the board from outside: glyphs, enemies' attacks, what scripted scenes forbid, looks.
#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_Glyphs.h"
#include "core/DiveZiz_Log.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"
#include "shell/SoundManager.h"

using QData_Enum::BonusGridType;
using QData_Enum::GlypheType;
using QData_Enum::TypeEtatStaticPuzzle;

namespace {

Puzzle_Grid* gridNow() { return Puzzle_Grid::Instance.get(); }

// An effect that lasts, on the hero and on the board.
void strengthen(const Data_Glyphe& glyphe, BonusGridType bonus) {
  QCombat_Manager::Glyph_AjoutAptitudeHeros(glyphe.idAptitude);
  if (auto aptitude = DiveZiz::GetAptitude(glyphe.idAptitude, false).result())
    gridNow()->ApplyGridbonus(bonus, glyphe.glypheUsageCooldownTime, aptitude);
}

// Glyphs reach the enemies as a skill of the game's own.
Ptr<Data_Skill> systemSkill() {
  auto skill = make<Data_Skill>();
  skill->dataSystem = true;
  return skill;
}

}  // namespace

void Puzzle_Manager::ApplyGlypheEffect(const Ptr<Data_Glyphe>& glyphe) {
  if (!glyphe || CombosMax || !gridNow()) return;
  int amount = toInt(glyphe->paramGlyphe);
  switch (glyphe->tipe) {
    case GlypheType::HealthGlyphe: QCombat_Manager::Glyph_SoigneHeros(amount); break;
    case GlypheType::PointGlyphe: strengthen(*glyphe, BonusGridType::BoostScore); break;
    case GlypheType::PowerGlyphe: strengthen(*glyphe, BonusGridType::BoostAttak); break;
    case GlypheType::DefenseGlyphe: QCombat_Manager::Glyph_AjoutHitCancelHeros(amount); break;
    case GlypheType::FocusGlyphe:
      gridNow()->ApplyGridbonus(BonusGridType::BoostHelpMatch, glyphe->paramGlyphe, nullptr);
      break;
    case GlypheType::ATBGlyphe: {
      auto skill = systemSkill();
      skill->atbCiblePause = true;
      skill->atbCiblePauseProba = 100;
      skill->atbCiblePauseDuree = glyphe->paramGlyphe;
      QCombat_Manager::Glyph_LaunchSkill(skill);
      break;
    }
    case GlypheType::ResetATBGlyphe: {
      auto skill = systemSkill();
      skill->atbCibleReset = true;
      skill->atbCibleResetProba = 100;
      QCombat_Manager::Glyph_LaunchSkill(skill);
      break;
    }
    case GlypheType::LiberationGlyphe: gridNow()->Liberation(amount); break;
    case GlypheType::ExplosionGlyphe: gridNow()->DestroyWithGlyphePattern(glyphe->effectPattern); break;
    case GlypheType::ObstacleGlyphe:
    case GlypheType::TimeGlyphe: break;
  }
  QCombat_Manager::ShowGlyphOnHero(*glyphe);
  OnGlypheConsume(glyphe);
  if (QCombat_Manager::statsCombat) ++QCombat_Manager::statsCombat->totalGlyphe;
  if (SoundManager::instance) SoundManager::instance->PlayCombatSFX(glyphe->consumeSfx, 0.5f);
}

void Puzzle_Manager::ApplyStatisEffects(const List<TypeEtatStaticPuzzle>& effects) {
  if (!gridNow()) return;
  auto& active = gridNow()->_statisEffects;
  auto holds = [](const List<TypeEtatStaticPuzzle>& list, TypeEtatStaticPuzzle one) {
    return list != nullptr && list.contains(one);
  };
  if (active != nullptr)
    for (auto effect : active)
      if (!holds(effects, effect)) DiveZiz::Log("[Effet Static] - Suppression de l'effet Puzzle: {0}", nameOf(effect));
  if (effects == nullptr || effects.empty()) {
    if (active != nullptr) active.clear();
    return;
  }
  for (auto effect : effects)
    if (!holds(active, effect)) DiveZiz::Log("[Effet Static] - Ajout de l'effet Puzzle: {0}", nameOf(effect));
  active = effects;
}

void Puzzle_Manager::AddPassiveEffect(TypeEtatStaticPuzzle effect) {
  if (gridNow()) gridNow()->AddStatisEffect(effect);
}
void Puzzle_Manager::RemovePassiveEffect(TypeEtatStaticPuzzle effect) {
  if (gridNow()) gridNow()->RemoveStatisEffect(effect);
}

Task<> Puzzle_Manager::HitGridWithSkill(Ptr<Data_Skill> skill) {
  if (!skill || !skill->attakGrid || skill->IdMaladieGemme < 0) co_return;
  VFXGridWithSkill(skill);
  if (auto disease = co_await DiveZiz::GetMaladieGem(skill->IdMaladieGemme, false))
    CreateMaladie(disease, skill->effectPuzzle, skill->attakGridNbre, skill->attakGridGem4, skill->attakGridGem5,
                  skill->attakGridBlason, skill->attakGridGlyphe, skill->attakGridDelai);
}

void Puzzle_Manager::VFXGridWithSkill(const Ptr<Data_Skill>& skill) {
  auto hero = HeroActuel();
  if (!skill || !skill->gridAnimation || (hero && (skill->id == hero->SkillGem4ID || skill->id == hero->SkillGem5ID)))
    return;
  // Its template has a place for the skill's own icon, and another for that of a solo.
  Object& source = skill->gridAnimation.source();
  for (auto [name, shown] : {std::pair("skillIcon", !skill->IsUltra()), std::pair("ultraIcone", skill->IsUltra())})
    if (Object* part = source.child(name)) {
      part->active(shown);
      if (auto* sprite = part->inChildren<SpriteRenderer>()) sprite->picture = skill->iconFace;
    }
  PlayGridVFx(skill->gridAnimation, std::max(skill->attakGridDelai - 1, 0.1f));
}

void Puzzle_Manager::PlayGridVFx(const Template& effect, float delay) {
  if (gridNow()) gridNow()->PlayGridCustomAnimation(effect, delay);
}
void Puzzle_Manager::playSfxOnGrid(const Clip& clip, int priority, float pitch) {
  if (gridNow()) gridNow()->PlaySFX(clip, priority, pitch);
}

Task<> Puzzle_Manager::DeleteSkillGemsFromGrid(Cancel cancel) {
  if (gridNow())
    co_await gridNow()->DestroyAllGemSilent(cancel, [](const Puzzle_Gem& gem) { return gem.blasonId() >= 0; });
}
Task<> Puzzle_Manager::DeleteSpecialGemsFromGrid(Cancel cancel) {
  if (gridNow()) co_await gridNow()->DestroyAllGemSilent(cancel, [](const Puzzle_Gem& gem) { return gem.Level > 3; });
}

void Puzzle_Manager::SlowDownPuzzle(float duration, float speed, float transition) {
  if (!gridNow()) return;
  gridNow()->SlowMoSwitch = true;
  gridNow()->SlowMotionGems({duration, speed, transition, transition});
}
void Puzzle_Manager::ShakePuzzle(float amplitude, float duration) {
  if (gridNow()) gridNow()->ShakeCamera({amplitude, amplitude, duration, duration});
}
void Puzzle_Manager::SetGridBGColor(Color color) {
  if (gridNow()) gridNow()->SetGridSpaceColor(color);
}
void Puzzle_Manager::SetGridCellColor(Color color) {
  if (gridNow()) gridNow()->SetGridCellTint(color);
}
void Puzzle_Manager::TintGems(Color color) {
  if (gridNow()) gridNow()->SetGemTint(color);
}
