#include "heroes/QHeroesManagement_HeroSelection_Widget.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/object/SceneFile.h"
#include "heroes/HeroFrame.h"
#include "heroes/QHeroesManagement_HeroSelectionSlot_Widget.h"

FIELDS(QHeroesManagement_HeroSelection_Widget, sample, slotHolder, img_SelectCardre, list)

void QHeroesManagement_HeroSelection_Widget::onEnabled() {
  show(sample, false);
  RefreshAll();
}

Task<> QHeroesManagement_HeroSelection_Widget::RefreshAll() {
  for (int i = heroUISlots.size(); i-- > 0;)
    if (heroUISlots[i]) heroUISlots[i]->object().destroy();
  heroUISlots.clear();
  if (!slotHolder || !sample) co_return;
  auto heroes = co_await DiveZiz::GetAllHeroes(true);
  if (heroes == nullptr || heroes.empty()) co_return;
  for (auto& hero : heroes) {
    if (!hero || hero->id < 0) continue;
    Object& made = copy(*sample, *slotHolder);
    auto* slot = made.get<QHeroesManagement_HeroSelectionSlot_Widget>();
    if (!slot || !slot->Initialization(hero->id, hero->Poster_selection_heros, HeroFrame::name(*hero))) {
      made.destroy();
      continue;
    }
    slot->OnClick.add([this](int id) { SetHeroSelectionAtID(id); });
    heroUISlots.add(slot);
  }
  if (!GameManager::data || !SetHeroSelectionAtID(GameManager::data->heroActuelID)) SetHeroSelectionAtID(0);
}

bool QHeroesManagement_HeroSelection_Widget::SetHeroSelectionAtID(int heroID) {
  auto* chosen = heroUISlots.find([&](auto& slot) { return slot && slot->HeroID() == heroID; });
  if (!chosen) return false;
  selectedBtnTransform = (*chosen)->object();
  if (list) list->show(*selectedBtnTransform);
  OnHeroSelect(heroID);
  for (auto& slot : heroUISlots)
    if (slot) slot->SetSelectionState(slot->HeroID() == heroID);
  return true;
}

void QHeroesManagement_HeroSelection_Widget::onFrame() {
  if (!img_SelectCardre || !selectedBtnTransform) return;
  Object& frame = img_SelectCardre->object();
  Vec3 way = selectedBtnTransform->worldPosition() - frame.worldPosition();
  float share = std::clamp(static_cast<float>(theClock().realDelta()) * 10, 0.f, 1.f);
  frame.worldPosition(frame.worldPosition() + way * share);
}
