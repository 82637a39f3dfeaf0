#include "engine/anim/Animator.h"

#include "engine/Clock.h"
#include "engine/draw/Drawable.h"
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
  ++lives;
  now = Playing{animation};
  for (auto& parameter : animation->parameters) now.parameters.push_back(parameter.start);
  return now;
}

const Animation::State& Animator::current() const {
  auto& playing = this->playing();
  return playing.file->states[playing.state];
}
const Animation::Clip& Animator::clip() const { return animation->clips[current().clip]; }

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
  if (parameter >= 0) playing().parameters[parameter] = value;
}

float Animator::value(std::string_view name) const {
  int parameter = animation ? animation->parameter(name) : -1;
  return parameter < 0 ? 0 : playing().parameters[parameter];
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
  ++lives;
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
  const int life = lives;
  double passed = static_cast<double>(realTime || file.realTime ? theClock().realDelta() : theClock().delta()) * speed *
                  playing.parameters[0];
  age += passed;
  blended += static_cast<float>(passed);
  if (int asked = std::exchange(playing.asked, -1); asked >= 0)
    enter(asked, playing.askedFrom * file.clips[file.states[asked].clip].length, 0);
  else
    playing.time += passed * current().speed;

  for (int i = 0; i < longestChain && !interrupted(life) && follow();) ++i;
  if (interrupted(life)) return;
  show();
  if (!interrupted(life) && tell(playing.time)) updated();
}

// Takes the first transition that is due. False when there is none.
bool Animator::follow() {
  auto holds = [&](const Animation::Next& next) {
    if (next.after >= 0 && now.time < next.after * clip().length) return false;
    return std::all_of(next.when.begin(), next.when.end(),
                       [&](auto& one) { return one.holds(now.parameters[one.parameter]); });
  };
  const Animation& file = *now.file;
  auto useUp = [&](const Animation::Next& next) {
    for (auto& one : next.when)
      if (file.parameters[one.parameter].trigger) now.parameters[one.parameter] = 0;
  };
  const Animation::Next* due = nullptr;
  for (auto& next : file.any) {
    if (due || !holds(next)) continue;
    if (next.to == now.state)
      useUp(next);  // It is where it was sent.
    else
      due = &next;
  }
  for (auto& next : current().next)
    if (!due && holds(next)) due = &next;
  if (!due) return false;

  useUp(*due);
  // The next state takes over at the moment when this one was over, not at the frame's end.
  double end = due->after >= 0 ? due->after * clip().length : now.time;
  double over = now.time - end;
  if (tell(end)) enter(due->to, 0, over);
  return true;
}

// Begins a state at `start`, as it was so many seconds ago.
void Animator::enter(int state, double start, double ago) {
  const int life = lives;
  leaving();
  if (interrupted(life)) return;
  now.state = state;
  now.time = start + ago;
  now.told = start - 1e-6;  // What comes right at the start comes too.
  before = lanes;
  blended = 0;
  blend = current().blend;
  entered();
}

// Events up to here that were not told yet. False when one of them stopped or changed this animator.
bool Animator::tell(double until) {
  const int life = lives;
  const Animation::Clip& clip = this->clip();
  double from = std::exchange(now.told, until);
  if (clip.events.empty()) return true;
  double firstRound = clip.loop ? std::max(0.0, std::floor(from / clip.length)) : 0;
  for (double round = firstRound; round * clip.length <= until && (clip.loop || round == 0); ++round)
    for (auto& event : clip.events) {
      double when = round * clip.length + event.at;
      if (when <= from || when > until) continue;
      try {
        if (Component* callee = callees[event.number].get()) act(*callee, event.action, event.with);
      } catch (...) {
        logCaught((title() + ", " + event.action).c_str());
      }
      if (interrupted(life)) return false;
    }
  return true;
}

// --- What is seen ---

void Animator::bind() {
  static int bindings = 0;
  letGo();
  bound = animation;
  phase = static_cast<float>(++bindings % 64) * 1.618f;  // As far from the others as can be.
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
    here.object = parts[target.part];
    if (!target.width) here.rest = target.type->blank();
    if (!target.component || !here.object) continue;
    here.part = partOf(target.part, target.component);
    if (!here.part)
      complain("\"" + here.object->name + "\" has no " + target.component->name());
    else
      here.field = fieldOf(target, *here.part);
  }

  callees.assign(file.events, {});
  for (auto& clip : file.clips)
    for (auto& event : clip.events) {
      Object* part = parts[event.part].get();
      if (!part) continue;
      for (auto& one : part->components())
        if ((!event.component || one->type().isA(*event.component)) && hasAction(*one, event.action)) {
          callees[event.number] = one.get();
          break;
        }
      if (!callees[event.number] && !mute)
        complain(clip.name + ": \"" + part->name + "\" has no action \"" + event.action + "\"");
    }

  lanes.assign(file.lanes, 0);
  rests = before = lanes;
}

// Factors have a place of their own beside the colour, so that others can tint and fade what is animated.
void* Animator::fieldOf(const Animation::Target& target, Component& part) {
  char* field = reinterpret_cast<char*>(&part) + target.offset;
  if (target.kind != Animation::Target::Factors) return field;
  auto& drawn = static_cast<Drawable&>(part);
  return field + (reinterpret_cast<char*>(&drawn.played) - reinterpret_cast<char*>(&drawn.color));
}

Component* Animator::partOf(int part, const RecordType* component) {
  for (auto& one : parts[part]->components())
    if (one->type().isA(*component)) return one.get();
  return nullptr;
}

void Animator::show() {
  const Animation& file = *playing().file;
  if (bound != &file) bind();
  ++round;
  lay(clip(), now.time, 1);
  for (auto& layer : file.layers)
    if (float weight = now.parameters[layer.parameter]; weight > 0)
      lay(file.clips[layer.clip], age, std::min(weight, 1.f));
  for (std::size_t i = 0; i < targets.size(); ++i)
    if (targets[i].held) give(static_cast<int>(i));
}

// Lays a clip over what there is by now, as much as it weighs.
void Animator::lay(const Animation::Clip& clip, double time, float weight) {
  for (int target : clip.targets) hold(target);
  for (auto& track : clip.tracks) {
    double late = time - track.late + (clip.apart ? phase : 0);
    if (double period = track.keys.back().at; clip.loop && period > 0) late -= std::floor(late / period) * period;
    float at = static_cast<float>(late);
    auto next = track.keys.begin(), end = track.keys.end();
    while (next != end && next->at <= at) ++next;
    auto& last = next == track.keys.begin() ? *next : next[-1];
    if (!track.width) {
      if (weight >= 0.5f) targets[track.target].wanted = last.value.get();
      continue;
    }
    float share =
        next == end || next == track.keys.begin() ? 0 : eased(next->ease, (at - last.at) / (next->at - last.at));
    float* lane = &lanes[track.lane];
    for (int i = 0; i < track.width; ++i) {
      float value = share == 0 ? last.numbers[i] : lerp(last.numbers[i], next->numbers[i], share);
      lane[i] = weight == 1 ? value : lerp(lane[i], value, weight);
    }
  }
}

// Begins with what is there without us, once in each step.
void Animator::hold(int place) {
  auto& target = bound->targets[place];
  Bound& here = targets[place];
  if (std::exchange(here.round, round) == round) return;
  int lane = target.lane, width = target.width;
  bool fresh = !std::exchange(here.held, true);
  if (fresh) {
    here.shown = nullptr;
    read(target, here, width ? &rests[lane] : here.rest.get());
  }
  still(target, here);
  if (fresh) std::copy_n(lanes.data() + lane, width, before.data() + lane);
}

// As if no clip changed it.
void Animator::still(const Animation::Target& target, Bound& here) {
  std::copy_n(rests.data() + target.lane, target.width, lanes.data() + target.lane);
  here.wanted = here.rest.get();
}

// Shows what the clips want; or what was there before them, when none does any more.
void Animator::give(int place) {
  auto& target = bound->targets[place];
  Bound& here = targets[place];
  bool gliding = blended < blend;
  int lane = target.lane, width = target.width;
  if (here.round != round) {
    still(target, here);
    here.held = gliding;
  }
  if (gliding)
    for (int i = lane; i < lane + width; ++i) lanes[i] = lerp(before[i], lanes[i], eased(Ease::InOut, blended / blend));
  if (width)
    write(target, here, &lanes[lane]);
  else if (std::exchange(here.shown, here.wanted) != here.wanted)
    write(target, here, here.wanted);
}

void Animator::letGo() {
  for (std::size_t i = 0; i < targets.size(); ++i)
    if (std::exchange(targets[i].held, false)) {
      auto& target = bound->targets[i];
      write(target, targets[i], target.width ? rests.data() + target.lane : targets[i].rest.get());
    }
}

void Animator::read(const Animation::Target& target, const Bound& from, void* to) {
  using Kind = Animation::Target::Kind;
  if (target.kind == Kind::Pose)
    new (to) Object::Pose;
  else if (target.kind == Kind::Factors)
    std::fill_n(static_cast<float*>(to), target.width, 1);
  else if (!from.object || (target.component && !from.part))
    return;
  else if (target.kind == Kind::Active)
    *static_cast<bool*>(to) = from.object->active();
  else if (target.kind == Kind::Enabled)
    *static_cast<bool*>(to) = from.part->enabled();
  else
    target.type->assign(to, from.field);
}

void Animator::write(const Animation::Target& target, const Bound& to, const void* from) {
  using Kind = Animation::Target::Kind;
  if (!to.object || (target.component && !to.part)) return;
  if (target.kind == Kind::Pose)
    to.object->pose(*static_cast<const Object::Pose*>(from));
  else if (target.kind == Kind::Active)
    to.object->active(*static_cast<const bool*>(from));
  else if (target.kind == Kind::Enabled)
    to.part->enabled(*static_cast<const bool*>(from));
  else
    target.type->assign(to.field, from);
}
