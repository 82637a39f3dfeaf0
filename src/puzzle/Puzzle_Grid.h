// The board: columns of gems that are swapped, break, fall and are dealt anew. Everything outside reaches it through
// Puzzle_Manager. One source file for each theme; UpdateGrid in Puzzle_Grid.cpp shows their order in a frame.
//
// A cell is (x, y): the column from the left, the row from below. The board asks anew in each frame where its gems are,
// so whatever moves a gem, the table follows. No gem is made or destroyed during a game: what breaks waits in the
// recycler and comes back from above.
#pragma once

#include <list>

#include "engine/anim/Tween.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Label.h"
#include "engine/ui/Slider.h"
#include "puzzle/Puzzle_GemRepresentation.h"
#include "puzzle/Puzzle_Match.h"

struct QData_Aptitude;

class Puzzle_Grid : public Component {
 public:
  DESCRIBED(Puzzle_Grid, Component)
  using Gems = std::vector<Puzzle_Gem*>;
  using Vec4 = std::array<float, 4>;

  // A bonus that lasts for a while, on the whole board.
  struct GridBonus {
    QData_Enum::BonusGridType BonusType;
    float Chrono;                              // seconds that are left
    std::array<float, 4> SpecialAttributes{};  // the first multiplies points
  };
  // A possible move: the gem, how many it would join, and the opposite of the way it has to go.
  struct Move {
    Int2 cell;
    int count;
    Int2 direction;
  };
  struct ColumnState {
    enum State { settled = 0, held = 2, moving = 3 } state = settled;
    int invalidPos = -1;  // the lowest cell that is empty or held; -1 for a gem that falls
    // Whether a gem of this row stands firm.
    bool firm(int row) const { return state == settled || row < invalidPos; }
  };

  inline static Ref<Puzzle_Grid> Instance;

  // --- Life: Puzzle_Grid.cpp ---

  bool CreateGrid(const List<QData_Enum::GemColor>& colors, const Ref<Camera>& puzzleCam);
  void UpdateGrid(float delta);
  void PauseGrid(bool v);
  void EndGame();
  void onCreated() override;
  void onDestroyed() override;
  void onPaused() override;
  void onResumed() override;

  // The cell of a point, and the way from the lower left corner to its centre; four times -1 outside.
  static Vec4 GetGridPosition(Vec2 pos, Vec2 lowerLeftCorner, Vec2 upperRightCorner, Int2 gridDimensions);
  int columns() const { return gridDimension.x; }
  int rows() const { return gridDimension.y; }
  bool has(Int2 cell) const { return cell.x >= 0 && cell.x < columns() && cell.y >= 0 && cell.y < rows(); }
  Puzzle_Gem* gemAt(Int2 cell) const { return has(cell) ? allGemsInGrid[cell.x][cell.y] : nullptr; }
  // On the board, in the recycler, or on its way back into a column: it stands in one of the lists below at most.
  void put(Puzzle_Gem& gem, Puzzle_Gem::GemLifeTimePlace place);
  static bool isWaiting(const Puzzle_Gem& gem) { return gem.LifeTimePlace == Puzzle_Gem::GemLifeTimePlace::inRecycler; }
  static bool isReviving(const Puzzle_Gem& gem) { return gem.LifeTimePlace == Puzzle_Gem::GemLifeTimePlace::inReviver; }
  // On the board, at rest.
  static bool isAvailable(const Puzzle_Gem& gem) { return gem.isIdle() && !isWaiting(gem) && !isReviving(gem); }

  // --- Breaking, combos: Puzzle_Grid_Resolution.cpp ---

  Task<> DestroyAGem(Puzzle_Gem* gem, bool explode = false, int comboLevel = -1, bool forced = false);
  Task<> LevelUpAGem(Puzzle_Gem* gem, int level);
  void UpdateEnemiesDied(int count);
  void UpdateCurrentComboJauge(int count);
  void UpdateBrokenGems(int count);
  void OnNewAttackDispo();

  // --- Moves, hints, shuffles, colours: Puzzle_Grid_Moves.cpp ---

  void CheckAndShuffleGrid(bool displayHelper);
  int SimulateGemSwapForMatch(Int2 position, QData_Enum::GemColor color, Int2& direction) const;
  void ShowHelper(std::vector<Move>* pointList, bool forceClear);
  void ShuffleCommand();
  Task<> ShuffleThegrid();
  Task<> ReorganizeGrid();
  void SetGemColor(Puzzle_Gem& gem, QData_Enum::GemColor color, int gemLevel);
  void RandomMatch4() { raiseOne(4); }  // for developers
  void RandomMatch5() { raiseOne(5); }

  // --- Emblems, glyphs, ailments: Puzzle_Grid_Marks.cpp ---

  // Where the emblem went; false when no gem can wear it.
  bool SetBlasonOnRandomGem(const Ptr<Data_Skill>& skill, Vec3& position);
  bool SetGlypheOnRandomGem(const Ptr<Data_Glyphe>& glyphe, int colorId);
  bool SetMaladieOnRandomGem(const Ptr<Data_MaladieGem>& disease, const Ptr<Data_PatternPuzzle>& pattern, int count,
                             bool attackGem4, bool attackGem5, bool destroyBlason, bool destroyGlyphe, float delay);
  Task<> SetMaladieOnSpecificGem(Puzzle_Gem* gem, int maladieID);
  Task<> CreateSkill(int id);  // for developers: an enemy's attack on the board, by its number
  // How many gems on the board carry it; ids below 0 count any ailment or emblem, but no glyph.
  int GetAllGlyphes(int id) const;
  int GetAllMaladies(int id) const;
  int GetAllBlasons(int id) const;
  bool BlasonPresentInGrid() const { return GetAllBlasons(-1) > 0; }
  // The first one that carries this and nothing else; any, when none is named.
  Puzzle_Gem* GetGemWithGlyphe(const Ptr<Data_Glyphe>& glyphe) const;
  Puzzle_Gem* GetGemWithSkill(const Ptr<Data_Skill>& skill) const;
  Puzzle_Gem* GetGemWithMaladie(const Ptr<Data_MaladieGem>& disease) const;
  Puzzle_Gem* GetSpecialGem(int level) const;  // below 1: any special one

  // --- Bonuses, patterns, what is forbidden: Puzzle_Grid_Patterns.cpp ---

  void ApplyGridbonus(QData_Enum::BonusGridType type, float time, const Ptr<QData_Aptitude>& aptitude);
  void Concentration(float time, bool multiMatch);
  bool CheckGridBonus(QData_Enum::BonusGridType type) const;
  void AddStatisEffect(QData_Enum::TypeEtatStaticPuzzle effect);
  void RemoveStatisEffect(QData_Enum::TypeEtatStaticPuzzle effect);
  bool CheckStatisEffect(QData_Enum::TypeEtatStaticPuzzle effect) const;
  void Liberation(int count);
  Task<> ApplyPattern(Puzzle_Gem* source, Ptr<Data_PatternPuzzle> pattern, int comboLevel, Ptr<Data_MaladieGem> disease,
                      Gems spared);
  Task<> DestroyWithGlyphePattern(Ptr<Data_PatternPuzzle> pattern);
  // Without points. Waits for columns that move.
  Task<> DestroyAllGemSilent(Cancel cancel, std::function<bool(const Puzzle_Gem&)> test);

  // --- Looks and sounds: Puzzle_Grid_Effects.cpp ---

  Task<> SlowMotionGems(Vec4 parameters);  // seconds it lasts, speed, seconds down and up
  Task<> ShakeCamera(Vec4 parameters);     // width, height, seconds
  void SetGridSpaceColor(Color color);
  void SetGridCellTint(Color color);
  void SetGemTint(Color color);
  Task<> PlayGridCustomAnimation(Template animation, float delay);
  Task<> PlaySFX(Clip clip, int priority, float pitch);

  // --- What the others read ---

  Gems AllGems;
  std::vector<Gems> allGemsInGrid;  // [x][y]; none for a hole
  Gems GemsRecycler, GemsReviver;   // broken, first come first used; falling in from above
  std::vector<ColumnState> ColumnStates;
  std::vector<std::vector<Vec2>> puzzle_cases;  // centres of the cells
  Vec2 cellSize, gridOrigin, gridUpperRightEdge, gridFirstCaseOrigin, recyclePosition;
  std::vector<Move> HelperPoints;
  std::vector<Puzzle_Match> lastMatches;  // for developers: what broke together last, and when
  double lastMatched = 0;
  List<QData_Enum::TypeEtatStaticPuzzle> _statisEffects;
  Ref<Camera> puzzleCamera;
  int GridState = 0;  // 1 once the game has ended
  int comboCount = 0, totalGemDestroyed = 0, tryShuffleCount = 0;
  float moveSpeed = 8;
  bool UseJobs = false;  // for developers: see Puzzle_Grid_Jobs.cpp
  int jobBatches = 1;    // how many gems one thread takes then
  void AdjustPhysicJobBatches(float count) { jobBatches = std::max(1, static_cast<int>(count)); }
  bool GridPaused = false, isShufflingGrid = false, endGameAllowed = false, SlowMoSwitch = true;
  Ref<Puzzle_Gem> sample_gem;

 private:
  // Puzzle_Grid.cpp
  void InitializeGrid(const List<QData_Enum::GemColor>& colorsToPlay);
  void FillGrid();
  Task<> startLater();
  Task<> preventEndlessMatches();
  Task<> AllowEndGame();
  void countDownBonuses();

  // Puzzle_Grid_Positions.cpp: which gem lies where
  void EvaluatePositions();
  void ManageGemStates(int x, int y, Puzzle_Gem* gem);
  void recentre(Puzzle_Gem& gem, Vec2 cell);
  bool isLeftBehind(Int2 cell) const;
  void land(Puzzle_Gem& gem, Puzzle_Gem* below);
  void landOn(Puzzle_Gem& gem, Puzzle_Gem& below);
  void reviveFalls();

  // Puzzle_Grid_Jobs.cpp: the same, by other threads
  void UpdateWithJobs();
  void SyncInDatas();
  void EvaluatePositions_JOB();
  void ManageGemStates_JOB();
  void SyncOutDatas();

  // Puzzle_Grid_Falls.cpp
  void RemoveOverlaps();
  void EvaluateColumnState();
  void FallActions();
  void FillFromUp();
  void FillInMiddle();
  void UpdateGems(float delta);
  void GridForceAutoRecovery(float delta, bool ignoreGridState);
  Puzzle_Gem* takeRecycled();

  // Puzzle_Grid_Swaps.cpp
  void ScanInputs();
  Task<> TrySwap(Puzzle_Gem* A, Puzzle_Gem* B);
  void SwapActions();
  void PreventUnfinnishedSwaps();

  // Puzzle_Grid_Matches.cpp
  void CheckgridMatches();
  void MatchChecker(const Gems& line);
  bool addRun(const Gems& line, int start, int end);
  bool ProcessMatch(const Puzzle_Match& match);
  bool CheckMatchAt(const Puzzle_Gem& gem, Int2 position) const;
  bool IsMatchable(const Puzzle_Gem* gem, QData_Enum::GemColor color) const;

  // Puzzle_Grid_Resolution.cpp
  void reportBroken(Puzzle_Gem& gem, Vec2 position, int level, QData_Enum::GemColor color,
                    const Ptr<Data_Skill>& emblem, int comboLevel, bool forced);
  void SyncMatchCard();
  void UpdateMatchCard(Puzzle_Gem& gem, int comboLevel);
  bool fuse(Puzzle_Gem& A, Puzzle_Gem& B);
  void advanceCombo();
  void popCombo();
  void ComboUpdate(float delta);
  void BonusDestroy();
  void countForGlyphs(QData_Enum::GlypheCond condition, int Data_GlypheCond::*counter, int count);

  // Puzzle_Grid_Moves.cpp
  int joined(Int2 position, QData_Enum::GemColor color, Int2 origin, Int2 way) const;
  const Puzzle_ColorMapper* ShuffleGemColor() const;
  const Puzzle_ColorMapper* ShuffleGemColor(Int2 position) const;
  void calm(Puzzle_Gem& gem);
  const Puzzle_ColorMapper* GetGemColorInColorList(const Puzzle_Gem& gem) const;
  bool everyGemRests() const;
  void raiseOne(int level);

  // Puzzle_Grid_Marks.cpp
  Task<> FillPlayerGlyphes();
  void UpdateAndFindGlypheToActive();
  Puzzle_Gem* drawOne(const std::function<bool(const Puzzle_Gem&)>& test) const;
  template <class Test>
  int count(Test test) const;
  template <class Test>
  Puzzle_Gem* firstAvailable(Test test) const;

  // Puzzle_Grid_Effects.cpp
  void UpdategridVfx();
  void doze();
  Task<> holdBreath(float time);

  // Set in the scene.
  Int2 gridDimension{6, 7};
  Ref<SpriteRenderer> grid_bg, grid_Renderer;
  Ref<DrawGroup> grid_cellRenderer;
  Ref<Object> HelperSample, comboMaxRef, CustomGridVfxParent;
  std::vector<Puzzle_ColorMapper> GemColorBank;
  bool autoMoveSpeed = true, helperIsActive = true, ShakeCameraSwitch = true;
  float forcedGridRecoveryDelay = 15, forceEndGameDelay = 10, ComboDelay = 1.7f, ShowHelperDelay = 5,
        SlowMotionTrigger = 5;
  int maxComboCount = 10, MultiMatchCount = 5;
  Ref<Animator> GridVfxAnimator, GridBonusVfxAnimator, shuffleAnim;
  Ref<Label> combatComplete_Txt, comboText, comboTextDesc;
  Ref<Slider> comboSlider;
  std::vector<Clip> comboStepSfx;  // from the second step on, each a little higher
  Clip gridFxStartSfx, shuffleSfx;
  std::vector<Template> gemDestroyFXs;  // break, water, fire, ice, storm, earth

  bool init = false, gameStarted = false, preventInfiniteMatches = false, addingGlyphes = false;
  bool isInSlowMO = false, CamIsShaking = false, BonusGridJustActivated = false;
  bool activeMultiMatchesView = false, isManualShowHelper = false;
  bool LastAutoMoveState = false;
  float lastMoveSpeed = 0, localDeltaTime = 0;
  float forceRecoveryChrono = 0, forceEndGameChrono = 0, comboChrono = 0, showHelperChrono = 0;
  std::vector<const Puzzle_ColorMapper*> ColorList;  // the colours of this game
  std::vector<Puzzle_Gem*> hits;                     // by cell: what lies on its centre
  std::vector<std::pair<Puzzle_GemRepresentation, Puzzle_GemRepresentation>> gemJobStreamCache;  // and the one below

  // A swap under way: A goes to the cell of B, or a part of the way, and the other way round.
  struct Swap {
    Puzzle_Gem *A, *B;
    float way = 1, pace = 1;
    bool ended = false;
  };
  std::list<Swap> SwapCache;
  std::pair<Int2, Int2> lastSwappedGemCouple{{-1, -1}, {-1, -1}};

  Puzzle_MatchBatch matchesContainer;
  Gems GemListCache;
  float moveCheckChrono = 1;
  int cascade = 0;  // matches since the player did something, or the board came to rest
  float fightSleep = 0, wantedSleep = 0, asleep = 0;  // 0 is awake, 1 asleep
  float watching = 0;                                 // how many rows have their eyes open, from below
  int solos = 0;                                      // that break just now
  Tween dozing;
  List<Ptr<Data_Glyphe>> PlayerEquippedGlypheBank;
  std::vector<GridBonus> BonusGrille, bonusBuffer;
  std::vector<Ref<Object>> helpersPool;
  std::vector<std::string> sfxBuffer;
};
