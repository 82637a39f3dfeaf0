#include "combat/QComp_Character.h"

#include "combat/FighterOutline.h"
#include "combat/QCombat_Manager_Waves.h"
#include "combat/QComp_ShootMagic.h"
#include "engine/Clock.h"
#include "engine/object/World.h"

FIELDS(QComp_Character, prefabAnimChar, speedPerso, delayAttack, shadowPerso)

// --- Body ---

void QComp_Character::takeBody(const Template& body) {
  prefabAnimChar = body;
  if (animChar) animChar->destroy();
  animChar = nullptr;
  animator = nullptr;
  allShootMagic.clear();
  isPersoLoad = false;
  if (!body) return;
  animChar = &body.copy(object());
  animator = animChar->get<Animator>();
  animChar->eachInChildren<QComp_ShootMagic>([&](QComp_ShootMagic& one) { allShootMagic.push_back(&one); });
  QCombat_Manager::AddAnimator(*animChar);
  currentAnimation = "Stance";
  currentClipInfo = PlayingAnimation();
  isPersoLoad = true;
}

bool QComp_Character::PlayAnimation(std::string_view stateName, float beginAtNormalizedTime) {
  if (!animator || QCombat_Manager::terrainIsMoving || !animator->play(stateName, beginAtNormalizedTime)) return false;
  currentAnimation = stateName;
  return true;
}

QComp_Character::Playing QComp_Character::PlayingAnimation() const {
  return animator ? Playing{animator->state(), animator->length(), animator->progress()} : Playing();
}

std::optional<float> QComp_Character::GetAnimation(std::string_view stateName) const {
  if (!HasAnimation(stateName)) return std::nullopt;
  auto& file = *animator->animation;
  auto& state = file.states[file.state(stateName)];
  return file.clips[state.clip].length / state.speed;
}

bool QComp_Character::IsAnimationFinish(std::string_view stateName) const {
  Playing now = PlayingAnimation();
  return now.is(stateName) && now.progress >= 1;
}

Task<> QComp_Character::ExecuteAfterCurrentAnimation(Ref<Animator> body, std::function<void()> action) {
  co_await endOfFrame();
  if (!body) co_return;
  float speed = body->value("Speed");
  co_await seconds(speed > 0 ? body->length() / speed : 0);
  if (action) action();
}

void QComp_Character::EnableTriggerAttack(std::string_view flag, bool value) {
  if (animator) animator->set(flag, value);
}

void QComp_Character::UpdateAnimation() {
  constexpr const char* flags[] = {"NoMove", "Parrade", "Hit", "Fall"};
  ResetTriggerAnim(false);
  for (int trigger : triggersAnim)
    if (trigger >= 0 && trigger < 4) EnableTriggerAttack(flags[trigger], true);
  ResetTriggerAnim(true);
}

void QComp_Character::ResetTriggerAnim(bool option) {
  if (option) return triggersAnim.clear();
  for (auto* flag : {"Parrade", "NoMove", "Hit", "Fall", "AnimOver"}) EnableTriggerAttack(flag, false);
}

void QComp_Character::KillPerso() {
  PlayAnimation("Die");
  EnableTriggerAttack("Fall", true);  // The land may travel: this leads there all the same.
}

bool QComp_Character::IsDying() const {
  Playing now = PlayingAnimation();
  return IsPersoDead || now.is("Die") || now.is("Die_Pause");
}

// --- Way ---

void QComp_Character::MoveTo(Vec2 dest, Vec2 speed, float delay) {
  currentDest = dest;
  speedPerso = speed;
  delayMove = delay;
  canPersoMove = isPersoMoving = true;
}

bool QComp_Character::walk(float step) {
  if (!canPersoMove || (delayMove -= World::stepLength) > 0) return false;
  Vec2 here = object().worldPosition(), way = currentDest - here;
  float length = way.length();
  object().worldPosition(length <= step ? currentDest : here + way * (step / length));
  if (length - step > 0.001f) return false;
  canPersoMove = isPersoMoving = false;
  delayMove = 0;
  return true;
}

void QComp_Character::onPhysicsStep() {
  if (!QCombat_Manager::gameStart || QCombat_Manager::combatEnd || IsPersoDead) return;
  if (shadowPerso) shadowPerso->worldPosition(Vec2{object().worldPosition().x, shadowPerso->worldPosition().y});
  walk(speedPerso.x * World::stepLength);
}

// --- Looks ---

void QComp_Character::updateCharacter() {
  if (!QCombat_Manager::gameStart || QCombat_Manager::combatEnd) return;
  UpdateSuperArmor(theClock().delta() * QCombat_Manager::CombatTimeScale);
  if (PlayingAnimation().is("Stance")) SetSortingGroupPosition(DefaultCharacterSortingOrder());
  if (animChar) animChar->position({});  // A blow that shook it held it back where it was.
  IdleTint = IsSuperArmorBroken ? Color{0.302f, 0.03f, 0.5f, 1} : Color();
  TintCharacter(isTint(OnTimeTint) ? OnTimeTint : ConstantTint());
}

void QComp_Character::SetSortingGroupPosition(int layer) {
  if (_sortingGroup) _sortingGroup->order = layer;
}

namespace {

// Half of the body's own colours stays, so that its face can be read. Above 1 a tint shines: the more, the whiter.
Color shownTint(Color tint) {
  float brightest = std::max({1.f, tint.r, tint.g, tint.b});
  float glow = (brightest - 1) / (brightest + 30);
  auto part = [&](float value) { return lerp(1.f, value / brightest, 0.55f) + glow * value / brightest; };
  return {part(tint.r), part(tint.g), part(tint.b), 1};
}

}  // namespace

void QComp_Character::OutlineCharacter(Color color, float thickness) {
  if (!animChar) return;
  auto* outline = animChar->get<FighterOutline>();
  if (!outline) outline = &animChar->add<FighterOutline>();
  outline->color = color;
  outline->thickness = thickness;
}

void QComp_Character::TintCharacter(Color color) {
  if (color == std::exchange(_currentTintColor, color)) return;
  if (_sortingGroup) _sortingGroup->color = shownTint(color);
}
