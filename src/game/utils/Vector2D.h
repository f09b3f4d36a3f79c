#pragma once

#include "runtime/display/Geometry.h"

#include <cmath>
#include <string>

namespace game {

// A vector of two reals. Operations named after what they do to the vector itself
// (incrementBy, scaleBy, normalize...) change it and return it; the others return a new one.
struct Vector2D {
    double x = 0;
    double y = 0;

    static const Vector2D ZERO;

    static Vector2D polar(double length, double angle) { return {length * std::cos(angle), length * std::sin(angle)}; }
    // f = 1 gives a, f = 0 gives b.
    static Vector2D interpolate(Vector2D a, Vector2D b, double f) { return b.add(a.subtract(b).multiply(f)); }
    static double distance(Vector2D a, Vector2D b) { return std::sqrt(distanceSquared(a, b)); }
    static double distanceSquared(Vector2D a, Vector2D b) { return a.subtract(b).lengthSquared(); }
    static Vector2D fromPoint(rt::Point point) { return {point.x, point.y}; }
    rt::Point toPoint() const { return {x, y}; }

    Vector2D add(Vector2D v) const { return {x + v.x, y + v.y}; }
    Vector2D subtract(Vector2D v) const { return {x - v.x, y - v.y}; }
    Vector2D multiply(double s) const { return {x * s, y * s}; }
    Vector2D divide(double s) const { return multiply(1 / s); }
    Vector2D negative() const { return {-x, -y}; }
    Vector2D perpendicular() const { return {-y, x}; }
    Vector2D rotate(double angle) const { return polar(length(), std::atan2(y, x) + angle); }
    Vector2D unit() const { return Vector2D(*this).normalize(); }

    Vector2D& reset(double newX = 0, double newY = 0) { return *this = {newX, newY}; }
    Vector2D& incrementBy(Vector2D v) { return *this = add(v); }
    Vector2D& decrementBy(Vector2D v) { return *this = subtract(v); }
    Vector2D& scaleBy(double s) { return *this = multiply(s); }
    Vector2D& divideBy(double s) { return *this = {x / s, y / s}; }
    Vector2D& rotateBy(double angle) { return *this = rotate(angle); }
    // A zero vector becomes NaN in both fields.
    Vector2D& normalize() { return divideBy(length()); }

    double length() const { return std::sqrt(lengthSquared()); }
    double lengthSquared() const { return x * x + y * y; }
    double dotProduct(Vector2D v) const { return x * v.x + y * v.y; }
    bool equals(Vector2D v) const { return x == v.x && y == v.y; }
    bool nearEquals(Vector2D v, double e) const { return distanceSquared(*this, v) <= e * e; }
    std::string toString() const; // "(x=1, y=2.5)"
};

inline constexpr Vector2D Vector2D::ZERO{};

} // namespace game
