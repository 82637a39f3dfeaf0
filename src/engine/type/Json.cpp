#include "engine/type/Json.h"

#include <charconv>
#include <nlohmann/json.hpp>

#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/type/Letters.h"

using Json = nlohmann::ordered_json;

namespace {

template <class T>
const T& as(const Type& type) {
  return static_cast<const T&>(type);
}

// The local form holds plain fields only: no maps, no moments, no lists of lists, nothing of the scene.
bool isPlain(const Type& type, bool inList = false) {
  switch (type.kind) {
    case Type::Kind::Map:
    case Type::Kind::Optional:
    case Type::Kind::Reference:
    case Type::Kind::Named: return false;
    case Type::Kind::List: return !inList && isPlain(as<ListType>(type).element(), true);
    default: return true;
  }
}

bool isAsset(const Type& type) {
  if (type.kind == Type::Kind::List) return isAsset(as<ListType>(type).element());
  return type.kind == Type::Kind::Reference || (type.kind == Type::Kind::Named && as<NamedType>(type).isAsset());
}

bool isWritten(const Field& field, Form form) {
  return field.in(form) && !isAsset(field.type()) && (form == Form::General || isPlain(field.type()));
}

class Writer {
 public:
  Writer(Form form, bool indented) : form(form), indented(indented) {}

  std::string text;

  void write(const Type& type, const void* value) {
    switch (type.kind) {
      case Type::Kind::Bool: text += *static_cast<const bool*>(value) ? "true" : "false"; break;
      case Type::Kind::Whole: number(as<WholeType>(type).read(value)); break;
      case Type::Kind::Real: real(as<RealType>(type), value); break;
      case Type::Kind::Text: quoted(*static_cast<const std::string*>(value)); break;
      case Type::Kind::Named: quoted(as<NamedType>(type).text(value)); break;
      case Type::Kind::Record: record(as<RecordType>(type), value); break;
      case Type::Kind::Pointer: pointer(as<PointerType>(type), value); break;
      case Type::Kind::List: list(as<ListType>(type), value); break;
      case Type::Kind::Map: map(as<MapType>(type), value); break;
      case Type::Kind::Optional:
        if (void* inner = as<OptionalType>(type).get(value))
          write(as<OptionalType>(type).value(), inner);
        else
          text += "null";
        break;
      case Type::Kind::Reference: text += "null"; break;
    }
  }

 private:
  void number(std::int64_t value) {
    char digits[24];
    text.append(digits, std::to_chars(digits, digits + sizeof digits, value).ptr);
  }

  void real(const RealType& type, const void* value) {
    double number = type.read(value);
    if (!std::isfinite(number))
      text += form == Form::Local ? "0" : "null";
    else if (type.isDouble())
      text += textOf(number);
    else
      text += textOf(static_cast<float>(number));
  }

  void quoted(const std::string& plain) {
    text += '"';
    std::size_t done = 0;
    for (std::size_t i = 0; i < plain.size(); ++i) {
      unsigned char c = plain[i];
      if (c >= 0x20 && c < 0x80 && c != '"' && c != '\\') continue;
      text.append(plain, done, i - done);
      if (c >= 0x80) {  // One broken byte would make the whole text unreadable.
        std::string_view rest = std::string_view(plain).substr(i);
        addLetter(text, nextLetter(rest));
        i = plain.size() - rest.size() - 1;
      }
      done = i + 1;
      if (c >= 0x80) continue;
      if (c == '\n')
        text += "\\n";
      else if (c >= 0x20)
        text += {'\\', static_cast<char>(c)};
      else {
        static const char hex[] = "0123456789abcdef";
        text += {'\\', 'u', '0', '0', hex[c >> 4], hex[c & 15]};
      }
    }
    text.append(plain, done);
    text += '"';
  }

  void line() {
    if (!indented) return;
    text += '\n';
    text.append(4 * depth, ' ');
  }

  template <class Items>
  void group(char open, char close, Items items) {
    text += open;
    ++depth;
    std::size_t start = text.size();
    items([&] {
      if (text.size() > start) text += ',';
      line();
    });
    --depth;
    if (text.size() > start) line();
    text += close;
  }

  void key(const std::string& name) {
    quoted(name);
    text += indented ? ": " : ":";
  }

  void record(const RecordType& type, const void* value) {
    group('{', '}', [&](auto next) {
      // They come first: where a name stands twice, the last one counts.
      if (auto* unknown = type.unknownIn(value); unknown && !unknown->empty()) next(), text += *unknown;
      for (auto& field : type.fields()) {
        if (!isWritten(field, form) || staysOut(field, value)) continue;
        next();
        ((text += '"') += field.keyIn(form)) += indented ? "\": " : "\":";  // Plain letters, and there are many.
        write(field.type(), field.of(value));
      }
    });
  }

  bool staysOut(const Field& field, const void* record) const {
    return form == Form::Local && field.mayBeEmpty && field.type().kind == Type::Kind::Pointer &&
           !as<PointerType>(field.type()).get(field.of(record));
  }

  void pointer(const PointerType& type, const void* value) {
    void* held = type.get(value);
    if (held)
      write(form == Form::General ? type.actual(value) : type.target(), held);
    else if (form == Form::General || type.target().kind != Type::Kind::Record)
      text += "null";
    else
      absent(as<RecordType>(type.target()));
  }

  // In the local form an absent record is written as one of its defaults, unless its field is marked as optional. A
  // kind that holds its own kind would never end, so inside itself it stays out.
  void absent(const RecordType& type) {
    bool inside = std::find(absents.begin(), absents.end(), &type) != absents.end();
    void* blank = inside ? nullptr : type.make();
    if (!blank) return void(text += "null");
    absents.push_back(&type);
    write(type, blank);
    absents.pop_back();
    type.remove(blank);
  }

  void list(const ListType& type, const void* value) {
    if (type.isNone(value)) return void(text += form == Form::General ? "null" : "[]");
    group('[', ']', [&](auto next) {
      for (int i = 0, size = type.size(value); i < size; ++i) {
        next();
        write(type.element(), type.item(value, i));
      }
    });
  }

  void map(const MapType& type, const void* value) {
    group('{', '}', [&](auto next) {
      type.each(value, [&](const std::string& name, const void* item) {
        next();
        key(name);
        write(type.value(), item);
      });
    });
  }

  const Form form;
  const bool indented;
  int depth = 0;
  std::vector<const RecordType*> absents;
};

// What an author can choose from, unless it is too much to read in a line.
template <class Named>
std::string choice(const std::vector<Named>& all) {
  if (all.size() > 25) return "";
  std::string names;
  for (auto& one : all) names += (names.empty() ? ": " : ", ") + std::string(one.name);
  return names;
}

Json parsed(std::string_view text, const std::string& place) {
  try {
    return Json::parse(text);
  } catch (const std::exception& error) {
    std::string_view what = error.what();
    if (auto at = what.find("] "); at != what.npos) what.remove_prefix(at + 2);
    throw JsonError((place.empty() ? "" : place + ": ") + std::string(what));
  }
}

// The number that the whole text is; none when it is anything else.
template <class Number>
std::optional<Number> numberIn(const std::string& text) {
  Number number = 0;
  const char* end = text.data() + text.size();
  if (text.empty() || std::from_chars(text.data(), end, number).ptr != end) return {};
  return number;
}

// Enumerations may stand there by name. From saves and servers, numbers also come as texts, or as yes and no.
std::optional<std::int64_t> wholeIn(const Json& json, const EnumNames* names, bool kindly) {
  if (json.is_number_integer()) return json.get<std::int64_t>();
  if (json.is_number()) return toLong(roundEven(json.get<double>()));
  if (kindly && json.is_boolean()) return json.get<bool>();
  if (!json.is_string()) return {};
  auto& text = json.get_ref<const std::string&>();
  auto named = names ? names->valueOf(text) : std::nullopt;
  if (named || !kindly) return named;
  return numberIn<std::int64_t>(text);
}

}  // namespace

std::string toJson(const Type& type, const void* value, Form form, bool indented) {
  Writer writer(form, indented);
  writer.write(type, value);
  return std::move(writer.text);
}

void fromJson(const Type& type, void* value, std::string_view text, Form form) {
  JsonReader reader;
  reader.form = form;
  reader.read(type, value, parsed(text, ""));
}

void readData(const Type& type, void* value, std::string_view text, const std::string& file) {
  JsonReader reader;
  reader.place = file + ": ";
  reader.read(type, value, parsed(text, file));
}

void JsonReader::into(const std::string& name) {
  if (!place.empty() && place.back() != ' ') place += '.';
  place += name;
}

void JsonReader::fail(const std::string& expected) const { throw JsonError(place + ": expected " + expected); }

// Saves keep what they had where a value makes no sense; servers and data files are told.
void JsonReader::mismatch(const std::string& expected) const {
  if (form != Form::Local) fail(expected);
  logWarning(place + ": expected " + expected);
}

void JsonReader::read(const Type& type, void* value, const Json& json) {
  switch (type.kind) {
    case Type::Kind::Bool: return readBool(*static_cast<bool*>(value), json);
    case Type::Kind::Whole: return readWhole(as<WholeType>(type), value, json);
    case Type::Kind::Real: return readReal(as<RealType>(type), value, json);
    case Type::Kind::Text: return readText(*static_cast<std::string*>(value), json);
    case Type::Kind::Named: return readNamed(as<NamedType>(type), value, json);
    case Type::Kind::Record: return readRecord(as<RecordType>(type), value, json);
    case Type::Kind::Pointer: return readPointer(as<PointerType>(type), value, json);
    case Type::Kind::List: return readList(as<ListType>(type), value, json);
    case Type::Kind::Map: return readMap(as<MapType>(type), value, json);
    case Type::Kind::Optional: return readOptional(as<OptionalType>(type), value, json);
    case Type::Kind::Reference: return readReference(as<ReferenceType>(type), value, json);
  }
}

void JsonReader::readBool(bool& value, const Json& json) const {
  if (json.is_boolean())
    value = json.get<bool>();
  else if (form && json.is_number())
    value = json.get<double>() != 0;
  else if (!json.is_null())
    mismatch("true or false");
}

void JsonReader::readWhole(const WholeType& type, void* value, const Json& json) const {
  if (form && json.is_null()) return;
  auto* names = type.names();
  auto number = wholeIn(json, names, form.has_value());
  if (!number) return mismatch(names ? "a value of " + names->name() + choice(names->values()) : "a whole number");
  std::int64_t before = type.read(value);
  if (type.write(value, *number)) return;
  type.write(value, before);
  mismatch("a number that fits " + type.name());
}

void JsonReader::readReal(const RealType& type, void* value, const Json& json) const {
  if (form && json.is_null()) return;
  std::optional<double> number;
  if (json.is_number())
    number = json.get<double>();
  else if (form && json.is_string())
    number = numberIn<double>(json.get_ref<const std::string&>());
  if (!number) return mismatch("a number");
  type.write(value, *number);
}

void JsonReader::readText(std::string& value, const Json& json) const {
  if (json.is_string())
    value = json.get<std::string>();
  else if (json.is_null())
    value.clear();
  else if (form && json.is_primitive())
    value = json.dump();
  else
    mismatch("a text");
}

void JsonReader::readNamed(const NamedType& type, void* value, const Json& json) const {
  if (json.is_null()) return;
  if (type.keepsObjects()) {
    if (!json.is_object() || !type.read(value, json.dump())) mismatch("fields and their values");
    return;
  }
  if (!json.is_string()) return mismatch("a text");
  auto& name = json.get_ref<const std::string&>();
  if (!type.read(value, name)) mismatch(type.name() + " by name, not \"" + name + "\"");
}

// What is held already is read over, and stays of its own kind.
void JsonReader::readPointer(const PointerType& type, void* value, const Json& json) {
  if (json.is_null()) return type.makeNone(value);
  if (void* held = type.get(value))
    read(type.actual(value), held, json);
  else
    read(type.target(), type.renew(value, type.target()), json);
}

void JsonReader::readList(const ListType& type, void* value, const Json& json) {
  if (json.is_null()) return type.makeNone(value);
  if (!json.is_array()) return mismatch("a list");
  int given = static_cast<int>(json.size());
  if (!type.renew(value, given) && type.size(value) > given && !form)
    fail("a list of " + std::to_string(type.size(value)));
  std::size_t length = place.size();
  for (int i = 0, size = std::min(type.size(value), given); i < size; ++i) {
    place += "[" + std::to_string(i) + "]";
    if (!form && json[i].is_object() && json[i].contains("name") && json[i]["name"].is_string())
      place += " (" + json[i]["name"].get_ref<const std::string&>() + ")";
    read(type.element(), type.item(value, i), json[i]);
    place.resize(length);
  }
}

void JsonReader::readMap(const MapType& type, void* value, const Json& json) {
  if (json.is_null()) return type.clear(value);
  if (!json.is_object()) return mismatch("an object");
  type.clear(value);
  std::size_t length = place.size();
  for (auto& [key, item] : json.items()) {
    into(key);
    if (void* at = type.insert(value, key))
      read(type.value(), at, item);
    else
      mismatch("a number or a known name");
    place.resize(length);
  }
}

void JsonReader::readOptional(const OptionalType& type, void* value, const Json& json) {
  if (json.is_null()) return type.makeNone(value);
  read(type.value(), type.renew(value), json);
}

void JsonReader::readReference(const ReferenceType& type, void* value, const Json& json) const {
  if (form || json.is_null()) return;
  if (!json.is_string()) fail("the id of an object");
  auto& id = json.get_ref<const std::string&>();
  if (!refer || !refer(type, value, id)) fail("the id of a " + type.name() + ", not \"" + id + "\"");
}

void JsonReader::readRecord(const RecordType& type, void* record, const Json& json) {
  std::size_t length = place.size();
  if (!form && json.is_array()) {  // Short form of data files: the fields in their order, [2, 3] for a point.
    if (json.size() > type.fields().size()) fail("at most " + std::to_string(type.fields().size()) + " values");
    for (std::size_t i = 0; i < json.size(); ++i) {
      auto& field = type.fields()[i];
      into(field.name);
      read(field.type(), field.of(record), json[i]);
      place.resize(length);
    }
    return;
  }
  if (json.is_null() && form) return;
  if (json.is_string() && type.readText(record, json.get<std::string>())) return;
  if (!json.is_object()) return mismatch("a " + type.name());
  auto& fields = type.fields();
  auto* unknown = form ? const_cast<std::string*>(type.unknownIn(record)) : nullptr;
  if (unknown) unknown->clear();
  for (auto& [key, item] : json.items()) {
    auto field = std::find_if(fields.begin(), fields.end(), [&](const Field& one) {
      return form ? one.in(*form) && one.keyIn(*form) == key : one.name == key;
    });
    into(key);
    if (field != fields.end())
      read(field->type(), field->of(record), item);
    else if (!form)
      fail("a field of " + type.name() + choice(type.fields()));
    else if (unknown && std::none_of(fields.begin(), fields.end(), [&](auto& one) { return one.isCalled(key); }))
      *unknown += (unknown->empty() ? "" : ",") + Json(key).dump() + ":" + item.dump();
    place.resize(length);
  }
}

void copyDeep(const Type& type, void* to, const void* from, const Repoint& repoint) {
  switch (type.kind) {
    case Type::Kind::Record:
      for (auto& field : as<RecordType>(type).fields()) copyDeep(field.type(), field.of(to), field.of(from), repoint);
      break;
    case Type::Kind::Pointer: {
      auto& pointer = as<PointerType>(type);
      if (void* held = pointer.get(from)) {
        auto& actual = pointer.actual(from);
        copyDeep(actual, pointer.renew(to, actual), held, repoint);
      } else
        pointer.makeNone(to);
      break;
    }
    case Type::Kind::List: {
      auto& list = as<ListType>(type);
      if (list.isNone(from)) return list.makeNone(to);
      int size = list.size(from);
      list.renew(to, size);
      for (int i = 0; i < size; ++i) copyDeep(list.element(), list.item(to, i), list.item(from, i), repoint);
      break;
    }
    case Type::Kind::Map: {
      auto& map = as<MapType>(type);
      map.clear(to);
      map.each(from, [&](const std::string& key, const void* item) {
        copyDeep(map.value(), map.insert(to, key), item, repoint);
      });
      break;
    }
    case Type::Kind::Optional: {
      auto& optional = as<OptionalType>(type);
      if (void* held = optional.get(from))
        copyDeep(optional.value(), optional.renew(to), held, repoint);
      else
        optional.makeNone(to);
      break;
    }
    case Type::Kind::Reference: {
      auto& reference = as<ReferenceType>(type);
      Referable* target = reference.get(from);
      reference.point(to, target && repoint ? repoint(target) : target);
      break;
    }
    default: type.assign(to, from);
  }
}
