#include "combat_screens/UI_hudHpScorePause.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Systems.h"
#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "combat_screens/GlyphBag.h"
#include "core/GameManager.h"
#include "core/GameManager_Colors.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Text.h"
#include "engine/anim/Tween.h"
#include "engine/object/World.h"
#include "puzzle/Puzzle_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_hudHpScorePause, jaugeHP, img_Background, heroFace, sliderHP, sld_jaugeSuperArmor, sld_jaugeHitCancel,
       hpBarAnimator, hpheartAnimator, txt_HP, textScore, AnimeTextScore, textEnemiesNumber, name_EnemieNumber,
       name_timeSpend, txt_timeSpend, scorePlus_Vfx, hudTemps, btnPause, img_gaugeAtk, Effect_gaugeAtk, txt_attack,
       btn_attack, btnAttack_maxVfx, heroColors, Skill_BG, skillFullFX_Sprites, heroGaugesSkill, heroGaugesSkill_BG,
       herosColorsGems, skillEffects, skillFullFX, SkillBG_sprites, SkillBgGems_sprites, fxFullIsStart, SkillSlot_1,
       SkillSlot_2, SkillSlot_3, SkillSlot_Ultra, Skill_Hud, simplematch_vfxSample, skillAppear_vfxSample,
       gridVfxParent)

using QData_Enum::etatHeartHpSFX;
using QData_Enum::StatsValName;

namespace {

Ptr<Data_Heros> heroOfFight() { return GameManager::data ? GameManager::data->heroActuelData : nullptr; }

// Whether a number differs from the one shown; it counts as shown then.
bool changed(int& shown, int now) { return std::exchange(shown, now) != now; }

// A lesson keeps broken gems for the Round.
bool onlyForTheRound() {
  return QCombat_Manager::CheckStatisEffect(QData_Enum::TypeEtatStaticCombat::Max_OnlyToAttack);
}

// A number that changes moves, where its label has an animator for it.
void showNumber(const Ref<Label>& label, const std::string& text) {
  if (!label || label->text == text) return;
  label->text = text;
  if (auto* animator = label->object().get<Animator>()) animator->play("Bump", 0);
}

void trigger(const Ref<Animator>& animator, const char* name) {
  if (animator) animator->trigger(name);
}

}  // namespace

// --- Life ---

void UI_hudHpScorePause::onEnabled() {
  fightListener = QCombat_Manager::OnFightStands.add(GlyphBag::use);
  gemListener =
      Puzzle_Manager::OnGemBreak.add([this](Vec3 place, int, GemColor color) { OnGemBreakVFX(place, color); });
  skillListener = QCombat_Manager::OnSkillAppearsOnGrid.add(
      [this](const Ptr<Data_Skill>& skill, Vec3 place) { SkillAppearGridVFX(skill, place); });
  glyphListener =
      Puzzle_Manager::OnGlypheConsume.add([this](const Ptr<Data_Glyphe>& glyph) { OnGlypheConsome(glyph); });
  setText(name_timeSpend, Data_GameVocab::GetTexte("UI_WinHpScorePause_0"));
  setText(name_EnemieNumber, Data_GameVocab::GetTexte("UI_WinChoosePerso_2"));
}

void UI_hudHpScorePause::onDisabled() {
  QCombat_Manager::OnFightStands.remove(fightListener);
  Puzzle_Manager::OnGemBreak.remove(gemListener);
  QCombat_Manager::OnSkillAppearsOnGrid.remove(skillListener);
  Puzzle_Manager::OnGlypheConsume.remove(glyphListener);
}

void UI_hudHpScorePause::onStart() {
  RefreshHeroFace();
  onClick(btnPause, [this] { PauseGame(); });
  if (!QCombat_Manager::compSystem) QCombat_Manager::compSystem = theWorld().find<Comp_Systems>();
  RefreshSkillsIcons();
  onClick(btn_attack, [this] { launchGreatAttack(); });
  makePool(_simpleMacthPool, simplematch_vfxSample);
  makePool(_skillAppearsPool, skillAppear_vfxSample);
  scenario = GameManager::scenCombatActuel;
  if (!scenario) return;
  for (auto& wish : scenario->objectifs)
    if (wish && std::isfinite(Data_EvoMission::SecondsOf(*wish))) limits.push_back(Data_EvoMission::SecondsOf(*wish));
  std::sort(limits.begin(), limits.end());
}

void UI_hudHpScorePause::onFrame() {
  auto hero = heroOfFight();
  if (!hero) return;
  if (QCombat_Manager::combatEnd)
    for (auto& effect : skillEffects) show(effect, false);
  // Windows after a fight show the purses there.
  if (auto* hud = object().get<Animator>())
    hud->set("Over", QCombat_Manager::combatEnd && QCore_UIManager::IsWindowOpened());
  UpdateHp(*hero);
  UpdateScore();
  UpdateEnemies();
  UpdateAttacks(*hero);
  UpdateSkillGauges(*hero);
  UpdateTime();
  UpdateArmor(*hero);
  _simpleMacthPool.UpdatePool();
  _skillAppearsPool.UpdatePool();
}

void UI_hudHpScorePause::RefreshHeroFace() {
  if (auto hero = heroOfFight()) setPicture(heroFace, hero->iconFace);
}

void UI_hudHpScorePause::UpdateHp(const Data_Heros& hero) {
  int hp = hero.statsval[+StatsValName::HP], most = hero.statsval[+StatsValName::HPMax];
  if (changed(shownHp, hp) | changed(shownHpMax, most)) setText(txt_HP, filled("{0}/{1}", std::max(0, hp), most));
  if (!jaugeHP) return;
  float fraction = most > 0 ? static_cast<float>(hp) / most : 0, from = std::exchange(oldHpValue, fraction);
  if (fraction == from) return;
  cancelTweens(jaugeHP->object());
  if (hpBarAnimator) hpBarAnimator->set("LowHealth", fraction <= 0.25f);
  SetHeartHp(fraction);
  tween(*jaugeHP, from, fraction, 0.5f, weak(this, [this](float value) {
    jaugeHP->fill = value;
    if (sliderHP) sliderHP->value(value);
    float pale = std::clamp(value, 0.f, 1.f);
    if (img_Background) img_Background->color = {1, pale, pale};
  })).ease(Ease::InOutExpo);
}

void UI_hudHpScorePause::SetHeartHp(float fraction) {
  if (!hpheartAnimator) return;
  bool half = fraction <= 0.5f;
  if (etatHeart == etatHeartHpSFX::recharge) {
    RechargeEffect(fraction);
  } else if (half != (etatHeart == etatHeartHpSFX::utilise)) {
    etatHeart = half ? etatHeartHpSFX::utilise : etatHeartHpSFX::idle;
    trigger(hpheartAnimator, half ? "Utilisé" : "Idle");
  }
}

// Food goes to the heart.
Task<> UI_hudHpScorePause::RechargeEffect(float fraction) {
  trigger(hpheartAnimator, "Recharge");
  co_await seconds(0.75f);
  bool full = fraction > 0.5f;
  etatHeart = full ? etatHeartHpSFX::idle : etatHeartHpSFX::utilise;
  trigger(hpheartAnimator, full ? "Idle" : "Utilisé");
}

void UI_hudHpScorePause::UpdateArmor(const Data_Heros& hero) {
  if (sld_jaugeSuperArmor && QCombat_Manager::compHero) {
    auto& body = *QCombat_Manager::compHero;
    sld_jaugeSuperArmor->value(body.GetSuperArmorBar());
    if (sld_jaugeSuperArmor->image) sld_jaugeSuperArmor->image->color = {1, body.IsSuperArmorBroken ? 0 : 0.843f, 0};
  }
  if (!sld_jaugeHitCancel) return;
  // Who has more guards than usual sees each of them go, too.
  constexpr float usual = 6;
  auto guards = static_cast<float>(hero.hitCancel());
  sld_jaugeHitCancel->max = guards > 0 ? std::max({usual, guards, sld_jaugeHitCancel->max}) : usual;
  sld_jaugeHitCancel->value(guards);
}

void UI_hudHpScorePause::OnGlypheConsome(const Ptr<Data_Glyphe>& glyph) {
  if (!glyph) return;
  if (glyph->tipe == QData_Enum::GlypheType::HealthGlyphe) etatHeart = etatHeartHpSFX::recharge;
  ++QAnalytic_Manager::GlypheCombatCount;
  ++QAnalytic_Manager::record().PlayerGlyphe_Total;
  QAnalytic_Manager::EventGlyphe(glyph);
  QAnalytic_Manager::EventGlypheCombat();
  QAnalytic_Manager::EventGlypheTotal();
}

// --- AP, foes, time ---

void UI_hudHpScorePause::UpdateScore() {
  if (changed(shownScore, std::max(0, GameManager::data->scoreCombat))) {
    std::string text = GameManager::SpokenNumber(shownScore);
    showNumber(textScore, text);
    setText(AnimeTextScore, text);
  }
  show(scorePlus_Vfx, Puzzle_Manager::CheckGridBonus(QData_Enum::BonusGridType::BoostScore));
}

void UI_hudHpScorePause::UpdateEnemies() {
  int beaten = QCombat_Manager::statsCombat ? QCombat_Manager::statsCombat->totalEnnemiVaincus : 0;
  int all = QCombat_Manager::listeDataWarrior.size();
  if (changed(shownBeaten, beaten) | changed(shownFoes, all))
    showNumber(textEnemiesNumber, filled("{0} / {1}", beaten, all));
}

void UI_hudHpScorePause::UpdateTime() {
  show(hudTemps, !limits.empty());
  if (limits.empty() || !txt_timeSpend) return;
  while (limits.size() > 1 && limits.front() <= QCombat_Manager::timeSession) limits.erase(limits.begin());
  int left = toInt(limits.front()) - toInt(QCombat_Manager::timeSession);
  if (!changed(shownTime, std::max(0, left))) return;
  txt_timeSpend->color = GameManager::GetGemColorFromEnum(left < 20 ? GemColor::Red : GemColor::White);
  txt_timeSpend->outline = left < 20 ? 0.12f : 0;  // To many eyes this red is as dark as what lies behind it.
  txt_timeSpend->text = GameManager::SpokenTime(shownTime);
}

void UI_hudHpScorePause::PauseGame() { QCore_UIManager::OpenWindow("UI_WinPause"); }

// --- The Round ---

void UI_hudHpScorePause::UpdateAttacks(const Data_Heros& hero) {
  if (!QCombat_Manager::compHero) return;
  auto& body = *QCombat_Manager::compHero;
  int count = body.GreatAttackCount(), level = std::max(1, hero.comboLv);
  float share = static_cast<float>(count) / level;
  bool full = share >= 1, runs = body.MustLaunchGreatAttack > 0 || body.IsGreatAttack;
  if (img_gaugeAtk) img_gaugeAtk->fill = share;
  if (Effect_gaugeAtk) Effect_gaugeAtk->value(share);
  showNumber(txt_attack, runs ? "!!!" : full ? "MAX" : filled("{0}/{1}", count, level));
  if (btnAttack_maxVfx) {
    if (full) btnAttack_maxVfx->trigger("Max");
    btnAttack_maxVfx->set("fullCharge", full);
  }
  // While a lesson keeps gems for the Round, the key says what is missing.
  if (btn_attack) btn_attack->interactable = full || onlyForTheRound();
}

void UI_hudHpScorePause::launchGreatAttack() {
  auto hero = heroOfFight();
  if (!hero || !QCombat_Manager::compHero) return;
  auto& body = *QCombat_Manager::compHero;
  int count = body.GreatAttackCount();
  bool full = count >= std::max(1, hero->comboLv);
  if (!full && onlyForTheRound()) return QCombat_Manager::compSystem->OnAttackMax();
  if (full) {
    if (!body.IsGreatAttack) trigger(btnAttack_maxVfx, "Explosion");
    body.LaunchGreatAttack(count);
  }
  if (body.IsGreatAttack) return;
  ++QAnalytic_Manager::maxClickCount;
  ++QAnalytic_Manager::record().maxClickCount_Total;
  QAnalytic_Manager::EventMaxCombo();
  QAnalytic_Manager::EventMaxComboTotal();
}
