#include "combat/RoundShow.h"

#include "combat/Comp_Heros.h"
#include "combat/QCombat_Manager_Feedback.h"
#include "combat/QComp_AnimationEvent.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/sound/Mixer.h"
#include "engine/ui/Parts.h"

FIELDS(RoundShow, sign, drums, hits, above)
FIELDS(BeyondTheEdge)

void RoundShow::onEnabled() {
  listener = QCombat_Manager::OnPlayerLaunchedGreatAttack.add([this](int) { begin(); });
}
void RoundShow::onDisabled() { QCombat_Manager::OnPlayerLaunchedGreatAttack.remove(listener); }

void RoundShow::onFrame() {
  auto& hero = QCombat_Manager::compHero;
  bool now = hero && hero->IsGreatAttack && !QCombat_Manager::combatEnd;
  if (now != std::exchange(shown, now)) {
    if (auto* hud = object().inParents<Animator>()) hud->set("Round", now);
    show(sign, now);
  }
  if (now) light(std::clamp(QCombat_Manager::hitComboNumber - before, 0, blows));
  makeRoom();
}

void RoundShow::makeRoom() {
  auto& hero = QCombat_Manager::compHero;
  auto* body = hero && hero->animChar ? hero->animChar->get<QComp_AnimationEvent>() : nullptr;
  if (!above || !body || !body->from) return;
  constexpr float hop = 0.3f;  // that much is free
  float height = body->from->worldPosition().y - hero->object().worldPosition().y - hop;
  above->color.a = std::clamp(1 - 3 * height, 0.25f, 1.f);
}

void RoundShow::begin() {
  before = QCombat_Manager::hitComboNumber;
  blows = std::min(QCombat_Manager::compHero->MustLaunchGreatAttack, static_cast<int>(drums.size()));
  lit = -1;
  for (std::size_t i = 0; i < drums.size(); ++i) show(drums[i], static_cast<int>(i) < blows);
  bool full = QCombat_Manager::compHero->MustLaunchGreatAttack >= GameManager::data->heroActuelData->comboLv;
  theMixer().playOnce(Clip(full ? "fight/round-full" : "fight/round-part"));
  QCombat_Manager::CameraShake(0.25f, 0.4f);
}

void RoundShow::light(int landed) {
  if (landed == std::exchange(lit, landed)) return;
  for (int i = 0; i < blows; ++i) drums[i]->children().front()->active(i < landed);
  int all = QCombat_Manager::hitComboNumber;
  setText(hits,
          landed ? std::to_string(all) + " " + Data_GameVocab::GetTexte(all < 2 ? "Fight_Hit" : "Fight_Hits") : "");
  if (auto* pop = landed && hits ? hits->object().get<Animator>() : nullptr) pop->play("Bump", 0);
}

void BeyondTheEdge::onLateFrame() {
  auto* mine = object().get<Camera>();
  auto* above = object().parent()->get<Camera>();
  if (!mine || !above) return;
  // Both begin at the screen's upper edge.
  mine->orthographicSize = above->orthographicSize / (above->viewport.max.y - above->viewport.min.y);
  object().position(Vec3{0, above->orthographicSize - mine->orthographicSize});
}
