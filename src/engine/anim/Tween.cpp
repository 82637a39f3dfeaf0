#include "engine/anim/Tween.h"

#include "engine/Clock.h"
#include "engine/draw/Drawable.h"

struct Tween::Run {
  TweenOwner owner;
  int id;
  float seconds;
  // Either values that `step` wants to hear, or a property of the object.
  Vec3 from, to;
  std::function<void(float)> step;
  void (*set)(Object&, Vec3) = nullptr;

  double start = theClock().now();
  Ease ease = Ease::InOut;
  bool real = false, over = false, reached = false;
  std::function<void()> then;
  std::optional<Answer<bool>> answer;

  void advance() {
    if (!owner.self) over = true;
    double passed = (real ? theClock().realNow() : theClock().now()) - start;
    if (over || passed < 0) return;
    // Frames seldom add up to the very length; a tenth of a millisecond is no reason to take one more.
    bool last = passed + 1e-4 >= seconds;
    if (!guarded("a tween",
                 [&] { show(last ? to : lerp(from, to, eased(ease, static_cast<float>(passed) / seconds))); }))
      over = true;
    if (over || !last || !owner.self) return;
    over = reached = true;
    if (then) guarded("what follows a tween", then);
  }

  void show(Vec3 value) {
    if (set)
      set(*owner.object, value);
    else if (step)
      step(value.x);
  }
};

// All of them, those under way in front, in the order in which they began. The others are kept for the next ones.
struct Tweens {
  static inline std::vector<std::unique_ptr<Tween::Run>> runs;
  static inline std::size_t running = 0;
  static inline int lastId = 0;

  static Tween::Run& add(TweenOwner owner, float seconds, Vec3 from, Vec3 to) {
    Tween::Run fresh{std::move(owner), ++lastId, seconds, from, to};
    if (running == runs.size())
      runs.push_back(std::make_unique<Tween::Run>(std::move(fresh)));
    else
      *runs[running] = std::move(fresh);
    return *runs[running++];
  }

  static Tween start(Object& object, float seconds, Vec3 from, Vec3 to, void (*set)(Object&, Vec3)) {
    Tween::Run& run = add(object, seconds, from, to);
    run.set = set;
    return run;
  }

  static Tween start(TweenOwner owner, float seconds, float from, float to, std::function<void(float)> step) {
    Tween::Run& run = add(std::move(owner), seconds, {from, 0}, {to, 0});
    run.step = std::move(step);
    return run;
  }

  static void step() {
    // What begins meanwhile takes its first step in the next frame.
    for (std::size_t i = 0, size = running; i < size; ++i) runs[i]->advance();
    std::size_t kept = 0;
    for (std::size_t i = 0; i < running; ++i) {
      if (runs[i]->over)
        release(*runs[i]);
      else
        std::swap(runs[kept++], runs[i]);
    }
    running = kept;
  }

  // Lets go of all that it held. Tasks that waited go on, and may begin new ones.
  static void release(Tween::Run& run) {
    auto step = std::move(run.step);
    auto then = std::move(run.then);
    if (auto answer = std::exchange(run.answer, {})) answer->give(run.reached);
  }

  template <class Visit>
  static void each(const Object& object, Visit visit) {
    for (std::size_t i = 0; i < running; ++i)
      if (Tween::Run& run = *runs[i]; !run.over && run.owner.object == &object && run.owner.self) visit(run);
  }
};

Tween::Tween(Run& run) : run(&run), id(run.id) {}

bool Tween::running() const { return run && run->id == id && !run->over && run->owner.self; }

Tween& Tween::ease(Ease ease) {
  if (running()) run->ease = ease;
  return *this;
}

Tween& Tween::delay(float seconds) {
  if (running()) run->start += seconds;
  return *this;
}

Tween& Tween::realTime() {
  if (running() && !std::exchange(run->real, true)) run->start += theClock().realNow() - theClock().now();
  return *this;
}

Tween& Tween::then(std::function<void()> action) {
  if (running()) run->then = std::move(action);
  return *this;
}

void Tween::cancel() {
  if (running()) run->over = true;
}

tasks::AwaitingResult<bool> Tween::operator co_await() const {
  Answer<bool> answer;
  if (!running())
    answer.give(run && run->id == id && run->reached);
  else if (run->answer)
    answer = *run->answer;
  else
    run->answer = answer;
  return answer.operator co_await();
}

Tween tween(TweenOwner owner, float from, float to, float seconds, std::function<void(float)> step) {
  return Tweens::start(std::move(owner), seconds, from, to, std::move(step));
}

Tween after(TweenOwner owner, float seconds, std::function<void()> action) {
  return tween(std::move(owner), 0, 0, seconds, nullptr).then(std::move(action));
}

Tween moveTo(Object& object, Vec3 at, float seconds) {
  return Tweens::start(object, seconds, object.at(), at, [](Object& object, Vec3 at) { object.at(at); });
}

Tween moveToPoint(Object& object, Vec3 inWorld, float seconds) {
  return Tweens::start(object, seconds, object.worldPosition(), inWorld,
                       [](Object& object, Vec3 to) { object.worldPosition(to); });
}

Tween scaleTo(Object& object, Vec2 scale, float seconds) {
  return Tweens::start(object, seconds, object.scale(), scale, [](Object& object, Vec3 scale) { object.scale(scale); });
}

Tween turnTo(Object& object, float degrees, float seconds) {
  return Tweens::start(object, seconds, {object.turn(), 0}, {degrees, 0},
                       [](Object& object, Vec3 to) { object.turn(to.x); });
}

Tween fadeTo(Object& object, float alpha, float seconds) {
  auto* drawn = object.get<Drawable>();
  return Tweens::start(object, seconds, {drawn ? drawn->color.a : alpha, 0}, {alpha, 0}, [](Object& object, Vec3 to) {
    if (auto* drawn = object.get<Drawable>()) drawn->color.a = to.x;
  });
}

bool isTweened(const Object& object) {
  bool found = false;
  Tweens::each(object, [&](auto&) { found = true; });
  return found;
}

void cancelTweens(const Object& object) {
  Tweens::each(object, [](auto& run) { run.over = true; });
}

void stepTweens() { Tweens::step(); }

void clearTweens() {
  Tweens::running = 0;
  Tweens::runs.clear();
}
