#pragma once

#include <cstdint>
#include <string>

namespace engine {

/// A position or an offset, in screen points; y grows upwards.
struct Point {
    float x = 0, y = 0;

    friend bool operator==(const Point&, const Point&) = default;
    friend Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
    friend Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
    friend Point operator*(Point a, float factor) { return {a.x * factor, a.y * factor}; }
};

struct Size {
    float width = 0, height = 0;

    friend bool operator==(const Size&, const Size&) = default;
    friend Size operator*(Size a, float factor) { return {a.width * factor, a.height * factor}; }
};

/// Reads a point from a text such as "{0.5,1}". Returns {0, 0} for any other text.
Point parsePoint(const std::string& text);

struct Rect {
    Point origin;
    Size size;

    Rect() = default;
    Rect(float x, float y, float width, float height) : origin{x, y}, size{width, height} {}
    Rect(Point corner, Size extent) : origin(corner), size(extent) {}

    float minX() const { return origin.x; }
    float minY() const { return origin.y; }
    float maxX() const { return origin.x + size.width; }
    float maxY() const { return origin.y + size.height; }
    /// Edges belong to the rectangle.
    bool contains(Point point) const {
        return point.x >= minX() && point.x <= maxX() && point.y >= minY() && point.y <= maxY();
    }
    friend bool operator==(const Rect&, const Rect&) = default;
};

struct Color {
    std::uint8_t r = 255, g = 255, b = 255;

    friend bool operator==(const Color&, const Color&) = default;
};

inline constexpr Color kWhite{255, 255, 255};
inline constexpr Color kBlack{0, 0, 0};

/// A 2D affine transform: x' = a x + c y + tx, y' = b x + d y + ty.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Point apply(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }

    /// Combines two transforms: first this one, then `outer`.
    Transform then(const Transform& outer) const {
        return {outer.a * a + outer.c * b,
                outer.b * a + outer.d * b,
                outer.a * c + outer.c * d,
                outer.b * c + outer.d * d,
                outer.a * tx + outer.c * ty + outer.tx,
                outer.b * tx + outer.d * ty + outer.ty};
    }

    /// The transform that undoes this one. Returns the identity if there is none, as after scaling by 0.
    Transform inverse() const {
        const float determinant = a * d - b * c;
        if (determinant == 0) return {};
        const float f = 1 / determinant;
        return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
    }
};

/// The smallest upright rectangle around the transformed corners of `rect`.
Rect boundsOf(const Rect& rect, const Transform& transform);

}  // namespace engine
