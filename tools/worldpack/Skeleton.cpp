/*
 * Turns the tracks of a motion into one pose for each frame. Hips and neck are placed first, then
 * legs and arms hang from them, and the links of the ponytail come last, each following the one
 * before. Places are given as front, right and up; both sides share their code, with a sign that
 * mirrors the left. Chest, head, hands and ponytail run through follow(), which makes them trail
 * behind what leads them, while the feet take their tracks as they are.
 */
#include "Skeleton.h"

#include <algorithm>

namespace worldpack {
namespace {

using Track = std::vector<double>;

// The joint in the middle of a limb that reaches from one place to another. `bend`: where it
// points. A place out of reach is pulled in.
Place middleJoint(const Place& from, Place& to, double upper, double lower, const Place& bend)
{
    Place way = to - from;
    const double reach = (upper + lower) * 0.999;
    // Pulls in the caller's `to` as well, so that hand or foot stays joined to the limb. The
    // factor 0.999 keeps a stretched limb slightly bent.
    if (way.length() > reach) to = from + (way = way * (reach / way.length()));
    const double length = std::max(way.length(), 1e-3);
    const Place along = way * (1 / length);
    // The law of cosines: `share` is how far along the line the joint lies, `aside` how far off
    // it. Two bones of 5 over a distance of 8 give 4 and 3. Where the ends are too close for the
    // bones, the root is held at 0.
    const double share = (upper * upper - lower * lower + length * length) / (2 * length);
    const double aside = std::sqrt(std::max(0.0, upper * upper - share * share));
    // Only the part of `bend` at right angles to the limb counts; otherwise the bones would get
    // the wrong length.
    Place out = bend - along * bend.dot(along);
    out = out * (1 / std::max(out.length(), 1e-3));
    return from + along * share + out * aside;
}

struct Track3 {
    Track front, right, up;
    Place at(std::size_t frame) const { return {front[frame], right[frame], up[frame]}; }
};

Track3 readPlace(const Motion& motion, const std::string& name, const Place& rest)
{
    return {motion.track(name + ".forward", rest.front), motion.track(name + ".out", rest.right),
            motion.track(name + ".up", rest.up)};
}

Track3 followPlace(const Track3& holder, double swings, double damping)
{
    return {follow(holder.front, swings, damping), follow(holder.right, swings, damping),
            follow(holder.up, swings, damping)};
}

constexpr const char* SIDES[] = {"right", "left"};
constexpr double SIGNS[] = {1, -1};

} // namespace

Build buildOf(const std::string& charType)
{
    if (charType == "M") return {8, 16, 0.7};
    return {8, 14.5, 1.3};
}

std::vector<Pose> moveBody(const Motion& motion, const Build& build)
{
    const std::size_t length = static_cast<std::size_t>(motion.length());
    std::vector<Pose> poses(length);
    const Track3 body = readPlace(motion, "body", {});
    // The chest comes a little after the hips, the head after the chest.
    const Track chestUp = follow(body.up, 5, 0.5), headUp = follow(chestUp, 4, 0.4);
    const Track lean = motion.track("lean"), sway = motion.track("sway"), turn = motion.track("turn");
    const Track nod = motion.track("head.nod"), tilt = motion.track("head.tilt");
    const Track toolPitch = motion.track("tool.pitch", 90), toolTurn = motion.track("tool.turn");
    // Only the first value is used, so the wind stays the same for the whole motion.
    const double wind = motion.track("wind").front();

    for (std::size_t i = 0; i < length; ++i) {
        Pose& pose = poses[i];
        pose.hip = Place{body.front[i], body.right[i] * build.swing, HIP + body.up[i]};
        const double forward = std::sin(radians(lean[i])), aside = std::sin(radians(sway[i]));
        // The upward part is chosen to give a length of 1: a lean of 30 degrees makes 0.5 forward
        // and about 0.87 up. The floor of 0.1 keeps the root real when lean and sway are both
        // large.
        const Place upright{forward, aside, std::sqrt(std::max(0.1, 1 - forward * forward - aside * aside))};
        // The hip already contains body.up, so only the chest's lag behind it is added.
        pose.neck = pose.hip + upright * (NECK - HIP + chestUp[i] - body.up[i]);
        pose.headNod = nod[i] + lean[i] * 0.4;
        pose.headTilt = tilt[i] + sway[i] * 0.5;
        pose.toolPitch = toolPitch[i];
        pose.toolTurn = toolTurn[i];
        pose.ponytail[0] = pose.neck + Place{-18, 0, 38 + headUp[i] - chestUp[i]};
    }
    for (int side = 0; side < 2; ++side) {
        const std::string name = SIDES[side];
        const double sign = SIGNS[side];
        const Track3 foot = readPlace(motion, name + "Foot", {});
        const Track pitch = motion.track(name + "Foot.pitch");
        const Track3 hand = followPlace(readPlace(motion, name + "Hand", {3, 6, -25}), 7, 0.65);
        for (std::size_t i = 0; i < length; ++i) {
            Pose& pose = poses[i];
            pose.footPitch[side] = pitch[i];
            Limb& leg = pose.legs[side];
            leg.top = pose.hip + Place{0, sign * build.hips, 0};
            // Feet are placed from the origin and not from the hip, so they stay put while the
            // body moves above them.
            leg.end = Place{foot.front[i], sign * (build.hips + foot.right[i]), ANKLE + foot.up[i]};
            leg.middle = middleJoint(leg.top, leg.end, THIGH, CALF, {1, sign * 0.25, 0});
            Limb& arm = pose.arms[side];
            const double turned = radians(turn[i]) * sign;
            // The sign mirrors the angle too, so a turn brings one shoulder forward and the other
            // back. With shoulders of 16 and a turn of 30 degrees that is 8 each way.
            arm.top = pose.neck + Place{build.shoulders * std::sin(turned), sign * build.shoulders * std::cos(turned),
                                        SHOULDER - NECK};
            const Place reach = hand.at(i);
            // Hands are reckoned from the shoulder and so go along with the body.
            arm.end = arm.top + Place{reach.front, sign * reach.right, reach.up};
            arm.middle = middleJoint(arm.top, arm.end, UPPER_ARM, FOREARM, {-1, sign * 0.7, -0.3});
        }
    }
    // A ponytail hangs from link to link.
    for (int link = 1; link < 3; ++link) {
        Track3 held;
        // Wind pushes the rest position back and lifts it by half as much: a wind of 4 turns -9,
        // -9 into -13, -7.
        const Place rest = link == 1 ? Place{-9 - wind, 0, -9 + wind / 2} : Place{-3 - wind, 0, -16 + wind / 2};
        for (const Pose& pose : poses) {
            const Place place = pose.ponytail[link - 1] + rest;
            held.front.push_back(place.front);
            held.right.push_back(place.right);
            held.up.push_back(place.up);
        }
        // follow() needs the whole track, so the link before must be finished for every frame
        // first.
        const Track3 hanging = followPlace(held, link == 1 ? 2.6 : 2.2, 0.25);
        for (std::size_t i = 0; i < length; ++i) { // it swings, but doesn't stretch
            const Place from = poses[i].ponytail[link - 1], way = hanging.at(i) - from;
            // Scales the way back to its length at rest. The lower bound of 1 avoids dividing by
            // almost nothing when the links meet.
            poses[i].ponytail[link] = from + way * (rest.length() / std::max(way.length(), 1.0));
        }
    }
    return poses;
}

} // namespace worldpack
