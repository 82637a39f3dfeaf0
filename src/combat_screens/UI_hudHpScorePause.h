// What a fight shows around the fighters: the hero's life, armour and skills, the gauge of the Round, AP, foes, time,
// and the pause button. It reads the fight in every frame; its buttons are the only things that change it. Parts that a
// scene leaves out are skipped.
#pragma once

#include "core/QData_Enum_Puzzle.h"
#include "core/QData_Enum_Screens.h"
#include "core/QObjectPool.h"
#include "engine/anim/Animator.h"
#include "engine/object/Template.h"
#include "engine/task/Task.h"
#include "engine/ui/Parts.h"
#include "engine/ui/Slider.h"

class Comp_Heros;
struct Data_Glyphe;
struct Data_Heros;
struct Data_ScenarioCombat;
struct Data_Skill;

class UI_hudHpScorePause final : public Component {
 public:
  DESCRIBED(UI_hudHpScorePause, Component)

  // --- Life, armour, guard ---

  Ref<Image> jaugeHP, img_Background, heroFace;
  Ref<Slider> sliderHP, sld_jaugeSuperArmor, sld_jaugeHitCancel;
  Ref<Animator> hpBarAnimator;    // Flag "LowHealth".
  Ref<Animator> hpheartAnimator;  // Triggers "Idle", "Utilisé", "Recharge".
  Ref<Label> txt_HP;

  // --- AP, foes, time ---

  Ref<Label> textScore, AnimeTextScore, textEnemiesNumber, name_EnemieNumber, name_timeSpend, txt_timeSpend;
  Ref<Object> scorePlus_Vfx;  // Shown while the board gives more AP.
  Ref<Object> hudTemps;       // Only where a wish sets a time.
  Ref<Button> btnPause;

  // --- The Round ---

  Ref<Image> img_gaugeAtk;
  Ref<Slider> Effect_gaugeAtk;
  Ref<Label> txt_attack;
  Ref<Button> btn_attack;
  Ref<Animator> btnAttack_maxVfx;  // Triggers "Max" and "Explosion", flag "fullCharge".

  // --- Skills, by their slots ---

  List<Ref<Image>> heroColors, Skill_BG, skillFullFX_Sprites;  // The skill's icon, on the slot and on its effects.
  List<Ref<Image>> heroGaugesSkill, heroGaugesSkill_BG, herosColorsGems;
  List<Ref<Object>> skillEffects, skillFullFX;         // While a gauge rises; when it is full.
  List<Picture> SkillBG_sprites, SkillBgGems_sprites;  // By gem colour, from green on.
  std::vector<int> fxFullIsStart;
  Ref<Image> SkillSlot_1, SkillSlot_2, SkillSlot_3, SkillSlot_Ultra, Skill_Hud;  // For lessons to point at.

  // --- What flies between the board and the skills ---

  Ref<Object> simplematch_vfxSample, skillAppear_vfxSample, gridVfxParent;

  // After the hero changed, or his skills.
  void RefreshHeroFace();
  void RefreshSkillsIcons();
  Ref<Image> GetSkillSlotImage(int slotIndex) const;
  void PauseGame();

  void onEnabled() override;
  void onDisabled() override;
  void onStart() override;
  void onFrame() override;

 private:
  using Effects = QObjectPool<Ref<Object>>;
  using GemColor = QData_Enum::GemColor;

  void UpdateHp(const Data_Heros& hero);
  void SetHeartHp(float fraction);
  Task<> RechargeEffect(float fraction);
  void UpdateArmor(const Data_Heros& hero);
  void UpdateScore();
  void UpdateEnemies();
  void UpdateTime();
  void UpdateAttacks(const Data_Heros& hero);
  void launchGreatAttack();

  void UpdateSkillGauges(const Data_Heros& hero);
  Task<> StartEffect(int slot, GemColor color);
  Task<> StartFxSKillFull(Ref<Object> effect);

  void makePool(Effects& pool, const Ref<Object>& sample);
  void OnGemBreakVFX(Vec3 place, GemColor color);
  void SkillAppearGridVFX(const Ptr<Data_Skill>& skill, Vec3 place);
  void OnGlypheConsome(const Ptr<Data_Glyphe>& glyph);

  Ptr<Data_ScenarioCombat> scenario;
  std::vector<float> limits;  // The seconds that wishes set; the clock shows the next to run out.
  float oldHpValue = 0;
  QData_Enum::etatHeartHpSFX etatHeart = QData_Enum::etatHeartHpSFX::idle;
  Effects _simpleMacthPool, _skillAppearsPool;
  int fightListener = 0, gemListener = 0, skillListener = 0, glyphListener = 0;

  // What the texts say now.
  int shownHp = -1, shownHpMax = -1, shownScore = -1, shownBeaten = -1, shownFoes = -1, shownTime = -1;
};
