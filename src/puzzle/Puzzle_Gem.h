// One gem of the board: what it is, what it carries, and how it carries out the board's orders. Orders that take time
// make it busy, and the board leaves a busy gem alone. A gem is made once and used again for the whole fight.
#pragma once

#include "core/records/Data_Glyphe.h"
#include "core/records/Data_MaladieGem.h"
#include "core/records/Data_Skill.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"

// How a colour looks: "red" stands for gems/red-1-layer-0 and so on, five pictures on top of each other, for its shards
// and for the frame of its emblems.
struct Puzzle_ColorMapper {
  DESCRIBED(Puzzle_ColorMapper)
  static constexpr int body = 1, face = 3;  // the parts with its shape, and with the eyes that sleep or are open
  QData_Enum::GemColor Color = QData_Enum::GemColor::NoColor;
  std::string name;

  // Of a plain gem, a gem 4 or a gem 5; made once.
  const std::array<Picture, 5>& parts(int level) const;

 private:
  mutable std::array<std::array<Picture, 5>, 3> made;
};

class Puzzle_Gem : public Component {
 public:
  DESCRIBED(Puzzle_Gem, Component)
  enum class GemPendingState { idle, delayedDesease };
  enum class GemLifeTimePlace { inGrid, inRecycler, inReviver };

  // --- What it is ---

  Int2 GridPosition;  // (-1, -1) until the board gives it a cell
  QData_Enum::GemStates GemState = QData_Enum::GemStates::inactive;
  QData_Enum::GemColor GemColor = QData_Enum::GemColor::NoColor;
  int Level = 1;                           // 4 and 5 are special
  Ptr<Data_PatternPuzzle> CurrentPattern;  // what breaks with it
  Ptr<Data_MaladieGem> CurrentMaladie;
  Ptr<Data_Glyphe> CurrentGlyphe;
  Ptr<Data_Skill> Currentblason;  // the skill whose emblem it wears
  int healTries = 0;
  GemPendingState CurrentPendingState = GemPendingState::idle;
  bool watches = false;                                       // The Round: in the dark its eyes are open.
  GemLifeTimePlace LifeTimePlace = GemLifeTimePlace::inGrid;  // set by the board, with its lists

  bool isBusy() const { return GemState == QData_Enum::GemStates::busy; }
  bool isIdle() const { return GemState == QData_Enum::GemStates::idle; }
  bool isBreaking() const { return isBusy() && lifeSpan <= 0; }
  bool isFalling() const {
    return GemState == QData_Enum::GemStates::falling1 || GemState == QData_Enum::GemStates::falling2;
  }
  bool freezeFall() const { return CurrentMaladie && CurrentMaladie->FreezeFall; }
  bool freezeSelection() const { return CurrentMaladie && CurrentMaladie->FreezeSelection; }
  bool freezeSwap() const { return CurrentMaladie && CurrentMaladie->FreezeSwap; }
  // A match breaks it, or helps to cure it.
  bool reactsToMatch() const {
    return !CurrentMaladie || CurrentMaladie->HealAction == QData_Enum::MaladieGemmeGuerisonType::onMatch;
  }
  int blasonId() const { return Currentblason ? Currentblason->id : -1; }
  int glypheId() const { return CurrentGlyphe ? CurrentGlyphe->id : -1; }
  int deseaseId() const { return CurrentMaladie ? CurrentMaladie->id : -1; }
  // It has been still for a moment: only then it can be swapped or matched.
  bool GemFallen() const { return gemFallen; }

  Vec2 place() const { return object().worldPosition(); }
  void place(Vec2 point) { object().worldPosition(point); }

  // --- Orders that are done at once ---

  void Initialise(const Puzzle_ColorMapper& color, Vec2 position, bool playAppear);
  void ResetGem();
  void ChangeColorForced(const Puzzle_ColorMapper& color, int level);
  // Takes it off the board, whatever it does just now.
  void DestroyImmediate(bool showParticles = false);
  void GemTap(Action onDestroy);
  void PlaySfx(const Clip& clip, float pitch = 1, int priority = 1);
  void playSwap() { PlaySfx(swapSfx); }
  void playRefusal() { PlaySfx(refuseSwapSfx); }
  void RemoveGlyphe();
  void RemoveBlason();
  void ForceSkill(const Ptr<Data_Skill>& skill);
  void drawn(int order);  // in front of gems with a lower one
  void TintGem(Color tint);
  // Goes to sleep with all it carries: 0 is awake, 1 asleep. Its shape and colour can still be told.
  void Doze(float share);
  // One step down, faster and faster, but not below `rest`: there it goes on as fast as what it lies on. Gives its
  // pace.
  float Fall(float step, float rest, float paceBelow);
  // It has come to rest in its cell.
  void Land();
  // While it breaks it goes into the one that rises from its match.
  void SlideInto(const Puzzle_Gem& risen);
  // A solo breaks: everybody else holds his breath.
  bool isSolo() const { return Currentblason && Currentblason->IsUltra(); }
  void UpdateGem(float delta, float animationSpeed);

  // --- Orders that take time; refused while it is busy, unless said ---

  Task<> Appear(Vec2 position);                                    // in any state
  Task<> ChangeColor(const Puzzle_ColorMapper* color, int level);  // in any state
  Task<> ChangeGemLevel(int level, const Puzzle_ColorMapper* color, bool force);
  void SetBlason(const Ptr<Data_Skill>& skill);
  void SetGlypghe(const Ptr<Data_Glyphe>& glyphe);
  Task<> SetMaladie(Ptr<Data_MaladieGem> disease, float delay, Action end);
  Task<> RefuseSwap();
  Task<> TryHeal(Action onDestroy, bool immediate);
  Task<> TryDestroy(Action onDestroy, bool fromPattern, int comboLevel);

  void onCreated() override;
  void onStart() override;

 private:
  // Into the board's queue, where it waits for its next life. Its routines end.
  void Recycle();
  void wear(const Ptr<Data_PatternPuzzle>& pattern);
  void showBlason(bool withUltra);
  void mask(bool on);
  void openEyes(bool on);
  void endDisease();
  SpriteRenderer* body() const;
  void ApplyGemsColorOnGlowEffect();
  const std::string& breakState(bool loud) const;
  void playBreakSound(bool loud);
  bool canAnimate(const std::string& state) const { return selfAnimator && selfAnimator->enabled() && !state.empty(); }
  Task<> playParticles();

  // Its looks, all optional.
  std::vector<Ref<SpriteRenderer>> mainRenderers;
  Ref<DrawGroup> group;
  Ref<Animator> selfAnimator, GlypheLayer, BlasonLayer, UltraFx;
  Ref<SpriteRenderer> glypheRenderer, skillRenderer;
  Ref<Object> obj_blasonUltraVFX, fxParentObject, MaladieLayer, slide;
  std::vector<Ref<Object>> glowElementsList;
  Ref<Particles> explosionVfx_particles;
  std::string GemDestroyStateName, GemExplosionStateName, GemAppearStateName, GemUnSwapStateName, GemLvUp4StateName,
      GemLvUp5StateName, GemLandStateName, GemSelectBool, MaladieHealState, GemJoinStateName, GemGongStateName,
      GemSoloStateName;
  std::string MaladieEtatIdleInteger, MaladieLandTrigger, MaladieMatchTrigger, MaladieSelectTrigger,
      MaladieSwappingBool, MaladieFallingBool, MaladieSelectedBool;
  Clip destroySfx, explodeSfx, refuseSwapSfx, selectSfx, lvUpSfx, swapColorSfx, ultraSlowmoSfx, landSfx;
  Clip gongSfx, swapSfx, blasonSfx;
  std::vector<Clip> cascadeSfx;  // instead of destroySfx, from the second step of a cascade on

  const Puzzle_ColorMapper* looks = nullptr;
  bool awake = false, joins = false;
  Ref<Object> maladieInstance;
  Ref<Animator> maladieAnimator;
  int lifeSpan = 1;  // requests that it takes to break it
  float pace = 1;    // of its fall, as a multiple of the board's speed
  float startScale = 1, fallenChrono = 0.5f, maladieHealChrono = 0;
  bool gemFallen = false;
  QData_Enum::GemColor fxcolor = QData_Enum::GemColor::NoColor;
  inline static int currentGridComboCount = 0;  // of the last break, for the pitch
};
