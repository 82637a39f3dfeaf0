#include "combat/EffectPool.h"

#include "combat/Comp_Magic.h"
#include "combat/QCombat_Manager.h"
#include "core/DiveZiz_Log.h"
#include "engine/Clock.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Particles.h"

FIELDS(Comp_MagicHolder)
FIELDS(QComp_AnimAutoDestroy, delay)

namespace {

std::unordered_map<std::string, std::vector<Ref<Object>>> resting;  // by template

}  // namespace

Object& EffectPool::take(const Template& effect, Object& parent) {
  auto& free = resting[effect.name];
  std::erase(free, nullptr);  // their scene has gone
  Object& source = effect.source();
  Object* made = nullptr;
  if (free.empty()) {
    made = &effect.copy(parent);
    made->add<Comp_MagicHolder>().name = effect.name;
    QCombat_Manager::AddAnimator(*made);
  } else {
    made = free.back().get();
    free.pop_back();
    if (made->parent() != &parent) made->parent(parent, false);
    made->toFront();
  }
  made->turn(source.turn());
  made->scale(source.scale());
  if (auto* group = made->get<DrawGroup>()) group->color = source.get<DrawGroup>()->color;
  made->active(true);
  return *made;
}

void Comp_MagicHolder::release() {
  if (!object().active()) return;
  object().active(false);
  resting[name].push_back(object());
}

void Comp_MagicHolder::end() {
  if (!_haveMagicChild) return release();
  if (!_haveMagicChild->inDestroy) _haveMagicChild->DestroyMagic(0);  // which releases this when it is over
}

void Comp_MagicHolder::AddChild(Object& child) {
  if (std::count(childrens.begin(), childrens.end(), &child)) return;
  childrens.push_back(child);
  if (!_haveMagicChild) _haveMagicChild = child.get<Comp_Magic>();
}

void Comp_MagicHolder::RemoveChild(Object& child) {
  if (std::erase(childrens, &child) && childrens.empty()) end();
}

void Comp_MagicHolder::onEnabled() {
  destroyChrono = longest;
  childrens.clear();
  _haveMagicChild = nullptr;
}

void Comp_MagicHolder::onFrame() {
  const bool had = !childrens.empty();
  for (int i = static_cast<int>(childrens.size()) - 1; i >= 0; --i) {
    if (childrens[i] && childrens[i]->active()) continue;
    DiveZiz::Log("child {0} died in {1} magic holder", i, name);
    childrens.erase(childrens.begin() + i);
  }
  if ((destroyChrono -= theClock().delta()) <= 0 || (had && childrens.empty())) end();
}

void QComp_AnimAutoDestroy::onEnabled() {
  left = 0;
  object().eachInChildren<Animator>([&](Animator& one) { left = std::max(left, one.length()); });
  object().eachInChildren<Particles>([&](Particles& one) { left = std::max(left, one.length()); });
  left += delay;
}

void QComp_AnimAutoDestroy::onFrame() {
  if ((left -= theClock().delta() * QCombat_Manager::CombatTimeScale) > 0) return;
  if (auto* holder = object().inParents<Comp_MagicHolder>())
    holder->release();
  else
    object().destroy();
}
