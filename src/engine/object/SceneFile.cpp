#include "engine/object/SceneFile.h"

#include <nlohmann/json.hpp>

#include "engine/file/Assets.h"
#include "engine/input/Touchable.h"
#include "engine/object/Call.h"
#include "engine/object/World.h"
#include "engine/type/Json.h"

using Json = nlohmann::ordered_json;

namespace {

// What the ids of one file name; the ids of a used template stand one level deeper.
struct Scope {
  std::map<std::string, Object*, std::less<>> ids;
  std::map<std::string, Scope, std::less<>> inner;

  Object* find(std::string_view id) const {
    auto dot = id.find('.');
    if (dot == id.npos) {
      auto found = ids.find(id);
      return found == ids.end() ? nullptr : found->second;
    }
    auto below = inner.find(id.substr(0, dot));
    return below == inner.end() ? nullptr : below->second.find(id.substr(dot + 1));
  }
};

struct Anchor {
  const char* name;
  Object::Anchors anchors;
  Vec2 pivot;
};

// Where a box hangs by name: one word for each edge, `stretch` fills the direction that no word names.
const Anchor anchorNames[] = {
    {"centre", {{.5f, .5f}, {.5f, .5f}}, {.5f, .5f}},
    {"left", {{0, .5f}, {0, .5f}}, {0, .5f}},
    {"right", {{1, .5f}, {1, .5f}}, {1, .5f}},
    {"top", {{.5f, 1}, {.5f, 1}}, {.5f, 1}},
    {"bottom", {{.5f, 0}, {.5f, 0}}, {.5f, 0}},
    {"top-left", {{0, 1}, {0, 1}}, {0, 1}},
    {"top-right", {{1, 1}, {1, 1}}, {1, 1}},
    {"bottom-left", {{0, 0}, {0, 0}}, {0, 0}},
    {"bottom-right", {{1, 0}, {1, 0}}, {1, 0}},
    {"stretch", {{0, 0}, {1, 1}}, {.5f, .5f}},
    {"stretch-top", {{0, 1}, {1, 1}}, {.5f, 1}},
    {"stretch-bottom", {{0, 0}, {1, 0}}, {.5f, 0}},
    {"stretch-left", {{0, 0}, {0, 1}}, {0, .5f}},
    {"stretch-right", {{1, 0}, {1, 1}}, {1, .5f}},
    {"stretch-middle", {{0, .5f}, {1, .5f}}, {.5f, .5f}},
    {"stretch-centre", {{.5f, 0}, {.5f, 1}}, {.5f, .5f}},
};

// Parsed once; a button stands in many windows.
const Json& parsed(const std::string& file) {
  static std::map<std::string, Json> all;
  const std::string path = assetFolder() + '/' + file;
  auto known = all.find(path);
  if (known != all.end()) return known->second;
  try {
    return all[path] = Json::parse(readAsset(file));
  } catch (const Json::exception& error) {
    all.erase(path);
    throw JsonError(file + ": " + error.what());
  }
}

class Builder {
 public:
  explicit Builder(const std::string& file) : json(parsed(file)), file(file) {
    reader.place = file + ": ";
    reader.refer = [&](const ReferenceType& type, void* value, const std::string& id) {
      return refer(type, value, id);
    };
  }

  Scope scope;

  Object& buildOne(Object& parent) {
    Object& root = make(json, parent, true);
    fillAll();
    return root;
  }

  void buildScene(Object& parent) {
    if (!json.is_object() || !json.contains("children")) reader.fail("a scene with children");
    for (auto& child : json["children"]) make(child, parent);
    fillAll();
  }

 private:
  // An object of the file, what the file says of it, and the parts of the template it uses.
  struct Made {
    Object* object;
    const Json* json;
    const Scope* parts;
  };

  template <class T>
  T read(const Json& json, T value = T()) {
    reader.read(typeOf<T>(), &value, json);
    return value;
  }

  // Everything has to stand before a reference can find it: first the objects and their components, then the fields.
  // A template that begins as another one has the parts of that one as its own.
  Object& make(const Json& json, Object& parent, bool isRoot = false) {
    if (!json.is_object()) reader.fail("an object in braces");
    std::string before = reader.place, id = json.value("id", "");
    std::string name = json.value("name", id.empty() ? json.value("use", "") : id);
    reader.place += (before.ends_with(' ') ? "" : "/") + (name.empty() ? "?" : name);

    Object* object;
    const Scope* parts = nullptr;
    if (json.contains("use")) {
      std::string used = "templates/" + json["use"].get<std::string>() + ".json";
      try {
        parsed(used);
      } catch (const JsonError&) {
        throw;
      } catch (const std::exception&) {
        reader.fail("a template that exists, not " + used);
      }
      Builder inner(used);
      object = &inner.buildOne(parent);
      if (isRoot)
        scope = std::move(inner.scope), parts = &scope;
      else
        parts = &scope.inner.emplace(id.empty() ? "#" + std::to_string(made.size()) : id, std::move(inner.scope))
                     .first->second;
    } else
      object = &parent.addChild();
    if (!name.empty()) object->name = name;
    if (!id.empty() && !scope.ids.emplace(id, object).second)
      reader.fail("an id that is not used twice, not \"" + id + "\"");

    for (auto& [key, fields] : json.items()) {
      if (isComponent(key))
        addComponent(*object, key, fields.is_array() ? fields.size() : 1);
      else if (auto [part, name] = componentOfPart(parts, key); part)
        addComponent(*part, name, 1);
    }
    made.push_back({object, &json, parts});
    if (json.contains("children"))
      for (auto& child : json["children"]) make(child, *object);
    reader.place = before;
    return *object;
  }

  static bool isComponent(const std::string& key) {
    return key[0] >= 'A' && key[0] <= 'Z' && key.find('.') == key.npos;
  }

  // "title.label.Translated": a component of a part of the template that is used here.
  static std::pair<Object*, std::string> componentOfPart(const Scope* parts, const std::string& key) {
    auto dot = key.rfind('.');
    if (!parts || dot == key.npos || !isComponent(key.substr(dot + 1))) return {};
    return {parts->find(key.substr(0, dot)), key.substr(dot + 1)};
  }

  void addComponent(Object& object, const std::string& name, std::size_t count) {
    auto* type = RecordType::named(name);
    if (!type || !type->isA(Component::described())) reader.fail("a component, not \"" + name + "\"");
    while (ofType(object, *type).size() < count) object.add(*type);
  }

  static std::vector<Component*> ofType(Object& object, const RecordType& type) {
    std::vector<Component*> all;
    for (auto& part : object.components())
      if (&part->type() == &type) all.push_back(part.get());
    return all;
  }

  void fillAll() {
    for (auto& one : made) fill(one);
    for (auto& one : made)
      for (auto& part : one.object->components()) {
        reader.place = file + ": " + placeIn(*one.object) + ": " + part->type().name();
        checkCalls(part->type(), part.get());
      }
  }

  // An id names an object; of its components a call means the one that knows the action. An operation that doesn't
  // exist is a mistake of the file, not of the moment when the player taps.
  void checkCalls(const Type& type, void* value) {
    if (&type == &Call::described()) {
      auto& call = *static_cast<Call*>(value);
      if (call.target)
        for (auto& part : call.target->object().components())
          if (!hasAction(*call.target, call.action) && hasAction(*part, call.action)) call.target = part.get();
      if (call.target && !hasAction(*call.target, call.action))
        reader.fail("an action of " + call.target->type().name() + ", not \"" + call.action + "\"");
    } else if (type.kind == Type::Kind::Record) {
      for (auto& field : static_cast<const RecordType&>(type).fields())
        if (field.type().kind == Type::Kind::Record || field.type().kind == Type::Kind::List)
          checkCalls(field.type(), field.of(value));
    } else if (type.kind == Type::Kind::List) {
      auto& list = static_cast<const ListType&>(type);
      if (list.element().kind != Type::Kind::Record || list.isNone(value)) return;
      for (int i = 0; i < list.size(value); ++i) checkCalls(list.element(), list.item(value, i));
    }
  }

  void fill(const Made& one) {
    auto& [object, json, parts] = one;
    std::string before = reader.place;
    reader.place += placeIn(*object) + ": ";
    std::size_t length = reader.place.size();
    if (json->contains("anchor")) anchor(*object, (*json)["anchor"]);
    for (auto& [key, value] : json->items()) {
      reader.place.resize(length);
      reader.place += key;
      if (isComponent(key)) {
        auto components = ofType(*object, *RecordType::named(key));
        if (!value.is_array())
          reader.read(components[0]->type(), components[0], value);
        else
          for (std::size_t i = 0; i < value.size(); ++i) reader.read(components[i]->type(), components[i], value[i]);
      } else if (key.find('.') != key.npos)
        change(parts, key, value);
      else
        property(*object, key, value);
    }
    reader.place = before;
  }

  // The names from the file's own root down.
  std::string placeIn(const Object& object) const {
    std::string path = object.name.empty() ? "?" : object.name;
    for (auto* one = &object;
         one != made.front().object && one->parent() && one->parent() != made.front().object->parent();
         one = one->parent())
      path = (one->parent()->name.empty() ? "?" : one->parent()->name) + "/" + path;
    return path;
  }

  void anchor(Object& object, const Json& json) {
    if (json.is_array()) {
      auto edges = read<std::array<float, 4>>(json);
      return object.anchors({{edges[0], edges[1]}, {edges[2], edges[3]}});
    }
    for (auto& one : anchorNames)
      if (json == one.name) {
        object.anchors(one.anchors);
        return object.pivot(one.pivot);
      }
    reader.place += "anchor";
    reader.fail("a name such as top-left or stretch, or four shares");
  }

  void property(Object& object, const std::string& key, const Json& json) {
    if (key == "active")
      object.active(read<bool>(json));
    else if (key == "at")
      object.at(read<Vec3>(json));
    else if (key == "size")
      object.size(read<Vec2>(json));
    else if (key == "extra")
      object.extra(read<Vec2>(json));
    else if (key == "pivot")
      object.pivot(read<Vec2>(json));
    else if (key == "turn")
      object.turn(read<float>(json));
    else if (key == "scale")
      object.scale(json.is_number() ? Vec2{read<float>(json), read<float>(json)} : read<Vec2>(json));
    else if (key == "margins") {
      auto edges = read<std::array<float, 4>>(json);
      object.extra({-edges[0] - edges[2], -edges[1] - edges[3]});
      Vec2 pivot = object.pivot();
      object.at({lerp(edges[0], -edges[2], pivot.x), lerp(edges[1], -edges[3], pivot.y)});
    } else if (key != "name" && key != "id" && key != "children" && key != "use" && key != "anchor")
      reader.fail("a property of an object, a component or part.field");
  }

  // "label.text": a field of a part of the template that this object uses; or a whole component of it.
  void change(const Scope* parts, const std::string& key, const Json& json) {
    if (auto [owner, name] = componentOfPart(parts, key); owner) {
      auto* component = ofType(*owner, *RecordType::named(name))[0];
      return reader.read(component->type(), component, json);
    }
    auto dot = key.rfind('.');
    std::string field = key.substr(dot + 1);
    Object* part = parts ? parts->find(key.substr(0, dot)) : nullptr;
    if (!part) reader.fail("a part of the template that is used here");
    for (auto& component : part->components())
      if (auto* found = component->type().find(field))
        return reader.read(found->type(), found->of(static_cast<void*>(component.get())), json);
    if (field == "anchor")
      anchor(*part, json);
    else
      property(*part, field, json);
  }

  bool refer(const ReferenceType& type, void* value, const std::string& id) {
    Object* object = scope.find(id);
    if (!object) return false;
    if (type.point(value, object)) return true;
    for (auto& part : object->components())
      if (type.point(value, part.get())) return true;
    return false;
  }

  const Json& json;
  const std::string file;
  JsonReader reader;
  std::vector<Made> made;
};

}  // namespace

void buildScene(const std::string& name, Object& parent) { Builder("scenes/" + name + ".json").buildScene(parent); }
Object& buildTemplate(const std::string& name, Object& parent) {
  return Builder("templates/" + name + ".json").buildOne(parent);
}

// The tree first, so that references can find their copies; then the fields.
class Copier {
 public:
  bool looksOnly = false;

  Object& copyTree(const Object& from, Object& parent) {
    auto* to = new Object(from.name);
    to->above = &parent;
    to->lasting = parent.lasting;
    parent.below.push_back(to);
    to->on = from.on;
    to->offset = from.offset;
    to->growth = from.growth;
    to->centre = from.centre;
    to->stretch = from.stretch;
    to->hooks = from.hooks;
    to->degrees = from.degrees;
    copies.emplace(&from, to);
    if (looksOnly) to->posture = from.posture;
    for (auto& part : from.parts)
      if (!part->forgotten() && (!looksOnly || isLook(*part))) {
        Component& twin = to->add(part->type());
        copies.emplace(part.get(), &twin);
        parts.emplace_back(part.get(), &twin);
      }
    for (Object* child : from.below) copyTree(*child, *to);
    return *to;
  }

  Object& finish(Object& made, Object& parent) {
    copyFields();
    if (parent.awake) made.wake();
    parent.touched();
    return made;
  }

 private:
  static bool isLook(const Component& part) {
    return dynamic_cast<const Drawable*>(&part) && !dynamic_cast<const Touchable*>(&part);
  }

  void copyFields() {
    auto repoint = [&](Referable* to) {
      auto copied = copies.find(to);
      return copied == copies.end() ? to : copied->second;
    };
    for (auto& [from, to] : parts) {
      copyDeep(from->type(), to, from, repoint);
      if (looksOnly) static_cast<Drawable*>(to)->played = static_cast<Drawable*>(from)->played;
    }
  }

  std::unordered_map<const Referable*, Referable*> copies;
  std::vector<std::pair<Component*, Component*>> parts;
};

Object& copy(const Object& source, Object& parent) {
  Copier copier;
  return copier.finish(copier.copyTree(source, parent), parent);
}

Object& copyLooks(const Object& source, Object& parent) {
  Copier copier;
  copier.looksOnly = true;
  return copier.finish(copier.copyTree(source, parent), parent);
}
