#pragma once

#include <algorithm>
#include <array>
#include <cmath>

namespace rt {

struct Point {
    double x = 0;
    double y = 0;
    bool operator==(const Point&) const = default;
};

struct Rect {
    double x = 0;
    double y = 0;
    double width = 0;
    double height = 0;
    double right() const { return x + width; }
    double bottom() const { return y + height; }
    bool isEmpty() const { return width <= 0 || height <= 0; }
    bool contains(Point p) const { return p.x >= x && p.y >= y && p.x < right() && p.y < bottom(); }
    bool intersects(const Rect& o) const { return x < o.right() && o.x < right() && y < o.bottom() && o.y < bottom(); }
    Rect intersection(const Rect& o) const // empty when they don't meet
    {
        const double left = std::max(x, o.x), top = std::max(y, o.y);
        return {left, top, std::min(right(), o.right()) - left, std::min(bottom(), o.bottom()) - top};
    }
    // The smallest rectangle around both; an empty one adds nothing.
    Rect united(const Rect& o) const
    {
        if (isEmpty()) return o;
        if (o.isEmpty()) return *this;
        const double left = std::min(x, o.x), top = std::min(y, o.y);
        return {left, top, std::max(right(), o.right()) - left, std::max(bottom(), o.bottom()) - top};
    }
    bool operator==(const Rect&) const = default;
};

// x' = a x + c y + tx, y' = b x + d y + ty
struct Matrix2D {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    static Matrix2D translation(double x, double y) { return {1, 0, 0, 1, x, y}; }
    static Matrix2D scaling(double x, double y) { return {x, 0, 0, y, 0, 0}; }

    // This one first, then `next`.
    Matrix2D then(const Matrix2D& next) const
    {
        return {a * next.a + b * next.c,
                a * next.b + b * next.d,
                c * next.a + d * next.c,
                c * next.b + d * next.d,
                tx * next.a + ty * next.c + next.tx,
                tx * next.b + ty * next.d + next.ty};
    }
    Point apply(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Rect apply(const Rect& r) const
    {
        const Point p[] = {apply(Point{r.x, r.y}), apply(Point{r.right(), r.y}), apply(Point{r.x, r.bottom()}),
                           apply(Point{r.right(), r.bottom()})};
        const auto [left, right] = std::minmax({p[0].x, p[1].x, p[2].x, p[3].x});
        const auto [top, bottom] = std::minmax({p[0].y, p[1].y, p[2].y, p[3].y});
        return {left, top, right - left, bottom - top};
    }
    double determinant() const { return a * d - b * c; }
    // A matrix that can't be inverted gives one that maps everything to the origin.
    Matrix2D inverted() const
    {
        const double det = determinant();
        if (det == 0) return {0, 0, 0, 0, 0, 0};
        return {d / det, -b / det, -c / det, a / det, (c * ty - d * tx) / det, (b * tx - a * ty) / det};
    }
    bool operator==(const Matrix2D&) const = default;
};

// A matrix taken apart, so that each part can be read and set by itself.
struct Placement {
    double x = 0, y = 0, scaleX = 1, scaleY = 1;
    double rotation = 0, skew = 0; // degrees; skew turns the y axis further than the x axis

    static Placement of(const Matrix2D& matrix);
    Matrix2D matrix() const;
};

// colour' = colour x multiplier + offset, straight alpha; offsets count in 0..255.
struct ColorTransform {
    double redMultiplier = 1, greenMultiplier = 1, blueMultiplier = 1, alphaMultiplier = 1;
    double redOffset = 0, greenOffset = 0, blueOffset = 0, alphaOffset = 0;

    ColorTransform then(const ColorTransform& outer) const
    {
        return {redMultiplier * outer.redMultiplier,
                greenMultiplier * outer.greenMultiplier,
                blueMultiplier * outer.blueMultiplier,
                alphaMultiplier * outer.alphaMultiplier,
                redOffset * outer.redMultiplier + outer.redOffset,
                greenOffset * outer.greenMultiplier + outer.greenOffset,
                blueOffset * outer.blueMultiplier + outer.blueOffset,
                alphaOffset * outer.alphaMultiplier + outer.alphaOffset};
    }
    bool operator==(const ColorTransform&) const = default;
};

// Mixes the channels of a colour: each row gives red', green', blue' from red, green, blue
// and a constant (0..255). Straight alpha, which stays as it is.
struct ColorMatrix {
    std::array<std::array<double, 4>, 3> rows{{{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}}};
    bool operator==(const ColorMatrix&) const = default;
};

} // namespace rt
