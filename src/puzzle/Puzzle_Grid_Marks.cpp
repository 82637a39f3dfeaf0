// What gems carry: the hero's skills as emblems, glyphs, and the ailments that enemies lay on them.
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/SuperRandom.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"

using QData_Enum::TypeEtatStaticPuzzle;

Puzzle_Gem* Puzzle_Grid::drawOne(const std::function<bool(const Puzzle_Gem&)>& test) const {
  Gems candidates;
  for (Puzzle_Gem* gem : AllGems)
    if (isAvailable(*gem) && test(*gem)) candidates.push_back(gem);
  return candidates.empty() ? nullptr : candidates[SuperRandom::Next(0, static_cast<int>(candidates.size()))];
}

// Marks are put on in the next frame, when the gem may have become busy: it then refuses.
bool Puzzle_Grid::SetBlasonOnRandomGem(const Ptr<Data_Skill>& skill, Vec3& position) {
  if (!skill) return false;
  Puzzle_Gem* gem = drawOne([&](const Puzzle_Gem& one) {
    return !one.Currentblason && !one.CurrentGlyphe && !one.CurrentMaladie &&
           (skill->chargeGemColor == 0 || skill->chargeGemColor == static_cast<int>(one.GemColor));
  });
  if (!gem) return false;
  if (!CheckStatisEffect(TypeEtatStaticPuzzle::No_Skill_Refill))
    later([gem = Ref(gem), skill] {
      if (gem) gem->SetBlason(skill);
    });
  position = gem->object().worldPosition();
  return true;
}

bool Puzzle_Grid::SetGlypheOnRandomGem(const Ptr<Data_Glyphe>& glyphe, int colorId) {
  if (!glyphe) return false;
  Puzzle_Gem* gem = drawOne([&](const Puzzle_Gem& one) {
    return !one.Currentblason && !one.CurrentMaladie && (!one.CurrentGlyphe || one.glypheId() == glyphe->id) &&
           (colorId < 0 || colorId == static_cast<int>(one.GemColor));
  });
  if (gem)
    later([gem = Ref(gem), glyphe] {
      if (gem) gem->SetGlypghe(glyphe);
    });
  return gem != nullptr;
}

bool Puzzle_Grid::SetMaladieOnRandomGem(const Ptr<Data_MaladieGem>& disease, const Ptr<Data_PatternPuzzle>& pattern,
                                        int count, bool attackGem4, bool attackGem5, bool destroyBlason,
                                        bool destroyGlyphe, float delay) {
  if (!disease) return false;
  Gems all, candidates, chosen;
  for (Puzzle_Gem* gem : AllGems)
    if (isAvailable(*gem) && (!gem->CurrentMaladie || gem->deseaseId() == disease->id)) all.push_back(gem);
  for (Puzzle_Gem* gem : all)
    if ((!attackGem4 || gem->Level == 4) && (!attackGem5 || gem->Level == 5) &&
        (!destroyBlason || gem->Currentblason) && (!destroyGlyphe || gem->CurrentGlyphe))
      candidates.push_back(gem);
  if (candidates.empty()) candidates = all;
  for (; count > 0 && !candidates.empty(); --count) {
    auto drawn = candidates.begin() + SuperRandom::Next(0, static_cast<int>(candidates.size()));
    chosen.push_back(*drawn);
    candidates.erase(drawn);
  }
  // From each of them it spreads along the pattern, but not to one another.
  for (Puzzle_Gem* gem : chosen)
    later([=, gem = Ref(gem), self = Ref(this)] {
      if (gem)
        gem->SetMaladie(disease, delay, [=] {
          if (self && gem) self->ApplyPattern(gem.get(), pattern, 0, disease, chosen);
        });
    });
  return !chosen.empty();
}

Task<> Puzzle_Grid::SetMaladieOnSpecificGem(Puzzle_Gem* gem, int maladieID) {
  Ptr<Data_MaladieGem> disease = co_await DiveZiz::GetMaladieGem(maladieID, false);
  if (gem && disease) gem->SetMaladie(disease, 0, nullptr);
}

Task<> Puzzle_Grid::CreateSkill(int id) {
  if (id <= 0) co_return;
  if (auto skill = co_await DiveZiz::GetSkill(id, false)) co_await Puzzle_Manager::HitGridWithSkill(skill);
}

// --- What is on the board ---

template <class Test>
int Puzzle_Grid::count(Test test) const {
  return static_cast<int>(
      std::count_if(AllGems.begin(), AllGems.end(), [&](auto* gem) { return has(gem->GridPosition) && test(*gem); }));
}

int Puzzle_Grid::GetAllGlyphes(int id) const {
  return id < 0 ? 0 : count([&](auto& gem) { return gem.glypheId() == id; });
}
int Puzzle_Grid::GetAllMaladies(int id) const {
  return count([&](auto& gem) {
    // Who falls ill in a moment counts, too: a foe who looks would do it all again.
    bool fallsIll = gem.CurrentPendingState == Puzzle_Gem::GemPendingState::delayedDesease;
    return id < 0 ? gem.CurrentMaladie || fallsIll : gem.CurrentMaladie && gem.deseaseId() == id;
  });
}
int Puzzle_Grid::GetAllBlasons(int id) const {
  return count([&](auto& gem) { return id < 0 ? gem.blasonId() >= 0 : gem.blasonId() == id; });
}

template <class Test>
Puzzle_Gem* Puzzle_Grid::firstAvailable(Test test) const {
  auto found = std::find_if(AllGems.begin(), AllGems.end(), [&](auto* gem) { return isAvailable(*gem) && test(*gem); });
  return found == AllGems.end() ? nullptr : *found;
}

Puzzle_Gem* Puzzle_Grid::GetGemWithGlyphe(const Ptr<Data_Glyphe>& glyphe) const {
  return firstAvailable([&](auto& gem) {
    return gem.CurrentGlyphe && (!glyphe || gem.glypheId() == glyphe->id) && !gem.Currentblason && !gem.CurrentMaladie;
  });
}
Puzzle_Gem* Puzzle_Grid::GetGemWithSkill(const Ptr<Data_Skill>& skill) const {
  return firstAvailable([&](auto& gem) {
    return gem.Currentblason && (!skill || gem.blasonId() == skill->id) && !gem.CurrentGlyphe && !gem.CurrentMaladie;
  });
}
Puzzle_Gem* Puzzle_Grid::GetGemWithMaladie(const Ptr<Data_MaladieGem>& disease) const {
  return firstAvailable([&](auto& gem) {
    return gem.CurrentMaladie && (!disease || gem.deseaseId() == disease->id) && !gem.Currentblason &&
           !gem.CurrentGlyphe;
  });
}
Puzzle_Gem* Puzzle_Grid::GetSpecialGem(int level) const {
  return firstAvailable([&](auto& gem) { return level < 1 ? gem.Level >= 4 : gem.Level == level; });
}

// --- The glyphs that the player brought ---

Task<> Puzzle_Grid::FillPlayerGlyphes() {
  addingGlyphes = true;
  PlayerEquippedGlypheBank.clear();
  for (int id : GameManager::listIdGlypheEquiper()) {
    Ptr<Data_Glyphe> glyph = co_await DiveZiz::GetGlyphe(id, false);
    if (glyph && !PlayerEquippedGlypheBank.find([&](auto& one) { return one->id == glyph->id; }))
      PlayerEquippedGlypheBank.add(glyph);
  }
  addingGlyphes = false;
}

bool Data_GlypheCond::reached(int& counter) const {
  if (counter < paramCond[0]) return false;
  counter = 0;
  return true;
}

bool Data_GlypheCond::UpdateCondition() {
  using Kind = QData_Enum::GlypheCond;
  switch (idCond) {
    case Kind::None: DiveZiz::Log("Condition Zero est invalide"); return false;
    case Kind::nbreEnnemieMort: return reached(ennemiDieActu);
    case Kind::JaugeCombos: return reached(jaugeActu);
    case Kind::NbreMatch: return reached(NbreMatchActu);
    case Kind::NbreGemme: return reached(gemBrokActu);
    case Kind::NbreCombos: return Puzzle_Manager::ComboCount >= paramCond[0];
    case Kind::isJaugeMax: {
      if (!Puzzle_Manager::CombosMax) return alreadyEvalJaugeMax = false;
      if (alreadyEvalJaugeMax || dejaJaugeMax) return false;
      dejaJaugeMax = isJaugeMaxOnce;
      return alreadyEvalJaugeMax = true;
    }
    case Kind::HPheros: {
      auto& stats = GameManager::data->heroActuelData->statsval;
      bool low = stats[1] * paramCond[0] / 100 >= stats[0], first = low && !isHPEva;
      isHPEva = low;
      return first;
    }
    default: return false;
  }
}

void Puzzle_Grid::UpdateAndFindGlypheToActive() {
  if (addingGlyphes) return;
  for (auto& glyph : PlayerEquippedGlypheBank)
    if (glyph->condition != nullptr)
      for (auto& condition : glyph->condition)
        if (condition->UpdateCondition() && condition->EvalProba()) {
          Puzzle_Manager::CreateGlyphe(glyph);
          break;
        }
}
