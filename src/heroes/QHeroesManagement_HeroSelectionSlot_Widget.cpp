#include "heroes/QHeroesManagement_HeroSelectionSlot_Widget.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"

FIELDS(QHeroesManagement_HeroSelectionSlot_Widget, locked, away, asleep, stars)

template <class T>
void QHeroesManagement_HeroSelectionSlot_Widget::each(const char* key, const std::function<void(T&)>& act) const {
  if (auto parts = GetUIComponent<T>(key); parts != nullptr)
    for (auto& part : parts)
      if (part) act(*part);
}

bool QHeroesManagement_HeroSelectionSlot_Widget::Initialization(int HeroID, const Picture& picture,
                                                                const std::string& heroName) {
  if (HeroID < 0) return false;
  currentHeroID = HeroID;
  if (GetUIComponent<Button>(HERO_BTN) == nullptr) return false;
  each<Button>(HERO_BTN, [this](Button& button) { button.onClick([this] { OnClick(currentHeroID); }); });
  each<Image>(HERO_IMG, [&](Image& image) { image.picture = picture; });
  each<Label>(HERO_NAME, [&](Label& label) { label.text = heroName.substr(0, heroName.find(' ')); });
  paint(false);
  object().active(true);
  SetSelectionState(false);
  showState();
  return true;
}

void QHeroesManagement_HeroSelectionSlot_Widget::SetSelectionState(bool state) {
  each<Button>(HERO_BTN, [&](Button& button) { button.interactable = !state; });
  each<Image>(SELECTION_IMG, [&](Image& image) { image.enabled(state); });
  isSelected = state;
}

void QHeroesManagement_HeroSelectionSlot_Widget::onFrame() {
  if (isSelected != lastState) paint(lastState = isSelected);
  auto before = shown;
  showState();
  if (isSelected && shown != before) OnClick(currentHeroID);
}

// The chosen one stands in the light and needs no name: it is written large beside him.
void QHeroesManagement_HeroSelectionSlot_Widget::paint(bool chosen) {
  float grey = (chosen ? 255 : 150) / 255.f;
  each<Image>(HERO_IMG, [&](Image& image) { image.color = {grey, grey, grey}; });
  each<Label>(HERO_NAME, [&](Label& label) { label.color = {1, 1, 1, chosen ? 0.f : 1.f}; });
}

void QHeroesManagement_HeroSelectionSlot_Widget::showState() {
  using QData_Enum::EtatDuHero;
  auto& data = GameManager::data;
  auto* hero = data && data->heroesData != nullptr
                   ? data->heroesData.find([&](auto& one) { return one && one->id == currentHeroID; })
                   : nullptr;
  if (!hero) return;
  auto state = shown = (*hero)->State();
  show(locked, state == EtatDuHero::NonPossede);
  show(away, state == EtatDuHero::Exploration);
  show(asleep, state == EtatDuHero::Jouable && (*hero)->IsAsleep());
  each<Image>(HERO_IMG, [](Image& image) { image.grey = 0, image.color.a = 1; });
  if (state != EtatDuHero::NonPossede) return;
  setText(stars, std::to_string((*hero)->prixVostra));
  each<Label>(HERO_NAME, [](Label& label) { label.color.a = 0; });
  each<Image>(HERO_IMG, [](Image& image) {
    image.grey = 0.8f;
    image.color.a = 0.45f;
  });
}
