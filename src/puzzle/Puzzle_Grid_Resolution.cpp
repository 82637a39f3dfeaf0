// What a match does: gems break and tell the fight, one rises, combos grow. And the last special gems at the end.
#include "core/QStoryboarding_RoleTrigger.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "engine/Numbers.h"
#include "engine/anim/Tween.h"
#include "engine/ui/Parts.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"
#include "puzzle/Puzzle_MatchCard.h"

using enum QData_Enum::TypeEtatStaticPuzzle;
using QData_Enum::TipePageDeclencheur;

namespace {

// The place in gemDestroyFXs for the strongest element of a skill.
int effectOf(const Data_Skill& skill) {
  auto& elements = skill.elemental.items();
  int strongest = static_cast<int>(std::max_element(elements.begin(), elements.end()) - elements.begin());
  const int effects[] = {0, 2, 1, 3, 5, 3, 4};
  return strongest < 7 ? effects[strongest] : strongest;
}

}  // namespace

Task<> Puzzle_Grid::DestroyAGem(Puzzle_Gem* gem, bool explode, int comboLevel, bool forced) {
  if (!gem || (!forced && CheckStatisEffect(No_Match))) co_return;
  if (comboLevel < 0) comboLevel = comboCount;
  Vec2 position = gem->place();
  int level = gem->Level;
  auto color = gem->GemColor;
  Ptr<Data_Skill> emblem = gem->Currentblason;
  if (gem->isIdle() && gem->isSolo() && solos == 0) holdBreath(0.45f);
  gem->TryDestroy([=, this] { reportBroken(*gem, position, level, color, emblem, comboLevel, forced); }, explode,
                  comboCount);
  // Sick gems that no match cures don't break, and nothing breaks with them: they would set each other off for ever.
  if (gem->isIdle()) co_return;

  Ptr<Data_PatternPuzzle> pattern = gem->CurrentPattern;
  auto hero = Puzzle_Manager::HeroActuel();
  if (gem->Level == 4 && hero && hero->gem4explosionPattern) pattern = hero->gem4explosionPattern;
  if (gem->Level == 5) pattern = Data_PatternPuzzle::SameColor();
  co_await endOfFrame();
  if (preventInfiniteMatches || forced || CheckStatisEffect(No_DestructionPattern)) co_return;
  co_await ApplyPattern(gem, pattern, comboLevel, nullptr, {});
}

// Called while the gem still is what it was.
void Puzzle_Grid::reportBroken(Puzzle_Gem& gem, Vec2 position, int level, QData_Enum::GemColor color,
                               const Ptr<Data_Skill>& emblem, int comboLevel, bool forced) {
  Puzzle_Manager::OnGemSingleDestroy(position, level, color);
  if (emblem && emblem->id > 0) Puzzle_Manager::VFXGridWithSkill(emblem);
  if (forced) return;
  UpdateMatchCard(gem, comboLevel);
  if (gem.Level > 3) QStoryboarding_RoleTrigger::TriggerEvent(TipePageDeclencheur::OnSpecialGemDestroy);
  QStoryboarding_RoleTrigger::TriggerEvent(TipePageDeclencheur::OnGemDestroy);
  lastSwappedGemCouple = {{-1, -1}, {-1, -1}};

  if (gemDestroyFXs.empty()) return;
  Ptr<Data_Skill> skill = emblem;
  auto hero = Puzzle_Manager::HeroActuel();
  if (!skill && hero && level > 3)
    skill = DiveZiz::GetSkill(level == 5 ? hero->SkillGem5ID : hero->SkillGem4ID, true).result();
  if (skill && skill->elemental.empty()) return;
  std::size_t effect = skill ? effectOf(*skill) : 0;
  gemDestroyFXs[effect < gemDestroyFXs.size() ? effect : 0].copy(object()).worldPosition(position);
}

Task<> Puzzle_Grid::LevelUpAGem(Puzzle_Gem* gem, int level) {
  if (!gem) co_return;
  if (gem->CurrentMaladie || (level == 4 && CheckStatisEffect(No_gem4Formation)) ||
      (level >= 5 && CheckStatisEffect(No_gem5Formation))) {
    co_await DestroyAGem(gem);
    co_return;
  }
  if (auto* color = GetGemColorInColorList(*gem)) co_await gem->ChangeGemLevel(level, color, false);
}

// --- For the fight ---

void Puzzle_Grid::SyncMatchCard() {
  if (!Puzzle_Manager::PuzzleMatchCard) Puzzle_Manager::PuzzleMatchCard = make<Puzzle_MatchCard>();
}

void Puzzle_Grid::UpdateMatchCard(Puzzle_Gem& gem, int comboLevel) {
  auto card = Puzzle_Manager::PuzzleMatchCard;
  if (!card) return;
  float scoreMultiplier = 1;
  for (auto& bonus : BonusGrille)
    if (bonus.BonusType == QData_Enum::BonusGridType::BoostScore) scoreMultiplier += bonus.SpecialAttributes[0];
  card->AddGemByColor(gem.GemColor,
                      gem.Level == 4   ? 1
                      : gem.Level == 5 ? 2
                                       : 0,
                      gem.Currentblason, gem.Currentblason && gem.Currentblason->IsUltra(), gem.CurrentGlyphe ? 1 : 0);
  Puzzle_Manager::OnGemDestroy(gem.GridPosition, gem.Level, gem.CurrentGlyphe, gem.Currentblason, comboLevel,
                               scoreMultiplier);
  ++totalGemDestroyed;
}

void Puzzle_Grid::countForGlyphs(QData_Enum::GlypheCond condition, int Data_GlypheCond::*counter, int count) {
  if (count < 1 || GridState != 0 || addingGlyphes) return;
  for (auto& glyph : PlayerEquippedGlypheBank)
    if (glyph->condition != nullptr)
      for (auto& one : glyph->condition)
        if (one->idCond == condition) (*one).*counter += count;
}

void Puzzle_Grid::UpdateEnemiesDied(int count) {
  countForGlyphs(QData_Enum::GlypheCond::nbreEnnemieMort, &Data_GlypheCond::ennemiDieActu, count);
}
void Puzzle_Grid::UpdateCurrentComboJauge(int count) {
  countForGlyphs(QData_Enum::GlypheCond::JaugeCombos, &Data_GlypheCond::jaugeActu, count);
}
void Puzzle_Grid::UpdateBrokenGems(int count) {
  countForGlyphs(QData_Enum::GlypheCond::NbreGemme, &Data_GlypheCond::gemBrokActu, count);
}

void Puzzle_Grid::OnNewAttackDispo() {
  if (GridVfxAnimator) GridVfxAnimator->play("Skill_Up", 0);
}

// --- Two special gems together ---

// They become the hero's solo, when the hero is good enough at it. Colours must be the hero's own.
bool Puzzle_Grid::fuse(Puzzle_Gem& A, Puzzle_Gem& B) {
  auto hero = Puzzle_Manager::HeroActuel();
  if (!hero || A.CurrentMaladie || B.CurrentMaladie || CheckStatisEffect(No_SpecialGemCombine)) return false;
  auto& slots = hero->skillSlotColor;
  for (auto color : {A.GemColor, B.GemColor})
    if (std::find(slots.begin(), slots.end(), static_cast<int>(color)) == slots.end()) return false;
  auto* solo = hero->skillEquipe.find([](auto& skill) { return skill && skill->IsUltra(); });
  if (!solo || A.Level < 4 || B.Level < 4) return false;
  int needed = A.Level == 5 && B.Level == 5 ? 2 : std::max(A.Level, B.Level);
  if ((*solo)->level < needed) return false;

  // The emblem grows in front, and takes the other gem in.
  A.ForceSkill(*solo);
  Vec2 middle = (A.place() + B.place()) * 0.5f;
  for (Puzzle_Gem* gem : {&A, &B}) {
    gem->GemState = QData_Enum::GemStates::busy;
    gem->drawn(gem == &A ? 4 : 3);
    scaleTo(gem->object(), gem == &A ? Vec2{1.3f, 1.3f} : Vec2{0.4f, 0.4f}, 0.5f).ease(Ease::In);
    moveToPoint(gem->object(), middle, 0.5f).ease(Ease::InBack).then([this, gem] {
      gem->GemState = QData_Enum::GemStates::idle;
      DestroyAGem(gem, true);
    });
  }
  holdBreath(1);
  return true;
}

// --- Combos ---

// The number grows and warms with the combo, and jumps each time.
void Puzzle_Grid::popCombo() {
  if (!comboText) return;
  constexpr Color cream{1, 0.957f, 0.863f}, gold{1, 0.812f, 0.239f}, sunrise{1, 0.498f, 0.196f};
  float heat =
      std::min(2.f * static_cast<float>(comboCount - 1) / static_cast<float>(std::max(maxComboCount - 1, 1)), 2.f);
  comboText->color = heat < 1 ? lerp(cream, gold, heat) : lerp(gold, sunrise, heat - 1);
  // A word takes the room of three digits.
  float size = std::min(1 + 0.06f * static_cast<float>(comboCount - 1), comboCount < maxComboCount ? 1.6f : 0.8f);
  Object& number = comboText->object();
  cancelTweens(number);
  number.scale({size * 1.5f, size * 1.5f});
  scaleTo(number, {size, size}, 0.2f).ease(Ease::OutBack);
  // The village claps along, higher each time.
  if (comboCount > 1 && !comboStepSfx.empty())
    PlaySFX(comboStepSfx[std::min<std::size_t>(comboCount - 2, comboStepSfx.size() - 1)], 4, 1);
}

void Puzzle_Grid::advanceCombo() {
  showHelperChrono = ShowHelperDelay;
  ++comboCount;
  ++cascade;
  comboChrono = ComboDelay;
  setText(comboText, comboCount < maxComboCount ? std::to_string(comboCount) : "Max");
  popCombo();
  if (!comboTextDesc || comboCount >= 6) return;
  int third = maxComboCount / 3;
  std::string word = comboCount >= 2 && comboCount < third           ? "Combo_Rooky"
                     : comboCount >= third && comboCount < 2 * third ? "Combo_Master"
                     : comboCount >= maxComboCount                   ? "Combo_Expert"
                                                                     : "";
  if (!word.empty()) word = Data_GameVocab::GetTexte(word);
  Object& caption = comboTextDesc->object();
  if (!caption.activeInTree() || isTweened(caption)) return setText(comboTextDesc, word);
  scaleTo(caption, {0, 0}, 0.25f).then([this, word] {
    setText(comboTextDesc, word);
    scaleTo(comboTextDesc->object(), {1, 1}, 0.5f).ease(Ease::OutBack);
  });
}

void Puzzle_Grid::ComboUpdate(float delta) {
  if (comboSlider) comboSlider->value(comboChrono / ComboDelay, false);
  if (comboChrono > 0)
    comboChrono -= Puzzle_Manager::CombosMax ? delta / 10 : delta;
  else {
    comboCount = 0;
    if (cascade >= 2 * maxComboCount) cascade = 0;
  }
  show(comboSlider, comboCount >= 2 && GridState == 0);
}

// --- The end of the game ---

// Fireworks: one special gem, glyph or emblem on each beat, also while others still fall.
void Puzzle_Grid::BonusDestroy() {
  if (isShufflingGrid) return;
  constexpr float beat = 0.2f;
  int before = toInt(forceEndGameChrono / beat);
  if (forceEndGameChrono > 0) forceEndGameChrono -= localDeltaTime;
  if (forceEndGameChrono > 0) {
    bool left = false;
    for (auto& column : allGemsInGrid)
      for (Puzzle_Gem* gem : column) {
        if (!gem || (gem->Level <= 3 && !gem->CurrentGlyphe && !gem->Currentblason)) continue;
        left = true;
        if (!gem->isIdle() || before == toInt(forceEndGameChrono / beat)) continue;
        DestroyAGem(gem);
        return;
      }
    if (left || !everyGemRests()) return;
  }
  AllowEndGame();
}
