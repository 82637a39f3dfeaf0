#include "combat/QItemCollection_BouffeConsomableCombatWidget.h"

#include "combat/Comp_Warrior.h"
#include "combat/EffectPool.h"
#include "combat/QCombat_Manager_Feedback.h"
#include "combat/QItemCollection_SacCombat.h"
#include "core/GameManager.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/ui/Parts.h"
#include "puzzle/Puzzle_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/SoundManager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QItemCollection_BouffeConsomableCombatWidget, btn_consommer, txt_quantite, txt_cooldownValue, img_iconBouffe,
       AnimeImageBonusAP, sld_cooldownSlider, gameObjectBonusAnim, badge, (plate, optional), spt_lockedIcon,
       colorDownFactor)

using QData_Enum::StatsValName;

namespace {

bool worksForAWhile(const Data_Glyphe& glyph) {
  using enum QData_Enum::GlypheType;
  return glyph.tipe == FocusGlyphe || glyph.tipe == PowerGlyphe || glyph.tipe == PointGlyphe || glyph.tipe == ATBGlyphe;
}

// Tea and sugar hold turns back. Between two waves nobody counts any, and they would be eaten for nothing.
bool meetsSomebody(const Data_Glyphe& glyph) {
  using enum QData_Enum::GlypheType;
  if (glyph.tipe != ATBGlyphe && glyph.tipe != ResetATBGlyphe) return true;
  auto& foes = QCombat_Manager::compWarrios;
  return std::any_of(foes.begin(), foes.end(),
                     [](auto& foe) { return foe && foe->dataWarrior && foe->dataWarrior->skillEnCours; });
}

}  // namespace

bool QItemCollection_BouffeConsomableCombatWidget::InitWidget(const Ptr<Data_Glyphe>& glyphe) {
  if (_hpBasEffect) _hpBasEffect->destroy();
  CurrentGlypheID = glyphe ? glyphe->id : -1;
  _countDownChrono = 0;
  countShown = secondsShown = -1;
  setPicture(img_iconBouffe, glyphe ? glyphe->icon : spt_lockedIcon);
  show(img_iconBouffe, glyphe || spt_lockedIcon);
  show(badge, static_cast<bool>(glyphe));
  show(plate, static_cast<bool>(glyphe));
  setText(txt_quantite, "");
  show(sld_cooldownSlider, false);
  show(txt_cooldownValue, false);
  show(gameObjectBonusAnim, false);
  onClick(btn_consommer, [this] { QItemCollection_SacCombat::ConsumeGlyphe(CurrentGlypheID); });
  if (btn_consommer) btn_consommer->interactable = static_cast<bool>(glyphe);
  if (!glyphe) return false;
  for (auto& effect : {glyphe->prefabFxClick, glyphe->prefabFxHeros, glyphe->prefabFxGrille})
    QCombat_Manager::Preload(effect);
  if (glyphe->prefabFxHpBas) {
    _hpBasEffect = glyphe->prefabFxHpBas.copy(object());
    _hpBasEffect->active(false);
  }
  if (sld_cooldownSlider && sld_cooldownSlider->fill) sld_cooldownSlider->fill->picture = glyphe->icon;
  Refresh();
  return true;
}

void QItemCollection_BouffeConsomableCombatWidget::Refresh() {
  if (!img_iconBouffe) return;
  bool rests = _countDownChrono > 0 || QItemCollection_SacCombat::GetGlypheCount(CurrentGlypheID) < 1;
  float light = rests ? colorDownFactor : 1;
  img_iconBouffe->color = {light, light, light, 1};
}

void QItemCollection_BouffeConsomableCombatWidget::PlayGlyphSon(const Data_Glyphe& glyphe) {
  if (SoundManager::instance) SoundManager::instance->PlayCombatSFX(glyphe.consumeSfx, glyphe.volumeSon, glyphe.pitch);
}

void QItemCollection_BouffeConsomableCombatWidget::InstantiatePrefabOnObject(const Template& effect, Vec3 offset) {
  if (!effect) return;
  Object& shown = EffectPool::take(effect, object());
  shown.at(effect.source().at() + offset);  // One from the pool still stands where it was.
}

void QItemCollection_BouffeConsomableCombatWidget::StartCoolDown(const Data_Glyphe& glyphe) {
  // The last bread is gone at once: there is nothing to wait for.
  if (QItemCollection_SacCombat::GetGlypheCount(glyphe.id) < 1 && !worksForAWhile(glyphe)) return;
  if (glyphe.glypheUsageCooldownTime > 0) _countDownDelay = _countDownChrono = glyphe.glypheUsageCooldownTime;
}

void QItemCollection_BouffeConsomableCombatWidget::ConsommerGlypheCosmetic(const Ptr<Data_Glyphe>& glyphe) {
  if (!glyphe) return;
  PlayGlyphSon(*glyphe);
  InstantiatePrefabOnObject(glyphe->prefabFxClick, glyphe->prefabFxClick_offset);
  StartCoolDown(*glyphe);
  Puzzle_Manager::PlayGridVFx(glyphe->prefabFxGrille, 0);
  Refresh();
}

void QItemCollection_BouffeConsomableCombatWidget::onFrame() {
  if (CurrentGlypheID < 0) return;
  auto& hero = GameManager::data->heroActuelData;
  auto glyph = QItemCollection_SacCombat::GetGlypheData(CurrentGlypheID);
  if (!hero || !glyph) return;
  bool endless = Puzzle_Manager::CheckStatisEffect(QData_Enum::TypeEtatStaticPuzzle::Unlimited_Glyphes);
  int count = QItemCollection_SacCombat::GetGlypheCount(CurrentGlypheID), shown = endless ? 1000 : count;
  if (shown != std::exchange(countShown, shown)) setText(txt_quantite, endless ? "XX" : std::to_string(count));

  // A bubble over the fight takes nobody's breakfast away, nor does a window whose lesson waits for this very bite.
  if (btn_consommer) {
    bool free =
        !QCore_UIManager::IsWindowOpened() || btn_consommer == QStoryboarding_RoleRealisateur::WaitingThisButton;
    btn_consommer->interactable = count >= 1 && _countDownChrono <= 0 && free && meetsSomebody(*glyph);
  }
  if (_countDownChrono > 0 && !hero->mort) coolDown(theClock().delta(), *glyph);

  auto health = [&](StatsValName stat) { return static_cast<float>(hero->statsval[+stat]); };
  show(_hpBasEffect,
       !QCombat_Manager::combatEnd && count >= 1 && health(StatsValName::HP) <= 0.3f * health(StatsValName::HPMax));
}

void QItemCollection_BouffeConsomableCombatWidget::coolDown(float delta, const Data_Glyphe& glyphe) {
  _countDownChrono = std::max(_countDownChrono - delta, 0.f);
  bool waits = _countDownChrono > 0, points = glyphe.tipe == QData_Enum::GlypheType::PointGlyphe;
  float share = _countDownChrono / _countDownDelay;
  show(sld_cooldownSlider, waits);
  show(txt_cooldownValue, waits);
  show(gameObjectBonusAnim, waits && points);
  if (sld_cooldownSlider) sld_cooldownSlider->value(share, false);
  if (AnimeImageBonusAP && points) AnimeImageBonusAP->value(share, false);
  if (int seconds = toInt(std::ceil(_countDownChrono)); seconds != std::exchange(secondsShown, seconds))
    setText(txt_cooldownValue, GameManager::SpokenTime(seconds));
  if (waits) return;
  // Jam and chili rest once more after their last bite, until they have worked.
  if (QItemCollection_SacCombat::GetGlypheCount(glyphe.id) > 0) InstantiatePrefabOnObject(glyphe.prefabFxOnReady);
  Refresh();
}
