#include "engine/anim/Animation.h"

#include <charconv>
#include <nlohmann/json.hpp>

#include "engine/file/Assets.h"
#include "engine/object/Call.h"
#include "engine/type/Json.h"
#include "engine/type/Plane.h"

using Json = nlohmann::ordered_json;

namespace {

template <class Item>
int placeOf(const std::vector<Item>& all, std::string_view name) {
  auto found = std::find_if(all.begin(), all.end(), [&](auto& one) { return one.name == name; });
  return found == all.end() ? -1 : static_cast<int>(found - all.begin());
}

std::vector<std::string> split(std::string_view text, char at) {
  std::vector<std::string> all;
  for (;;) {
    auto end = text.find(at);
    auto one = text.substr(0, end);
    while (!one.empty() && one.front() == ' ') one.remove_prefix(1);
    while (!one.empty() && one.back() == ' ') one.remove_suffix(1);
    all.emplace_back(one);
    if (end == text.npos) return all;
    text.remove_prefix(end + 1);
  }
}

// How many numbers a value is made of, when they can be mixed.
int widthOf(const Type& type) {
  if (type.kind == Type::Kind::Real) return static_cast<const RealType&>(type).isDouble() ? 0 : 1;
  if (&type == &typeOf<Vec2>()) return 2;
  if (&type == &typeOf<Vec3>()) return 3;
  return &type == &typeOf<Color>() ? 4 : 0;
}

struct PoseProperty {
  const char* name;
  int lane, width;
};
const PoseProperty poseProperties[] = {{"at", 0, 2},    {"at.x", 0, 1},    {"at.y", 1, 1},   {"turn", 2, 1},
                                       {"scale", 3, 2}, {"scale.x", 3, 1}, {"scale.y", 4, 1}};
constexpr int poseLanes = sizeof(Object::Pose) / sizeof(float);

class Reader {
 public:
  explicit Reader(Animation& made) : made(made) {}

  void read() {
    file = "animations/" + made.name + ".json";
    reader.place = file + ": ";
    Json json = load(made.name, 0);
    made.parameters.push_back({"Speed", 1});
    if (json.contains("parameters")) in(json["parameters"], [&](auto& name, auto& item) { parameter(name, item); });
    if (json.contains("late")) in(json["late"], [&](auto& name, auto& item) { late[name] = as<float>(item); });
    if (json.contains("states")) {
      Json own = json["states"];
      for (auto& [name, state] : json["states"].items()) {
        inside(name, [&] { state = whole(own, state, 0); });
        made.states.push_back({name});
      }
    }
    if (made.states.empty()) reader.fail("states");
    in(json, [&](auto& key, auto& item) {
      if (key == "states")
        in(item, [&](auto& name, auto& state) { clip(name, state, true); });
      else if (key == "layers")
        in(item, [&](auto& name, auto& layer) { this->layer(name, layer); });
      else if (key == "any")
        made.any = nexts(item);
      else if (key == "realTime")
        made.realTime = as<bool>(item);
      else if (key != "parameters" && key != "late")
        reader.fail("parameters, late, states, any, layers or realTime");
    });
    for (auto& [name, state] : json["states"].items()) this->state(name, state);
  }

 private:
  // The files that this one begins as, with its own words on top.
  Json load(const std::string& name, int depth) {
    Json json;
    try {
      json = Json::parse(readAsset("animations/" + name + ".json"));
    } catch (const Json::exception& error) {
      throw JsonError("animations/" + name + ".json: " + error.what());
    }
    if (!json.contains("use")) return json;
    if (depth > 8) reader.fail("files that don't use each other in a ring");
    Json below = load(as<std::string>(json["use"]), depth + 1);
    json.erase("use");
    below.merge_patch(json);
    return below;
  }

  // A state with all that it takes from those that it is "like".
  Json whole(const Json& states, Json state, int depth) {
    if (!state.is_object() || !state.contains("like")) return state;
    auto name = as<std::string>(state["like"]);
    if (!states.contains(name) || depth > 8) reader.fail("a state to be like, not \"" + name + "\"");
    Json below = whole(states, states[name], depth + 1);
    state.erase("like");
    below.merge_patch(state);
    return below;
  }

  // Visits each item, with its name in the place that messages tell.
  template <class Visit>
  void in(const Json& json, Visit visit) {
    if (!json.is_object()) reader.fail("items in braces");
    for (auto& [key, item] : json.items()) inside(key, [&] { visit(key, item); });
  }
  template <class Visit>
  void inside(const std::string& name, Visit visit) {
    std::size_t length = reader.place.size();
    reader.place += (reader.place.back() == ' ' ? "" : ", ") + name;
    visit();
    reader.place.resize(length);
  }

  template <class T>
  T as(const Json& json) {
    T value{};
    reader.read(typeOf<T>(), &value, json);
    return value;
  }

  void parameter(const std::string& name, const Json& json) {
    if (json == "trigger")
      made.parameters.push_back({name, 0, true});
    else if (json.is_boolean())
      made.parameters.push_back({name, json.get<bool>() ? 1.f : 0.f});
    else if (json.is_number())
      made.parameters.push_back({name, as<float>(json)});
    else
      reader.fail("true, false, a number or \"trigger\"");
  }

  void layer(const std::string& name, const Json& json) {
    if (made.parameter(name) < 0) made.parameters.push_back({name});
    made.layers.push_back({clip(name, json, false), made.parameter(name)});
  }

  int clip(const std::string& name, const Json& json, bool ofState) {
    Animation::Clip clip{name};
    bool known = false;
    in(json, [&](auto& key, auto& item) {
      if (key == "length")
        clip.length = as<float>(item);
      else if (key == "loop")
        clip.loop = as<bool>(item);
      else if (key == "apart")
        clip.apart = as<bool>(item);
      else if (key == "tracks")
        in(item, [&](auto& path, auto& keys) { track(clip, path, keys); });
      else if (key == "events")
        events(clip, item);
      else if (!ofState || (key != "clip" && key != "speed" && key != "blend" && key != "next"))
        reader.fail(ofState ? "length, loop, apart, tracks, events, clip, speed, blend or next"
                            : "length, loop, apart, tracks or events");
      known |= key == "clip";
    });
    if (known) return -1;
    if (clip.length <= 0) {
      for (auto& track : clip.tracks) clip.length = std::max(clip.length, track.keys.back().at);
      for (auto& event : clip.events) clip.length = std::max(clip.length, event.at);
    }
    if (clip.length <= 0) clip.length = 1;
    made.clips.push_back(std::move(clip));
    return static_cast<int>(made.clips.size()) - 1;
  }

  void state(const std::string& name, const Json& json) {
    Animation::State& state = made.states[made.state(name)];
    inside(name, [&] {
      in(json, [&](auto& key, auto& item) {
        if (key == "speed") state.speed = as<float>(item);
        if (key == "blend") state.blend = as<float>(item);
        if (key == "next") state.next = nexts(item);
      });
      std::string clip = json.contains("clip") ? as<std::string>(json["clip"]) : name;
      state.clip = placeOf(made.clips, clip);
      if (state.clip < 0) reader.fail("a state with tracks of its own, not \"" + clip + "\"");
    });
  }

  std::vector<Animation::Next> nexts(const Json& json) {
    std::vector<Animation::Next> all;
    if (!json.is_array())
      all.push_back(next(json));
    else
      for (auto& item : json) all.push_back(next(item));
    return all;
  }

  Animation::Next next(const Json& json) {
    Animation::Next next;
    if (json.is_string()) {
      next.to = stateNamed(json);
    } else {
      next.to = -1;
      in(json, [&](auto& key, auto& item) {
        if (key == "to")
          next.to = stateNamed(item);
        else if (key == "when")
          for (auto& one : split(as<std::string>(item), '&')) next.when.push_back(condition(one));
        else if (key == "after")
          next.after = as<float>(item);
        else
          reader.fail("to, when or after");
      });
      if (next.to < 0) reader.fail("a state to go to");
    }
    if (next.when.empty() && next.after < 0) next.after = 1;
    return next;
  }

  int stateNamed(const Json& json) {
    auto name = as<std::string>(json);
    int state = made.state(name);
    if (state < 0) reader.fail("a state, not \"" + name + "\"");
    return state;
  }

  // "Attack1", "!Return" or "Combo > 2".
  Animation::Condition condition(const std::string& text) {
    using Test = Animation::Condition::Test;
    static const std::pair<const char*, Test> tests[] = {{"==", Test::Is},      {"!=", Test::IsNot},
                                                         {">=", Test::AtLeast}, {"<=", Test::AtMost},
                                                         {">", Test::Above},    {"<", Test::Below}};
    Animation::Condition made{Test::IsNot, 0, 0};
    std::string name = text;
    if (text.starts_with('!'))
      made.test = Test::Is, name = split(text.substr(1), '&')[0];
    else
      for (auto& [sign, test] : tests) {
        auto at = text.find(sign);
        if (at == text.npos) continue;
        std::string number = split(text.substr(at + std::strlen(sign)), '&')[0];
        auto end = number.data() + number.size();
        if (number.empty() || std::from_chars(number.data(), end, made.value).ptr != end)
          reader.fail("a number behind " + std::string(sign));
        made.test = test, name = split(text.substr(0, at), '&')[0];
        break;
      }
    made.parameter = this->made.parameter(name);
    if (made.parameter < 0) reader.fail("a parameter, not \"" + name + "\"");
    return made;
  }

  // --- Tracks ---

  void track(Animation::Clip& clip, const std::string& path, const Json& keys) {
    std::string property = path;
    int part = partOf(property);
    Animation::Track track{0};
    if (auto late = this->late.find(made.parts[part].name); late != this->late.end()) track.late = late->second;

    const Type* type = nullptr;
    auto pose = std::find_if(std::begin(poseProperties), std::end(poseProperties),
                             [&](auto& one) { return one.name == property; });
    if (pose != std::end(poseProperties)) {
      track.target = targetOf({Animation::Target::Pose, part, nullptr, 0, nullptr, 0, poseLanes});
      track.lane = made.targets[track.target].lane + pose->lane;
      track.width = pose->width;
      type = pose->width == 1 ? &typeOf<float>() : &typeOf<Vec2>();
    } else {
      track.target = targetOf(fieldOf(part, property));
      auto& target = made.targets[track.target];
      track.lane = target.lane, track.width = target.width, type = target.type;
    }
    if (!keys.is_array() || keys.empty()) reader.fail("a list of keys");
    for (auto& key : keys) track.keys.push_back(this->key(key, *type, track, property == "scale"));
    clip.tracks.push_back(std::move(track));
    int target = clip.tracks.back().target;
    if (std::find(clip.targets.begin(), clip.targets.end(), target) == clip.targets.end())
      clip.targets.push_back(target);
  }

  Animation::Key key(const Json& json, const Type& type, const Animation::Track& track, bool evenly) {
    if (!json.is_array() || json.size() < 2 || json.size() > 3)
      reader.fail("keys such as [0.5, value] or [0.5, value, \"Out\"]");
    Animation::Key key{as<float>(json[0])};
    if (!track.keys.empty() && key.at < track.keys.back().at) reader.fail("keys in the order of their times");
    if (json.size() == 3) key.ease = as<Ease>(json[2]);
    if (track.width == 0)
      reader.read(type, (key.value = type.blank()).get(), json[1]);
    else if (evenly && json[1].is_number())
      key.numbers = {as<float>(json[1]), as<float>(json[1])};
    else {
      if (track.width == 4) key.numbers.fill(1);
      reader.read(type, key.numbers.data(), json[1]);
    }
    return key;
  }

  // Cuts the part's name off a path and remembers the part.
  int partOf(std::string& path) {
    auto dot = path.find('.');
    std::string first = path.substr(0, dot);
    bool own = dot == path.npos || isProperty(first);
    Animation::Part part;
    if (!own) {
      part = {first, first.ends_with('?')};
      if (part.optional) part.name.pop_back();
      path.erase(0, dot + 1);
    }
    int known = placeOf(made.parts, part.name);
    if (known >= 0) return made.parts[known].optional &= part.optional, known;
    made.parts.push_back(part);
    return static_cast<int>(made.parts.size()) - 1;
  }

  static bool isProperty(const std::string& word) {
    return word == "at" || word == "turn" || word == "scale" || word == "color" || componentNamed(word);
  }
  static const RecordType* componentNamed(const std::string& word) {
    auto* type = RecordType::named(word);
    return type && type->isA(Component::described()) ? type : nullptr;
  }

  Animation::Target fieldOf(int part, std::string path) {
    using Kind = Animation::Target::Kind;
    if (path == "active") {
      if (made.parts[part].name.empty()) reader.fail("another part: what hides itself can't show itself again");
      return {Kind::Active, part, nullptr, 0, &typeOf<bool>()};
    }
    bool factors = path == "alpha" || path.starts_with("color");
    if (factors) path = path == "alpha" ? "Drawable.color.a" : "Drawable." + path;
    auto words = split(path, '.');
    auto* component = componentNamed(words[0]);
    if (!component || words.size() < 2)
      reader.fail("at, turn, scale, color, alpha, active or Component.field, not \"" + path + "\"");
    if (words.size() == 2 && words[1] == "on") return {Kind::Enabled, part, component, 0, &typeOf<bool>()};

    const Type* type = component;
    std::size_t offset = 0;
    for (std::size_t i = 1; i < words.size(); ++i) {
      auto* field = type->kind == Type::Kind::Record ? static_cast<const RecordType*>(type)->find(words[i]) : nullptr;
      if (!field) reader.fail("a field of " + type->name() + ", not \"" + words[i] + "\"");
      offset += field->offset;
      type = &field->type();
    }
    int width = widthOf(*type);
    if (!width && !type->blank()) reader.fail("a field with a plain value, not a " + type->name());
    return {factors ? Kind::Factors : width ? Kind::Numbers : Kind::Value, part, component, offset, type, 0, width};
  }

  // The same thing in another track is the same target.
  int targetOf(Animation::Target wanted) {
    auto same = [&](auto& one) {
      return one.kind == wanted.kind && one.part == wanted.part && one.component == wanted.component &&
             one.offset == wanted.offset && one.type == wanted.type;
    };
    auto found = std::find_if(made.targets.begin(), made.targets.end(), same);
    if (found != made.targets.end()) return static_cast<int>(found - made.targets.begin());
    wanted.lane = made.lanes;
    made.lanes += wanted.width;
    made.targets.push_back(wanted);
    return static_cast<int>(made.targets.size()) - 1;
  }

  void events(Animation::Clip& clip, const Json& json) {
    if (!json.is_array()) reader.fail("a list of events");
    for (auto& item : json) {
      if (!item.is_array() || item.size() < 2)
        reader.fail("events such as [0.5, \"part.Component.Action\", arguments]");
      std::string path = as<std::string>(item[1]);
      inside(path, [&] {
        Animation::Event event{as<float>(item[0]), 0, nullptr, "", {}, made.events++};
        event.part = partOf(path);
        auto words = split(path, '.');
        if (words.size() == 2 && !(event.component = componentNamed(words[0])))
          reader.fail("a component, not \"" + words[0] + "\"");
        event.action = words.back();
        for (std::size_t i = 2; i < item.size(); ++i) event.with.push_back(argument(item[i]));
        if (!clip.events.empty() && event.at < clip.events.back().at) reader.fail("events in the order of their times");
        clip.events.push_back(std::move(event));
      });
    }
  }

  Value argument(const Json& json) {
    if (json.is_boolean()) return json.get<bool>();
    if (json.is_number_integer()) return as<int>(json);
    if (json.is_number()) return as<float>(json);
    return as<std::string>(json);
  }

  Animation& made;
  std::string file;
  JsonReader reader;
  std::map<std::string, float> late;
};

}  // namespace

const Animation* Animation::named(const std::string& name) {
  static std::map<std::string, std::unique_ptr<Animation>> all;
  auto& known = all[name];
  if (!known) {
    auto made = std::make_unique<Animation>();
    made->name = name;
    Reader(*made).read();
    known = std::move(made);
  }
  return known.get();
}

int Animation::state(std::string_view name) const { return placeOf(states, name); }
int Animation::parameter(std::string_view name) const { return placeOf(parameters, name); }

bool Animation::Condition::holds(float now) const {
  switch (test) {
    case Is: return now == value;
    case IsNot: return now != value;
    case Above: return now > value;
    case Below: return now < value;
    case AtLeast: return now >= value;
    case AtMost: return now <= value;
  }
  return false;
}
