// Points, colours and the plane's transforms. y grows upwards everywhere; only the painter turns it round.
#pragma once

#include "engine/Standard.h"

struct Vec2 {
  float x = 0, y = 0;

  friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vec2 operator*(Vec2 a, float k) { return {a.x * k, a.y * k}; }
  friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
  Vec2& operator+=(Vec2 b) { return *this = *this + b; }
  Vec2& operator-=(Vec2 b) { return *this = *this - b; }
  bool operator==(const Vec2&) const = default;
  float length() const { return std::sqrt(x * x + y * y); }
};

struct Vec3 {
  float x = 0, y = 0, z = 0;

  Vec3() = default;
  Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
  operator Vec2() const { return {x, y}; }
  friend Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend Vec3 operator*(Vec3 a, float k) { return {a.x * k, a.y * k, a.z * k}; }
  Vec3& operator+=(Vec3 b) { return *this = *this + b; }
  Vec3& operator-=(Vec3 b) { return *this = *this - b; }
  bool operator==(const Vec3&) const = default;
  float length() const { return std::sqrt(x * x + y * y + z * z); }
};

// A box in the plane, from its lower left corner to its upper right one.
struct Box {
  Vec2 min, max;

  float width() const { return max.x - min.x; }
  float height() const { return max.y - min.y; }
  Vec2 size() const { return max - min; }
  Vec2 centre() const { return (min + max) * 0.5f; }
  bool contains(Vec2 p) const { return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y; }
  bool overlaps(const Box& b) const { return min.x < b.max.x && b.min.x < max.x && min.y < b.max.y && b.min.y < max.y; }
  bool operator==(const Box&) const = default;
};

// Components from 0 to 1; a tint may go above 1, up to a white flash.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  friend Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
  bool operator==(const Color&) const = default;
  Color withAlpha(float alpha) const { return {r, g, b, alpha}; }
};

// Maps a point to {a x + c y + x0, b x + d y + y0}.
struct Matrix {
  float a = 1, b = 0, c = 0, d = 1, x0 = 0, y0 = 0;

  static Matrix place(Vec2 position, float degrees, Vec2 scale) {
    float angle = degrees * 0.01745329252f, cosine = degrees == 0 ? 1 : std::cos(angle),
          sine = degrees == 0 ? 0 : std::sin(angle);
    return {cosine * scale.x, sine * scale.x, -sine * scale.y, cosine * scale.y, position.x, position.y};
  }
  Vec2 point(Vec2 p) const { return {a * p.x + c * p.y + x0, b * p.x + d * p.y + y0}; }
  Vec2 direction(Vec2 p) const { return {a * p.x + c * p.y, b * p.x + d * p.y}; }
  // The transform that applies `inner` first, then this one.
  Matrix operator*(const Matrix& inner) const {
    Vec2 i = direction({inner.a, inner.b}), j = direction({inner.c, inner.d}), o = point({inner.x0, inner.y0});
    return {i.x, i.y, j.x, j.y, o.x, o.y};
  }
  // A scale of 0: nothing of the thing can be seen or touched.
  bool flat() const { return a * d == b * c; }
  // A flat transform has no inverse; it then sends every point to the origin.
  Matrix inverse() const {
    float det = a * d - b * c;
    if (flat()) return {0, 0, 0, 0, 0, 0};
    float k = 1 / det;
    return {d * k, -b * k, -c * k, a * k, (c * y0 - d * x0) * k, (b * x0 - a * y0) * k};
  }
  // The upright box around a turned one.
  Box around(Box box) const {
    Vec2 corners[] = {point(box.min), point({box.max.x, box.min.y}), point(box.max), point({box.min.x, box.max.y})};
    Box all{corners[0], corners[0]};
    for (Vec2 corner : corners) {
      all.min = {std::min(all.min.x, corner.x), std::min(all.min.y, corner.y)};
      all.max = {std::max(all.max.x, corner.x), std::max(all.max.y, corner.y)};
    }
    return all;
  }
  bool operator==(const Matrix&) const = default;
};

using std::lerp;
inline Vec2 lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }
inline Vec3 lerp(Vec3 a, Vec3 b, float t) { return a + (b - a) * t; }
inline Color lerp(Color a, Color b, float t) {
  return {lerp(a.r, b.r, t), lerp(a.g, b.g, t), lerp(a.b, b.b, t), lerp(a.a, b.a, t)};
}

// "#RRGGBB" or "#RRGGBBAA"; anything else gives white. Text form: "#RRGGBB", with "AA" when not opaque.
Color colorOf(std::string_view text);
std::string textOf(Color color);
