#include "puzzle/Puzzle_Grid.h"

#include "core/QTrad_Manager.h"
#include "engine/object/Call.h"
#include "engine/ui/Parts.h"
#include "platform/Device.h"
#include "puzzle/Puzzle_Manager.h"

FIELDS(Puzzle_Grid, sample_gem, gridDimension, grid_bg, grid_Renderer, grid_cellRenderer, HelperSample, comboMaxRef,
       CustomGridVfxParent, GemColorBank, autoMoveSpeed, helperIsActive, ShakeCameraSwitch, SlowMoSwitch, moveSpeed,
       forcedGridRecoveryDelay, forceEndGameDelay, ComboDelay, ShowHelperDelay, maxComboCount, MultiMatchCount,
       GridVfxAnimator, GridBonusVfxAnimator, shuffleAnim, combatComplete_Txt, comboText, comboTextDesc, comboSlider,
       comboStepSfx, gridFxStartSfx, shuffleSfx, gemDestroyFXs, UseJobs, _statisEffects)
ACTIONS(Puzzle_Grid, RandomMatch4, RandomMatch5, ShuffleCommand, CreateSkill, AdjustPhysicJobBatches)

void Puzzle_Grid::onCreated() {
  Instance = this;
  jobBatches = device().processors;
}

void Puzzle_Grid::onDestroyed() {
  if (Instance != this) return;
  Puzzle_Manager::Dispose();
  Instance = nullptr;
}

void Puzzle_Grid::onPaused() { Puzzle_Manager::PausePuzzle(true); }
void Puzzle_Grid::onResumed() { Puzzle_Manager::PausePuzzle(false); }

// --- Set-up ---

bool Puzzle_Grid::CreateGrid(const List<QData_Enum::GemColor>& colors, const Ref<Camera>& puzzleCam) {
  if (init) return false;
  puzzleCamera = puzzleCam;
  InitializeGrid(colors);
  FillGrid();
  PauseGrid(Puzzle_Manager::PuzzlePaused);
  FillPlayerGlyphes();
  return init = true;
}

void Puzzle_Grid::InitializeGrid(const List<QData_Enum::GemColor>& colorsToPlay) {
  allGemsInGrid.assign(columns(), Gems(rows()));
  hits.assign(columns() * rows(), nullptr);
  ColumnStates.assign(columns(), {});
  if (grid_bg) {
    Box bounds = grid_bg->bounds();
    gridOrigin = bounds.min;
    gridUpperRightEdge = bounds.max;
    cellSize = {bounds.width() / columns(), bounds.height() / rows()};
    gridFirstCaseOrigin = gridOrigin + cellSize * 0.5f;
    recyclePosition = gridFirstCaseOrigin + Vec2{0, -20};
  }
  puzzle_cases.assign(columns(), std::vector<Vec2>(rows()));
  for (int x = 0; x < columns(); ++x)
    for (int y = 0; y < rows(); ++y)
      puzzle_cases[x][y] = gridFirstCaseOrigin + cellSize * Vec2{static_cast<float>(x), static_cast<float>(y)};
  for (auto color : colorsToPlay)
    for (auto& look : GemColorBank)
      if (look.Color == color && color != QData_Enum::GemColor::NoColor) ColorList.push_back(&look);
  startLater();
}

// Hints don't come in the first moments of a game.
Task<> Puzzle_Grid::startLater() {
  showHelperChrono = ShowHelperDelay;
  co_await realSeconds(3);
  gameStarted = true;
}

void Puzzle_Grid::FillGrid() {
  if (!sample_gem) return;
  Object& sample = sample_gem->object();
  for (Gems* list : {&AllGems, &GemsRecycler, &GemsReviver, &GemListCache}) list->reserve(columns() * rows());
  for (int x = 0; x < columns(); ++x)
    for (int y = 0; y < rows(); ++y) {
      if (HelperSample) helpersPool.push_back(copy(*HelperSample, *HelperSample->parent()));
      auto* gem = copy(sample, *sample.parent()).get<Puzzle_Gem>();
      const Puzzle_ColorMapper* color = AllGems.empty() ? ShuffleGemColor() : ShuffleGemColor({x, y});
      // Nothing rings before the first swap.
      auto rings = [&](Int2 way) {
        auto same = [&](int steps) {
          const Puzzle_Gem* other = gemAt({x - steps * way.x, y - steps * way.y});
          return other && other->GemColor == color->Color;
        };
        return same(1) && same(2);
      };
      for (std::size_t i = 0; i < ColorList.size() && (rings({1, 0}) || rings({0, 1})); ++i) color = ColorList[i];
      AllGems.push_back(gem);
      if (color) gem->Initialise(*color, puzzle_cases[x][y], true);
      gem->GridPosition = {x, y};
      allGemsInGrid[x][y] = gem;
    }
  sample.active(false);
}

// --- The frame ---

void Puzzle_Grid::UpdateGrid(float delta) {
  if (!init) return;
  localDeltaTime = delta;
  if (autoMoveSpeed) moveSpeed = std::clamp(1 / delta, 1.f, 9.f);
  SyncMatchCard();
  if (isShufflingGrid) return;
  if (UseJobs) return UpdateWithJobs();

  EvaluatePositions();
  RemoveOverlaps();
  EvaluateColumnState();
  if (GridState == 1) {
    if (!endGameAllowed) {
      CheckgridMatches();
      BonusDestroy();
    }
    Puzzle_Manager::ResetInputs();
    GridForceAutoRecovery(delta, true);
  } else {
    ScanInputs();
    UpdateAndFindGlypheToActive();
  }
  SwapActions();
  FallActions();
  FillFromUp();
  FillInMiddle();
  UpdategridVfx();
  if (Puzzle_Manager::BonusDestroyDone || endGameAllowed) return;

  if (GridState == 0) Puzzle_Manager::CombosMax ? Puzzle_Manager::ResetInputs() : CheckgridMatches();
  ComboUpdate(delta);
  UpdateGems(delta);
  if (showHelperChrono >= 0 && gameStarted && !GridPaused && !CheckGridBonus(QData_Enum::BonusGridType::BoostHelpMatch))
    showHelperChrono -= delta;
  if (!GridPaused) countDownBonuses();
  BonusGrille.insert(BonusGrille.end(), bonusBuffer.begin(), bonusBuffer.end());
  bonusBuffer.clear();
  // Once a second, whatever the frame rate.
  if ((moveCheckChrono -= delta) <= 0) {
    moveCheckChrono = 1;
    CheckAndShuffleGrid((showHelperChrono < 0 && helperIsActive) || isManualShowHelper);
  }
  GridForceAutoRecovery(delta, false);
}

void Puzzle_Grid::countDownBonuses() {
  activeMultiMatchesView = isManualShowHelper = CheckGridBonus(QData_Enum::BonusGridType::BoostHelpMatch);
  for (auto& bonus : BonusGrille) bonus.Chrono -= localDeltaTime;
  std::erase_if(BonusGrille, [](auto& bonus) { return bonus.Chrono <= 0; });
}

void Puzzle_Grid::PauseGrid(bool v) {
  if (GridPaused == v) return;
  if (v) {
    lastMoveSpeed = std::exchange(moveSpeed, 0);
    LastAutoMoveState = std::exchange(autoMoveSpeed, false);
  } else {
    moveSpeed = lastMoveSpeed > 0 ? lastMoveSpeed : 10;
    autoMoveSpeed = LastAutoMoveState;
  }
  show(GridBonusVfxAnimator, !v);
  GridPaused = v;
}

// --- The end ---

void Puzzle_Grid::EndGame() {
  BonusGrille.clear();
  GridState = 1;
  forceEndGameChrono = forceEndGameDelay;
  if (combatComplete_Txt) {
    setText(combatComplete_Txt, DiveZiz::gamevocab.GetTexte("Scene_Puzzle_0"));
    Object* panel = combatComplete_Txt->object().parent();
    if (panel && panel->parent()) panel->parent()->active(true);
  }
  preventEndlessMatches();
  ShowHelper(nullptr, true);
}

// Special gems that keep making others break must not hold up the end.
Task<> Puzzle_Grid::preventEndlessMatches() {
  for (int i = 0; i < 80 && !endGameAllowed; ++i) co_await realSeconds(0.1f);
  preventInfiniteMatches = true;
}

Task<> Puzzle_Grid::AllowEndGame() {
  endGameAllowed = true;
  co_await seconds(0.8f);  // The last one is still to be seen.
  Puzzle_Manager::BonusDestroyDone = true;
}
