#include "engine/anim/Animator.h"

#include "engine/Clock.h"
#include "engine/object/Call.h"

FIELDS(Animator, animation, speed, realTime)

namespace {

// Those that move, in the order in which they were shown. One that stops leaves a hole until the next step.
std::vector<Animator*> all;

// More transitions in one step would be a ring.
constexpr int longestChain = 16;

}  // namespace

// --- What code asks ---

// Begins on first need, so that whoever is created before it can read it.
Animator::Playing& Animator::playing() const {
  if (now.file == animation) return now;
  now = Playing{animation};
  for (auto& parameter : animation->parameters) now.parameters.push_back(parameter.start);
  return now;
}

const Animation::State& Animator::current() const {
  auto& playing = this->playing();
  return playing.file->states[static_cast<std::size_t>(playing.state)];
}
const Animation::Clip& Animator::clip() const { return animation->clips[static_cast<std::size_t>(current().clip)]; }

bool Animator::play(std::string_view name) {
  if (!hasState(name)) return false;
  bool goesOn = isIn(name) && (clip().loop || now.time < clip().length);
  now.asked = goesOn ? -1 : animation->state(name);
  now.askedFrom = 0;
  return true;
}

bool Animator::play(std::string_view name, float from) {
  if (!hasState(name)) return false;
  playing().asked = animation->state(name);
  now.askedFrom = from;
  return true;
}

const std::string& Animator::state() const {
  static const std::string none;
  return animation ? current().name : none;
}

float Animator::length() const { return animation ? clip().length / current().speed : 0; }
float Animator::progress() const { return animation ? static_cast<float>(playing().time / clip().length) : 0; }

void Animator::set(std::string_view name, float value) {
  int parameter = animation ? animation->parameter(name) : -1;
  if (parameter >= 0) playing().parameters[static_cast<std::size_t>(parameter)] = value;
}

float Animator::value(std::string_view name) const {
  int parameter = animation ? animation->parameter(name) : -1;
  return parameter < 0 ? 0 : playing().parameters[static_cast<std::size_t>(parameter)];
}

// --- Life ---

void Animator::onEnabled() {
  all.push_back(this);
  if (animation) show();  // At once, so that nobody sees it without.
}

void Animator::onDisabled() {
  std::replace(all.begin(), all.end(), this, static_cast<Animator*>(nullptr));
  if (object().activeInTree() || object().dying()) return;
  letGo();
  now = {};
}

void Animator::onDestroyed() {
  if (!object().dying()) letGo();
}

void Animator::stepAll() {
  // Events may make and hide others: the list only grows meanwhile.
  for (std::size_t i = 0; i < all.size(); ++i)
    if (Animator* one = all[i]; one && one->animation) guarded("an animator", [&] { one->step(); });
  std::erase(all, nullptr);
}

// --- The step ---

void Animator::step() {
  Playing& playing = this->playing();
  const Animation& file = *playing.file;
  double passed = static_cast<double>(realTime ? theClock().realDelta() : theClock().delta()) * speed * playing.parameters[0];
  age += passed;
  blended += static_cast<float>(passed);
  if (int asked = std::exchange(playing.asked, -1); asked >= 0)
    enter(asked, playing.askedFrom * file.clips[static_cast<std::size_t>(file.states[static_cast<std::size_t>(asked)].clip)].length);
  else playing.time += passed * current().speed;

  for (int i = 0; i < longestChain && !interrupted(file) && follow(); ++i) {}
  if (interrupted(file)) return;
  show();
  if (!interrupted(file) && tell(playing.time)) updated();
}

// Takes the first transition that is due. False when there is none.
bool Animator::follow() {
  auto holds = [&](const Animation::Next& next) {
    if (next.after >= 0 && now.time < next.after * clip().length) return false;
    return std::all_of(next.when.begin(), next.when.end(), [&](auto& one) { return one.holds(now.parameters[static_cast<std::size_t>(one.parameter)]); });
  };
  const Animation& file = *now.file;
  const Animation::Next* due = nullptr;
  for (auto& next : file.any)
    if (!due && next.to != now.state && holds(next)) due = &next;
  for (auto& next : current().next)
    if (!due && holds(next)) due = &next;
  if (!due) return false;

  for (auto& one : due->when)
    if (file.parameters[static_cast<std::size_t>(one.parameter)].trigger) now.parameters[static_cast<std::size_t>(one.parameter)] = 0;
  // The next state takes over at the moment when this one was over, not at the frame's end.
  double end = due->after >= 0 ? due->after * clip().length : now.time;
  double over = now.time - end;
  if (tell(end)) enter(due->to, over);
  return true;
}

void Animator::enter(int state, double time) {
  const Animation& file = *now.file;
  leaving();
  if (interrupted(file)) return;
  now.state = state;
  now.time = time;
  now.told = -1;
  before = lanes;
  blended = 0;
  blend = current().blend;
  entered();
}

// Events up to here that were not told yet. False when one of them stopped or changed this animator.
bool Animator::tell(double until) {
  const Animation& file = *now.file;
  const Animation::Clip& clip = this->clip();
  double from = std::exchange(now.told, until);
  if (clip.events.empty()) return true;
  double firstRound = clip.loop ? std::max(0.0, std::floor(from / clip.length)) : 0;
  for (double round = firstRound; round * clip.length <= until && (clip.loop || round == 0); ++round)
    for (auto& event : clip.events) {
      double when = round * clip.length + event.at;
      if (when <= from || when > until) continue;
      if (Component* callee = callees[static_cast<std::size_t>(event.number)].get())
        guarded((title() + ", " + event.action).c_str(), [&] { act(*callee, event.action, event.with); });
      if (interrupted(file)) return false;
    }
  return true;
}

// --- What is seen ---

void Animator::bind() {
  letGo();
  bound = animation;
  const Animation& file = *bound;
  auto complain = [&](const std::string& what) { logError(title() + ": animations/" + file.name + ".json: " + what); };

  parts.clear();
  for (auto& part : file.parts) {
    Object* found = &object();
    auto search = [](auto& self, const Object& in, const std::string& name) -> Object* {
      if (Object* child = in.child(name)) return child;
      for (Object* child : in.children())
        if (Object* deeper = self(self, *child, name)) return deeper;
      return nullptr;
    };
    if (!part.name.empty()) found = search(search, object(), part.name);
    if (!found && !part.optional) complain("there is no part \"" + part.name + "\"");
    parts.emplace_back(found);
  }

  targets.assign(file.targets.size(), {});
  for (std::size_t i = 0; i < targets.size(); ++i) {
    auto& target = file.targets[i];
    Bound& here = targets[i];
    here.object = parts[static_cast<std::size_t>(target.part)];
    if (!target.width) here.rest = target.type->blank();
    if (!target.component || !here.object) continue;
    here.part = partOf(target.part, target.component);
    if (!here.part) complain("\"" + here.object->name + "\" has no " + target.component->name());
    else here.field = reinterpret_cast<char*>(here.part.get()) + target.offset;
  }

  callees.assign(static_cast<std::size_t>(file.events), {});
  for (auto& clip : file.clips)
    for (auto& event : clip.events) {
      Object* part = parts[static_cast<std::size_t>(event.part)].get();
      if (!part) continue;
      for (auto& one : part->components())
        if ((!event.component || one->type().isA(*event.component)) && hasAction(*one, event.action)) {
          callees[static_cast<std::size_t>(event.number)] = one.get();
          break;
        }
      if (!callees[static_cast<std::size_t>(event.number)]) complain(clip.name + ": \"" + part->name + "\" has no action \"" + event.action + "\"");
    }

  lanes.assign(static_cast<std::size_t>(file.lanes), 0);
  rests = before = lanes;
}

Component* Animator::partOf(int part, const RecordType* component) {
  for (auto& one : parts[static_cast<std::size_t>(part)]->components())
    if (one->type().isA(*component)) return one.get();
  return nullptr;
}

void Animator::show() {
  const Animation& file = *playing().file;
  if (bound != &file) bind();
  ++round;
  lay(clip(), now.time, 1);
  for (auto& layer : file.layers)
    if (float weight = now.parameters[static_cast<std::size_t>(layer.parameter)]; weight > 0)
      lay(file.clips[static_cast<std::size_t>(layer.clip)], age, std::min(weight, 1.f));
  for (std::size_t i = 0; i < targets.size(); ++i)
    if (targets[i].held) give(static_cast<int>(i));
}

// Lays a clip over what there is by now, as much as it weighs.
void Animator::lay(const Animation::Clip& clip, double time, float weight) {
  for (int target : clip.targets) hold(target);
  for (auto& track : clip.tracks) {
    double late = time - track.late;
    if (clip.loop) late -= std::floor(late / clip.length) * clip.length;
    float at = static_cast<float>(late);
    auto next = track.keys.begin(), end = track.keys.end();
    while (next != end && next->at <= at) ++next;
    auto& last = next == track.keys.begin() ? *next : next[-1];
    if (!track.width) {
      if (weight >= 0.5f) targets[static_cast<std::size_t>(track.target)].wanted = last.value.get();
      continue;
    }
    float share = next == end || next == track.keys.begin() ? 0 : eased(next->ease, (at - last.at) / (next->at - last.at));
    float* lane = &lanes[static_cast<std::size_t>(track.lane)];
    for (std::size_t i = 0; i < static_cast<std::size_t>(track.width); ++i) {
      float value = share == 0 ? last.numbers[i] : lerp(last.numbers[i], next->numbers[i], share);
      lane[i] = weight == 1 ? value : lerp(lane[i], value, weight);
    }
  }
}

// Begins with what is there without us, once in each step.
void Animator::hold(int place) {
  auto& target = bound->targets[static_cast<std::size_t>(place)];
  Bound& here = targets[static_cast<std::size_t>(place)];
  if (std::exchange(here.round, round) == round) return;
  std::size_t lane = static_cast<std::size_t>(target.lane), width = static_cast<std::size_t>(target.width);
  if (!std::exchange(here.held, true)) {
    here.shown = nullptr;
    read(target, here, width ? &rests[lane] : here.rest.get());
    std::copy_n(&rests[lane], width, &before[lane]);
  }
  std::copy_n(&rests[lane], width, &lanes[lane]);
  here.wanted = here.rest.get();
}

// Shows what the clips want; or what was there before them, when none does any more.
void Animator::give(int place) {
  auto& target = bound->targets[static_cast<std::size_t>(place)];
  Bound& here = targets[static_cast<std::size_t>(place)];
  bool over = here.round != round, gliding = blended < blend;
  std::size_t lane = static_cast<std::size_t>(target.lane), width = static_cast<std::size_t>(target.width);
  if (over) {
    std::copy_n(&rests[lane], width, &lanes[lane]);
    here.wanted = here.rest.get();
    here.held = gliding;
  }
  if (gliding)
    for (std::size_t i = lane; i < lane + width; ++i) lanes[i] = lerp(before[i], lanes[i], eased(Ease::InOut, blended / blend));
  if (width) write(target, here, &lanes[lane]);
  else if (std::exchange(here.shown, here.wanted) != here.wanted) write(target, here, here.wanted);
}

void Animator::letGo() {
  for (std::size_t i = 0; i < targets.size(); ++i)
    if (std::exchange(targets[i].held, false)) {
      auto& target = bound->targets[i];
      write(target, targets[i], target.width ? &rests[static_cast<std::size_t>(target.lane)] : targets[i].rest.get());
    }
}

void Animator::read(const Animation::Target& target, const Bound& from, void* to) {
  using Kind = Animation::Target::Kind;
  if (target.kind == Kind::Pose) new (to) Object::Pose;
  else if (!from.object || (target.component && !from.part)) return;
  else if (target.kind == Kind::Active) *static_cast<bool*>(to) = from.object->active();
  else if (target.kind == Kind::Enabled) *static_cast<bool*>(to) = from.part->enabled();
  else target.type->assign(to, from.field);
}

void Animator::write(const Animation::Target& target, const Bound& to, const void* from) {
  using Kind = Animation::Target::Kind;
  if (!to.object || (target.component && !to.part)) return;
  if (target.kind == Kind::Pose) to.object->pose(*static_cast<const Object::Pose*>(from));
  else if (target.kind == Kind::Active) to.object->active(*static_cast<const bool*>(from));
  else if (target.kind == Kind::Enabled) to.part->enabled(*static_cast<const bool*>(from));
  else target.type->assign(to.field, from);
}
