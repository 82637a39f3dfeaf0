#include "puzzle/Puzzle_Manager.h"

#include <limits>

#include "core/GameManager.h"
#include "core/GameManager_Colors.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_RegionCombat.h"
#include "engine/Clock.h"
#include "engine/input/DoubleTap.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_MatchCard.h"
#include "shell/QCore_UIManager.h"
#include "shell/QInput.h"

using QData_Enum::TypeEtatStaticPuzzle;

namespace {

Puzzle_Grid* board() { return Puzzle_Grid::Instance.get(); }

int listeners[3];
Vec2 touchStartPlace;  // in the world
// A swipe that has ended waits so many seconds more for gems that still settle; 0 while the finger is down.
float patience = 0;

// For good: what the finger held neither moves nor breaks later.
void letGo() {
  Puzzle_Manager::ResetInputs();
  Puzzle_Manager::TouchStartGemCache = nullptr;
  patience = 0;
}

// Finds the neighbour that the finger points to. Only the way from where it came down counts, and of that the longer
// direction: thumbs swing, and end up in another row or off the board. Right across a corner there is none.
void aim() {
  using namespace Puzzle_Manager;
  if (!TouchStartGem || !board()) return;
  Vec2 way = QInput::inputPosCache - touchStartPlace, cell = board()->cellSize;
  float across = way.x / cell.x, up = way.y / cell.y, far = std::max(std::abs(across), std::abs(up)),
        aside = std::min(std::abs(across), std::abs(up));
  TouchGem = nullptr;
  if (far < 1 / 3.f) return;
  TouchStartGemCache = nullptr;  // It is no tap any more.
  if (aside > 0.8f * far) return;
  Int2 to = TouchStartGem->GridPosition;
  if (std::abs(across) >= std::abs(up))
    to.x += across > 0 ? 1 : -1;
  else
    to.y += up > 0 ? 1 : -1;
  TouchGem = board()->gemAt(to);
}

void touchStart(const Ref<Object>& touched) {
  using namespace Puzzle_Manager;
  letGo();
  HaveSwapped = false;
  touchStartPlace = QInput::inputPosCache;
  TouchStartGem = touched ? touched->get<Puzzle_Gem>() : nullptr;
  // The second half of a double tap was meant for the key that lay there. It may still swipe.
  if (TouchStartGem && !DoubleTap::isUnseen(*touched)) TouchStartGemCache = TouchStartGem;
}

void touchMove(const Ref<Object>&) {
  if (!Puzzle_Manager::TouchStartGem) return QInput::letOthersPlay();
  if (patience <= 0) aim();
}

// Told twice for some fingers.
void touchEnd(const Ref<Object>& touched) {
  using namespace Puzzle_Manager;
  if (patience > 0) return;
  // Of a quick swipe the end is all that is ever seen.
  aim();
  if (TouchGem)
    patience = 0.25f;
  else
    TouchStartGem = nullptr;
  // A tap near an edge may slip off the gem.
  if (TouchStartGemCache)
    TouchEndGem = TouchStartGemCache;
  else if (auto* gem = touched ? touched->get<Puzzle_Gem>() : nullptr)
    TouchEndGem = gem;
}

bool listens() {
  using namespace Puzzle_Manager;
  return AllowInputs && !FreezeInputs && !PuzzlePaused && !CombosMax && !QCore_UIManager::WindowsMaskActive() &&
         !QCore_UIManager::ModalMaskActive() && !CheckStatisEffect(TypeEtatStaticPuzzle::No_Match);
}

void UpdateInputs(float delta) {
  using namespace Puzzle_Manager;
  if (!listens()) return letGo();
  TouchEndGem = nullptr;
  bool waits = patience > 0;
  QInput::Update3D();
  if (waits && patience > 0 && (patience -= delta) <= 0) letGo();
  // The phone may take a finger away without a word.
  if (!QInput::player() && patience <= 0 && !TouchEndGem) letGo();
}

bool frame(Puzzle_Gem* gem, Box& box, Ref<Camera>& camera) {
  bool found = gem && board()->puzzleCamera;
  Vec2 place = found ? gem->place() : Vec2(), half = found ? Vec2{0.5f, 0.5f} : Vec2();
  box = {place - half, place + half};
  camera = found ? board()->puzzleCamera : nullptr;
  return found;
}

}  // namespace

Ptr<Data_Heros> Puzzle_Manager::HeroActuel() { return GameManager::data ? GameManager::data->heroActuelData : nullptr; }

// --- Life ---

bool Puzzle_Manager::Initialize(const Ptr<Data_RegionCombat>& region, const Ref<Camera>& camera) {
  PuzzleMatchCard = make<Puzzle_MatchCard>();
  BonusDestroyDone = CombosMax = false;
  if (!region) return false;
  return Initialize(GameManager::GetStageColors(GameManager::scenCombatActuel, HeroActuel(), region), camera);
}

bool Puzzle_Manager::Initialize(const List<QData_Enum::GemColor>& colors, const Ref<Camera>& camera) {
  if (PuzzleInit || !board()) return false;
  QInput::Init();
  listeners[0] = QInput::OnTouch.add(touchMove);
  listeners[1] = QInput::OnTouchStart.add(touchStart);
  listeners[2] = QInput::OnTouchEnd.add(touchEnd);
  FreezeInputs = true;
  return PuzzleInit = board()->CreateGrid(colors, camera);
}

void Puzzle_Manager::UpdatePuzzleGame(float delta) {
  if (!PuzzleInit || !board()) return;
  UpdateInputs(delta);
  board()->UpdateGrid(delta);
  if (BonusDestroyDone && theClock().scale == EndGameTimeScale) theClock().scale = 1;
}

void Puzzle_Manager::PausePuzzle(bool v) {
  if (PuzzlePaused == v) return;
  PuzzlePaused = v;
  if (board()) board()->PauseGrid(v);
}

void Puzzle_Manager::EndGame() {
  if (!board()) return;
  theClock().scale = EndGameTimeScale;
  board()->EndGame();
}

void Puzzle_Manager::Dispose() {
  QInput::OnTouch.remove(listeners[0]);
  QInput::OnTouchStart.remove(listeners[1]);
  QInput::OnTouchEnd.remove(listeners[2]);
  PuzzleInit = false;
}

void Puzzle_Manager::ResetInputs() { TouchEndGem = TouchStartGem = TouchGem = nullptr; }

void Puzzle_Manager::Reset() {
  letGo();
  GemsWatch = HaveSwapped = AllowInputs = FreezeInputs = PuzzlePaused = PuzzleInit = BonusDestroyDone = CombosMax =
      PuzzleDebug = false;
  ComboCount = 0;
  PuzzleMatchCard = nullptr;
  OnGemSwap.clear();
  OnGemBreak.clear();
  OnGlypheConsume.clear();
}

// --- Told by the board ---

void Puzzle_Manager::OnGemSwapFunction(int count) { OnGemSwap(count); }
void Puzzle_Manager::OnGemSingleDestroy(Vec3 position, int gemLv, QData_Enum::GemColor color) {
  OnGemBreak(position, gemLv, color);
}
void Puzzle_Manager::OnGemDestroy(Int2, int gemLv, const Ptr<Data_Glyphe>& glyphe, const Ptr<Data_Skill>& emblem,
                                  int combo, float multiplier) {
  GameManager::ScoreGet(gemLv, glyphe, emblem, combo, multiplier);
  ApplyGlypheEffect(glyphe);
}

// --- Questions ---

bool Puzzle_Manager::CheckStatisEffect(TypeEtatStaticPuzzle effect) {
  return board() && board()->CheckStatisEffect(effect);
}
bool Puzzle_Manager::CheckGridBonus(QData_Enum::BonusGridType bonus) {
  return board() && board()->CheckGridBonus(bonus);
}
int Puzzle_Manager::GetBlasonInGrid(int id) { return board() ? board()->GetAllBlasons(id) : 0; }
int Puzzle_Manager::GetMaladieInGrid(int id) { return board() ? board()->GetAllMaladies(id) : 0; }
int Puzzle_Manager::GetGlypheInGrid(int id) { return board() ? board()->GetAllGlyphes(id) : 0; }
bool Puzzle_Manager::BlasonPresentInGrid() { return board() && board()->BlasonPresentInGrid(); }

bool Puzzle_Manager::TryGetGemWithSkill(Box& box, Ref<Camera>& camera, const Ptr<Data_Skill>& skill) {
  return frame(board() ? board()->GetGemWithSkill(skill) : nullptr, box, camera);
}
bool Puzzle_Manager::TryGetGemWithGlyphe(Box& box, Ref<Camera>& camera, const Ptr<Data_Glyphe>& glyphe) {
  return frame(board() ? board()->GetGemWithGlyphe(glyphe) : nullptr, box, camera);
}
bool Puzzle_Manager::TryGetGemWithMaladie(Box& box, Ref<Camera>& camera, const Ptr<Data_MaladieGem>& disease) {
  return frame(board() ? board()->GetGemWithMaladie(disease) : nullptr, box, camera);
}
bool Puzzle_Manager::TryGetGemWithLevel(Box& box, Ref<Camera>& camera, int level) {
  return frame(board() ? board()->GetSpecialGem(level) : nullptr, box, camera);
}

// --- Commands ---

Vec3 Puzzle_Manager::CreateBlason(const Ptr<Data_Skill>& skill) {
  constexpr float nowhere = -std::numeric_limits<float>::infinity();
  Vec3 position{nowhere, nowhere, nowhere};
  if (board()) board()->SetBlasonOnRandomGem(skill, position);
  return position;
}

void Puzzle_Manager::CreateMaladie(const Ptr<Data_MaladieGem>& disease, const Ptr<Data_PatternPuzzle>& pattern,
                                   int count, bool attackGem4, bool attackGem5, bool destroyBlason, bool destroyGlyphe,
                                   float delay) {
  if (board() && !CheckStatisEffect(TypeEtatStaticPuzzle::No_maladieGem))
    board()->SetMaladieOnRandomGem(disease, pattern, count, attackGem4, attackGem5, destroyBlason, destroyGlyphe,
                                   delay);
}

void Puzzle_Manager::OnGemBroken(int count) {
  if (board()) board()->UpdateBrokenGems(count);
}
void Puzzle_Manager::OnEnemyDied(int count) {
  if (board()) board()->UpdateEnemiesDied(count);
}
void Puzzle_Manager::OnAttackJaugeUp(int count) {
  if (!board()) return;
  board()->OnNewAttackDispo();
  board()->UpdateCurrentComboJauge(count);
}
