#include "combat/QItemCollection_SacCombat.h"

#include "combat/QItemCollection_BouffeConsomableCombatWidget.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/ui/Parts.h"
#include "puzzle/Puzzle_Manager.h"

FIELDS(QItemCollection_SacCombat, Slots)

namespace {

std::pair<Ptr<Data_Glyphe>, int>* entryOf(int glypheID, const std::function<bool(const Data_Glyphe&, int)>& test = {}) {
  auto& bag = QItemCollection_SacCombat::_instance;
  if (!bag) return nullptr;
  for (auto& one : bag->SlotCounts)
    if (one.first->id == glypheID && (!test || test(*one.first, one.second))) return &one;
  return nullptr;
}

}  // namespace

void QItemCollection_SacCombat::onCreated() {
  if (_instance) return object().destroy();
  _instance = this;
}

// --- What is in it ---

Task<> QItemCollection_SacCombat::InitSacCombat(Ptr<Data_RegionCombat> region, std::vector<int> moreGlyphes) {
  if (!_instance) co_return;
  auto& bag = *_instance;
  bag.state = 0;
  std::vector<Ptr<Data_Glyphe>> all;
  for (auto& [glyph, count] : GameManager::listGlypheEquiper)
    if (glyph) all.push_back(glyph);
  List<int> given(moreGlyphes.begin(), moreGlyphes.end());
  if (region) {
    List<int> free = region->glypheRegion.copy();
    if (auto& stage = GameManager::scenCombatActuel) free.addAll(stage->glypheCombat);
    free.addAll(given);
    given = free;
  }
  for (int id : given) {
    auto glyph = co_await DiveZiz::GetGlyphe(id, false);
    auto known = [&](auto& one) { return one->tipe == glyph->tipe || one->id == glyph->id; };
    if (glyph && std::none_of(all.begin(), all.end(), known)) all.push_back(glyph);
  }
  if (!_instance) co_return;
  bag.SlotCounts.clear();
  for (std::size_t i = 0; i < bag.Slots.size(); ++i) {
    auto glyph = i < all.size() ? all[i] : nullptr;
    if (glyph) bag.SlotCounts.emplace_back(glyph, glyph->quantiteEquipable);
    if (!bag.Slots[i]) continue;
    bag.Slots[i]->InitWidget(glyph);
    bag.Slots[i]->object().active(true);
  }
  bag.state = 1;
}

int QItemCollection_SacCombat::GetGlypheCount(int glypheID) {
  auto* entry = entryOf(glypheID);
  return entry ? entry->second : 0;
}

Ptr<Data_Glyphe> QItemCollection_SacCombat::GetGlypheData(int glypheID) {
  auto* entry = entryOf(glypheID);
  return entry ? entry->first : nullptr;
}

Ref<Button> QItemCollection_SacCombat::GetSlotButton(int id) {
  if (!_instance || id < 0 || id >= static_cast<int>(_instance->Slots.size()) || !_instance->Slots[id]) return nullptr;
  return _instance->Slots[id]->btn_consommer;
}

// --- Eating ---

void QItemCollection_SacCombat::ConsumeGlyphe(int glypheID) {
  auto* entry = entryOf(glypheID, [](auto&, int count) { return count > 0; });
  if (!entry) return;
  auto glyph = entry->first;
  if (!Puzzle_Manager::CheckStatisEffect(QData_Enum::TypeEtatStaticPuzzle::Unlimited_Glyphes)) --entry->second;
  Puzzle_Manager::ApplyGlypheEffect(glyph);
  for (auto& slot : _instance->Slots)
    if (slot && slot->object().active() && slot->CurrentGlypheID == glypheID)
      return slot->ConsommerGlypheCosmetic(glyph);
}

bool QItemCollection_SacCombat::CanAutoHeal() {
  if (state <= 0) return false;
  for (auto& [glyph, count] : SlotCounts)
    if (glyph->tipe == QData_Enum::GlypheType::HealthGlyphe && count > 0) return ConsumeGlyphe(glyph->id), true;
  return false;
}

void QItemCollection_SacCombat::ResetGlypheAfterDefeat(int glypheID, int count) {
  auto* entry = entryOf(glypheID, [](auto& glyph, int left) { return left < glyph.quantiteEquipable; });
  if (!entry) return;
  DiveZiz::Log(" [defaite] j'ai la glyphe {0}  avec une quantite de {1} que je dois ajouter",
               entry->first->textData->nameTitle, entry->second);
  entry->second += count;
  auto& slot = _instance->Slots[entry - _instance->SlotCounts.data()];
  if (slot) slot->Refresh();
}

// --- The hero who would fall asleep ---

void QItemCollection_SacCombat::watch() {
  auto hero = GameManager::data ? GameManager::data->heroActuelData : nullptr;
  if (hero == watched) return;
  onDisabled();
  watched = hero;
  if (hero)
    hero->CannotDieFunc = [bag = Ref<QItemCollection_SacCombat>(this)] {
      return bag && bag->live() && bag->CanAutoHeal();
    };
}

void QItemCollection_SacCombat::onDisabled() {
  if (watched) watched->CannotDieFunc = nullptr;
  watched = nullptr;
}
