#pragma once

#include "Motion.h"

#include <cmath>
#include <numbers>
#include <string>
#include <vector>

namespace worldpack {

// --- a body's measures, in units of the drawing; heights count from the floor
inline constexpr double HIP = 42, NECK = 81, SHOULDER = 75, ANKLE = 6;
inline constexpr double THIGH = 18, CALF = 18.5; // a little bent when standing
inline constexpr double UPPER_ARM = 14, FOREARM = 13;

struct Build {
    double hips;      // half their width
    double shoulders; // half their width
    double swing;     // how much the hips go along
};
Build buildOf(const std::string& charType); // "M" or "F"

constexpr double radians(double degrees) { return degrees * std::numbers::pi / 180; }
constexpr double degrees(double radians) { return radians * 180 / std::numbers::pi; }

// A place seen from the character: in front of it, to its right, and up.
struct Place {
    double front = 0, right = 0, up = 0;

    Place operator+(const Place& o) const { return {front + o.front, right + o.right, up + o.up}; }
    Place operator-(const Place& o) const { return {front - o.front, right - o.right, up - o.up}; }
    Place operator*(double f) const { return {front * f, right * f, up * f}; }
    double dot(const Place& o) const { return front * o.front + right * o.right + up * o.up; }
    double length() const { return std::sqrt(dot(*this)); }
};

struct Limb {
    Place top, middle, end;
};

struct Pose {
    Place hip, neck;
    Limb legs[2], arms[2]; // right, left
    Place ponytail[3];
    double headNod = 0, headTilt = 0;
    double footPitch[2]{};
    double toolPitch = 0, toolTurn = 0;
};

// The body at every frame of a motion.
std::vector<Pose> moveBody(const Motion& motion, const Build& build);

} // namespace worldpack
