#pragma once

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <numbers>

namespace engine {

struct Vec2 {
  float x = 0, y = 0;

  friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vec2 operator*(Vec2 a, float s) { return {a.x * s, a.y * s}; }
  friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
  Vec2& operator+=(Vec2 b) { return *this = *this + b; }
  Vec2& operator-=(Vec2 b) { return *this = *this - b; }
  friend bool operator==(Vec2, Vec2) = default;
  float length() const { return std::hypot(x, y); }
};

struct Vec3 {
  float x = 0, y = 0, z = 0;

  Vec3() = default;
  constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
  Vec2 xy() const { return {x, y}; }
  friend Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend Vec3 operator*(Vec3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
  Vec3& operator+=(Vec3 b) { return *this = *this + b; }
  friend bool operator==(Vec3, Vec3) = default;
};

/// A rectangle by its lower left corner; y points up, as in all layouts.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;

  float right() const { return x + width; }
  float top() const { return y + height; }
  Vec2 min() const { return {x, y}; }
  Vec2 size() const { return {width, height}; }
  Vec2 center() const { return {x + width / 2, y + height / 2}; }
  bool contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < right() && p.y < top(); }
  friend bool operator==(Rect, Rect) = default;
};

/// Where two overlap; without width or height when they don't.
inline Rect common(Rect a, Rect b) {
  const Vec2 low{std::max(a.x, b.x), std::max(a.y, b.y)};
  return {low.x, low.y, std::max(0.f, std::min(a.right(), b.right()) - low.x),
          std::max(0.f, std::min(a.top(), b.top()) - low.y)};
}

/// Distances from the four edges: layout padding, the parts of a sliced picture that don't stretch.
struct Edges {
  float left = 0, top = 0, right = 0, bottom = 0;
  friend bool operator==(Edges, Edges) = default;
};

/// A placement in the plane: x' = a·x + c·y + tx, y' = b·x + d·y + ty.
struct Affine {
  float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

  Vec2 apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
  Vec2 applyToDirection(Vec2 v) const { return {a * v.x + c * v.y, b * v.x + d * v.y}; }
  float determinant() const { return a * d - b * c; }
  /// `outer * inner` applies `inner` first.
  friend Affine operator*(const Affine& o, const Affine& i) {
    return {o.a * i.a + o.c * i.b, o.b * i.a + o.d * i.b,          o.a * i.c + o.c * i.d,
            o.b * i.c + o.d * i.d, o.a * i.tx + o.c * i.ty + o.tx, o.b * i.tx + o.d * i.ty + o.ty};
  }
  /// The way back; a placement squashed to nothing has none and gives all zeros.
  Affine inverse() const {
    const float det = determinant();
    if (std::abs(det) < 1e-12f) return {0, 0, 0, 0, 0, 0};
    const float k = 1 / det;
    return {d * k, -b * k, -c * k, a * k, (c * ty - d * tx) * k, (b * tx - a * ty) * k};
  }
  static Affine move(Vec2 by) { return {1, 0, 0, 1, by.x, by.y}; }
  static Affine scale(Vec2 by) { return {by.x, 0, 0, by.y, 0, 0}; }
  /// Counter-clockwise where y points up.
  static Affine turn(float degrees) {
    const float r = degrees * std::numbers::pi_v<float> / 180;
    return {std::cos(r), std::sin(r), -std::sin(r), std::cos(r), 0, 0};
  }
  friend bool operator==(const Affine&, const Affine&) = default;
};

/// Red, green, blue and opacity from 0 to 1, not multiplied. Written "#RRGGBB" or "#RRGGBBAA" in data.
struct Colour {
  float r = 1, g = 1, b = 1, a = 1;

  static constexpr Colour hex(std::uint32_t rgb, float alpha = 1) {
    return {((rgb >> 16) & 255) / 255.f, ((rgb >> 8) & 255) / 255.f, (rgb & 255) / 255.f, alpha};
  }
  Colour withAlpha(float alpha) const { return {r, g, b, alpha}; }
  friend Colour operator*(Colour x, Colour y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
  friend bool operator==(Colour, Colour) = default;
};

template <class T>
T mix(const T& from, const T& to, float part) {
  return from + (to - from) * part;
}
inline Colour mix(Colour f, Colour t, float part) {
  return {mix(f.r, t.r, part), mix(f.g, t.g, part), mix(f.b, t.b, part), mix(f.a, t.a, part)};
}

}  // namespace engine
