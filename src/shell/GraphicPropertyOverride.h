// Another value for one field of the graphic on the parent object, as long as this is shown and enabled: its colour,
// the width of an outline. A GraphicMaterialOverride there puts it in place. Animations may change it like any field.
#pragma once

#include "engine/draw/Picture.h"
#include "engine/object/Component.h"
#include "engine/type/Value.h"

class GraphicPropertyOverride : public Component {
 public:
  DESCRIBED(GraphicPropertyOverride, Component)

  std::string propertyName;

  // Takes the value that the graphic has by itself.
  void ResetPropertyToDefault();

  virtual const Type& valueType() const = 0;
  virtual void* value() = 0;
  // For GraphicMaterialOverride: puts the value into a field of that type. Gives what takes it out again; who has
  // changed the field meanwhile keeps his change.
  virtual Action layOver(void* field) const = 0;

 protected:
  virtual void clear() = 0;  // to 0, no picture, no colour
};

template <class T>
class GraphicPropertyOverrideOf : public GraphicPropertyOverride {
 public:
  T propertyValue{};

  const Type& valueType() const override { return typeOf<T>(); }
  void* value() override { return &propertyValue; }
  Action layOver(void* field) const override {
    T& at = *static_cast<T*>(field);
    return [&at, own = std::exchange(at, propertyValue), put = propertyValue] {
      if (at == put) at = own;
    };
  }

 protected:
  void clear() override {
    if constexpr (std::is_same_v<T, Color>)
      propertyValue = {0, 0, 0, 0};
    else
      propertyValue = {};
  }
};

struct GraphicPropertyOverrideColor final : GraphicPropertyOverrideOf<Color> {
  DESCRIBED(GraphicPropertyOverrideColor, GraphicPropertyOverride)
};
struct GraphicPropertyOverrideFloat final : GraphicPropertyOverrideOf<float> {
  DESCRIBED(GraphicPropertyOverrideFloat, GraphicPropertyOverride)
};
struct GraphicPropertyOverrideRange final : GraphicPropertyOverrideOf<float> {
  DESCRIBED(GraphicPropertyOverrideRange, GraphicPropertyOverride)
};
struct GraphicPropertyOverrideInt final : GraphicPropertyOverrideOf<int> {
  DESCRIBED(GraphicPropertyOverrideInt, GraphicPropertyOverride)
};
struct GraphicPropertyOverrideTexture final : GraphicPropertyOverrideOf<Picture> {
  DESCRIBED(GraphicPropertyOverrideTexture, GraphicPropertyOverride)
};
struct GraphicPropertyOverrideVector final : GraphicPropertyOverrideOf<Vec2> {
  DESCRIBED(GraphicPropertyOverrideVector, GraphicPropertyOverride)
};
