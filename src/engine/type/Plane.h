// Points and colours in files: [x, y], "#RRGGBB" or "#RRGGBBAA", or their fields by name.
#pragma once

#include "engine/Geometry.h"
#include "engine/type/Record.h"

namespace types {

struct Vec2Type final : RecordType {
  Vec2Type();
};
struct Vec3Type final : RecordType {
  Vec3Type();
};
struct BoxType final : RecordType {
  BoxType();
};
struct ColorType final : RecordType {
  ColorType();
  bool readText(void* record, const std::string& text) const override;
};

}  // namespace types

// clang-format off
template <> struct TypeOf<Vec2> { using Is = types::Vec2Type; };
template <> struct TypeOf<Vec3> { using Is = types::Vec3Type; };
template <> struct TypeOf<Box> { using Is = types::BoxType; };
template <> struct TypeOf<Color> { using Is = types::ColorType; };
// clang-format on
