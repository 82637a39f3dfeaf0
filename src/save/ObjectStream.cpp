#include "save/ObjectStream.h"

#include <cstring>
#include <nlohmann/json.hpp>

#include "engine/type/DateTime.h"

using nlohmann::json;

namespace {

[[noreturn]] void broken(const std::string& why) { throw std::runtime_error("object stream: " + why); }

// What a member is, and which kind of plain value.
enum Kind { Primitive, String, AnyObject, SystemClass, Class, ObjectArray, StringArray, PrimitiveArray };

struct Member {
  std::string name;
  int kind = AnyObject, plain = 0;
};

class Reader {
 public:
  explicit Reader(std::string_view bytes) : bytes(bytes) {}

  json object() {
    if (take<std::uint8_t>() != 0) broken("no header");
    auto root = take<std::int32_t>();
    for (int i = 0; i < 3; ++i) take<std::int32_t>();
    while (next()) {
    }
    return resolved(json{{"$ref", root}}, 0);
  }

 private:
  template <class T>
  T take() {
    if (bytes.size() - place < sizeof(T)) broken("it ends too early");
    T value;
    std::memcpy(&value, bytes.data() + place, sizeof value);
    place += sizeof value;
    return value;
  }

  std::string text() {
    std::uint32_t length = 0;
    for (int shift = 0;; shift += 7) {
      auto byte = take<std::uint8_t>();
      length |= static_cast<std::uint32_t>(byte & 127) << shift;
      if (byte < 128) break;
      if (shift > 21) broken("a text too long");
    }
    if (bytes.size() - place < length) broken("it ends within a text");
    place += length;
    return std::string(bytes.substr(place - length, length));
  }

  json plain(int kind) {
    switch (kind) {
      case 1: return take<std::uint8_t>() != 0;
      case 2: return take<std::uint8_t>();
      case 3: {
        std::string letter(1, static_cast<char>(take<std::uint8_t>()));
        for (auto lead = static_cast<unsigned char>(letter[0]); lead >= 0xC0;
             lead = static_cast<unsigned char>(lead << 1))
          letter += static_cast<char>(take<std::uint8_t>());
        return letter;
      }
      case 5: return text();
      case 6: return take<double>();
      case 7: return take<std::int16_t>();
      case 8: return take<std::int32_t>();
      case 9:
      case 12: return take<std::int64_t>();
      case 10: return take<std::int8_t>();
      case 11: return take<float>();
      case 13: return DateTime::ofPacked(take<std::int64_t>()).iso();
      case 14: return take<std::uint16_t>();
      case 15: return take<std::uint32_t>();
      case 16: return take<std::uint64_t>();
      case 18: return text();
      default: broken("an unknown kind of value");
    }
  }

  int count() {
    auto number = take<std::int32_t>();
    if (number < 0 || static_cast<std::size_t>(number) > bytes.size() * 256) broken("a length that can't be");
    return number;
  }

  void names(std::vector<Member>& members) {
    text();  // the class
    members.resize(count());
    for (auto& member : members) {
      member.name = text();
      // A property's own field.
      if (member.name.starts_with('<')) member.name = member.name.substr(1, member.name.find('>') - 1);
    }
  }

  void details(Member& member) {
    if (member.kind == Primitive || member.kind == PrimitiveArray) member.plain = take<std::uint8_t>();
    if (member.kind == SystemClass || member.kind == Class) text();
    if (member.kind == Class) take<std::int32_t>();
  }

  void kinds(std::vector<Member>& members) {
    for (auto& member : members) member.kind = take<std::uint8_t>();
    for (auto& member : members) details(member);
  }

  // Its own copy of the list: in a damaged file a value may describe the class anew that it belongs to.
  json members(std::vector<Member> all) {
    json object = json::object();
    for (auto& member : all) object[member.name] = member.kind == Primitive ? plain(member.plain) : value();
    return object;
  }

  // A value that is a record of its own. Several nulls in a row are one record.
  json value() {
    if (nulls > 0) return --nulls, json();
    while (true) {
      auto found = record();
      if (found) return *found;
      if (over) broken("a value is missing");
    }
  }

  bool next() {
    record();
    return !over;
  }

  json keep(int id, json value) {
    objects[id] = std::move(value);
    return {{"$ref", id}};
  }

  // None for records that say something about others.
  std::optional<json> record() {
    if (++depth > 2000) broken("too deep");
    struct Up {
      int& depth;
      ~Up() { --depth; }
    } up{depth};
    int kind = take<std::uint8_t>();
    switch (kind) {
      case 1: {
        int id = take<std::int32_t>(), like = take<std::int32_t>();
        if (!classes.contains(like)) broken("an unknown class");
        return keep(id, members(classes[like]));
      }
      case 2:
      case 3:
      case 4:
      case 5: {
        int id = take<std::int32_t>();
        std::vector<Member> all;
        names(all);
        if (kind >= 4) kinds(all);
        if (kind == 3 || kind == 5) take<std::int32_t>();
        classes[id] = all;
        return keep(id, members(all));
      }
      case 6: {
        int id = take<std::int32_t>();
        return keep(id, text());
      }
      case 7: {
        int id = take<std::int32_t>(), shape = take<std::uint8_t>(), ranks = count(), size = 1;
        for (int i = 0; i < ranks; ++i) size *= count();
        if (shape > 2)
          for (int i = 0; i < ranks; ++i) take<std::int32_t>();
        Member item;
        item.kind = take<std::uint8_t>();
        details(item);
        return keep(id, items(size, item));
      }
      case 8: return plain(take<std::uint8_t>());
      case 9: return json{{"$ref", take<std::int32_t>()}};
      case 10: return json();
      case 11: over = true; return std::nullopt;
      case 12: take<std::int32_t>(), text(); return std::nullopt;
      case 13: nulls = take<std::uint8_t>() - 1; return json();
      case 14: nulls = count() - 1; return json();
      case 15: {
        int id = take<std::int32_t>(), size = count();
        return keep(id, items(size, {"", Primitive, take<std::uint8_t>()}));
      }
      case 16:
      case 17: {
        int id = take<std::int32_t>(), size = count();
        return keep(id, items(size, {}));
      }
      default: broken("an unknown record");
    }
  }

  json items(int size, const Member& item) {
    json all = json::array();
    for (int i = 0; i < size; ++i) all.push_back(item.kind == Primitive ? plain(item.plain) : value());
    return all;
  }

  json resolved(const json& value, int level) {
    // Or holds one thing twice, which holds another one twice, and so on.
    if (level > 100 || ++told > 1'000'000) broken("it holds itself");
    if (value.is_object() && value.contains("$ref")) {
      auto found = objects.find(value["$ref"]);
      return found == objects.end() ? json() : resolved(found->second, level + 1);
    }
    if (value.is_array()) {
      json all = json::array();
      for (auto& one : value) all.push_back(resolved(one, level + 1));
      return all;
    }
    if (!value.is_object()) return value;
    if (value.contains("value__")) return value["value__"];  // an enumeration
    if (value.contains("_items") && value.contains("_size")) {
      json all = resolved(value["_items"], level + 1), list = json::array();
      for (int i = 0; i < value["_size"].get<int>() && i < static_cast<int>(all.size()); ++i) list.push_back(all[i]);
      return list;
    }
    if (value.contains("KeyValuePairs")) {
      json map = json::object();
      json pairs = resolved(value["KeyValuePairs"], level + 1);
      for (auto& pair : pairs.is_array() ? pairs : json::array()) {
        json key = pair.value("key", json());
        map[key.is_string() ? key.get<std::string>() : key.dump()] = pair.value("value", json());
      }
      return map;
    }
    json object = json::object();
    for (auto& [name, one] : value.items()) object[name] = resolved(one, level + 1);
    return object;
  }

  std::string_view bytes;
  std::size_t place = 0;
  std::map<int, std::vector<Member>> classes;
  std::map<int, json> objects;
  int nulls = 0, depth = 0, told = 0;
  bool over = false;
};

}  // namespace

bool ObjectStream::isOne(std::string_view bytes) {
  return bytes.size() > 17 && bytes[0] == 0 && bytes.substr(9, 4) == std::string_view("\1\0\0\0", 4);
}

json ObjectStream::read(std::string_view bytes) { return Reader(bytes).object(); }
