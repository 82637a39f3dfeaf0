#include "engine/type/Plane.h"

namespace types {

#define PART(T, name) field(#name, offsetof(T, name), &typeOf<decltype(T::name)>)

Vec2Type::Vec2Type() : RecordType("Vec2", nullptr, makerOf<Vec2>(), {PART(Vec2, x), PART(Vec2, y)}) {}
Vec3Type::Vec3Type() : RecordType("Vec3", nullptr, makerOf<Vec3>(), {PART(Vec3, x), PART(Vec3, y), PART(Vec3, z)}) {}
BoxType::BoxType() : RecordType("Box", nullptr, makerOf<Box>(), {PART(Box, min), PART(Box, max)}) {}
ColorType::ColorType()
    : RecordType("Color", nullptr, makerOf<Color>(), {PART(Color, r), PART(Color, g), PART(Color, b), PART(Color, a)}) {
}

#undef PART

bool ColorType::readText(void* record, const std::string& text) const {
  bool hex = text.size() > 1 && text[0] == '#' && text.find_first_not_of("0123456789abcdefABCDEF", 1) == text.npos;
  if (hex && (text.size() == 7 || text.size() == 9)) return *static_cast<Color*>(record) = colorOf(text), true;
  return false;
}

}  // namespace types
