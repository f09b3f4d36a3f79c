/*
 * Turns the poses of a motion into frames for the joints of a flat, layered figure seen from one
 * direction. View projects points of the body onto the screen; from these, Figure either puts a
 * stiff picture at a point with a rotation, or hangs a bending one on a line through a Band. Each
 * call of Figure::add appends one frame to every joint, so poses have to be added in playing order
 * and the joints taken last. Screen y grows downwards, and positions are multiplied by GROWN as
 * they are stored.
 */
#include "Figure.h"

#include <cmath>

namespace worldpack {
namespace {

constexpr double MIDDLE = 78; // what positions in the files count from
constexpr double TORSO = NECK - HIP, HAND = 10;

// Throws for a name that isn't in the list.
template <class List>
int placeIn(const List& list, std::string_view name)
{
    const auto found = std::ranges::find(list, name);
    if (found == list.end()) throw std::runtime_error("\"" + std::string(name) + "\" is unknown");
    return static_cast<int>(found - list.begin());
}

struct Seen {
    double x = 0, y = 0;
    double near = 0; // larger is closer to the viewer
};

// Looks down on the floor at the angle at which a tile is half as high as wide.
class View {
public:
    explicit View(const std::string& direction)
    {
        // The place in DIRECTIONS counts eighths of a circle, and the first one faces us.
        const double turned = radians(45 * placeIn(DIRECTIONS, direction));
        mSin = std::sin(turned);
        mCos = std::cos(turned);
    }
    Seen see(const Place& place) const
    {
        // Nearness moves a point down by half of it, while heights keep their full length. In the
        // first direction a point 10 to the front is seen 5 lower, and one 10 to the right lies at
        // x = -10, as the figure faces us.
        const double near = place.front * mCos - place.right * mSin;
        return {-place.front * mSin - place.right * mCos, MIDDLE - place.up + near / 2, near};
    }
    double fromTheSide() const { return mSin; }  // 1: it looks to the left
    double fromTheFront() const { return mCos; } // 1: it looks at us, -1: away

private:
    double mSin, mCos;
};

// --- pictures that bend

// A picture hung on a line: `at` says which heights of the picture lie at which points.
struct Hanging {
    // Needs at least two points, with one height for each in `at`, and the heights must rise: on()
    // searches them in order and divides by their differences.
    std::vector<Seen> points;
    std::vector<double> at;

    Seen on(double height) const // goes straight on beyond the ends, at its true length
    {
        const std::size_t last = at.size() - 1;
        if (height <= at.front()) return beyond(points[0], points[1], height - at.front());
        if (height >= at.back()) return beyond(points[last], points[last - 1], at.back() - height);
        // Ends within the list, because heights from the last one on have returned above.
        std::size_t i = 1;
        while (at[i] < height) ++i;
        const double t = (height - at[i - 1]) / (at[i] - at[i - 1]);
        return {std::lerp(points[i - 1].x, points[i].x, t), std::lerp(points[i - 1].y, points[i].y, t)};
    }
    // Averages nine points of the line, from 9 above the height to 9 below it, so that a sharp
    // corner becomes a curve.
    Seen softlyOn(double height) const // joints are round
    {
        constexpr int SAMPLES = 4;
        constexpr double ROUNDING = 9;
        Seen sum;
        for (int i = -SAMPLES; i <= SAMPLES; ++i) {
            const Seen one = on(height + ROUNDING * i / SAMPLES);
            sum.x += one.x / (2 * SAMPLES + 1);
            sum.y += one.y / (2 * SAMPLES + 1);
        }
        return sum;
    }

private:
    static Seen beyond(const Seen& end, const Seen& inner, double distance) // negative: outwards
    {
        // The lower limit of 1 avoids a division by zero when both points coincide; the result is
        // then the end itself.
        const double x = inner.x - end.x, y = inner.y - end.y, length = std::max(std::hypot(x, y), 1.0);
        return {end.x + x / length * distance, end.y + y / length * distance};
    }
};

// Cuts the picture of a joint into a band of quads. Heights are those of the picture.
class Band {
public:
    // Adds the outline and triangles to the joint, so a joint may have just one band. The band
    // keeps a reference, and the joint must stay where it is as long as the band is used.
    Band(Joint& joint, double top, double bottom, double halfWidth, int parts) : mJoint(joint), mHalfWidth(halfWidth)
    {
        for (int i = 0; i <= parts; ++i) mHeights.push_back(std::lerp(top, bottom, static_cast<double>(i) / parts));
        for (const double height : mHeights)
            for (const double side : {-halfWidth, halfWidth})
                mJoint.uv.insert(mJoint.uv.end(), {0.5 + side / CELL, 0.5 + height / CELL});
        // Every height has a left and a right vertex, so part 1 joins vertices 2, 3, 4 and 4, 3,
        // 5.
        for (int i = 0; i < parts; ++i)
            for (const int corner : {0, 1, 2, 2, 1, 3}) mJoint.triangles.push_back(2 * i + corner);
    }

    // `widening`: how much wider the lower end gets.
    void hang(JointFrame frame, const Hanging& line, double widening = 1)
    {
        constexpr double STEP = 4;
        for (std::size_t i = 0; i < mHeights.size(); ++i) {
            const Seen before = line.softlyOn(mHeights[i] - STEP), here = line.softlyOn(mHeights[i]),
                       after = line.softlyOn(mHeights[i] + STEP);
            // At right angles to the line, which is judged from 4 above to 4 below. Where it runs
            // straight down, x is positive and y is 0, so the picture's left side stays on the
            // left.
            double x = after.y - before.y, y = before.x - after.x;
            double length = std::hypot(x, y);
            if (length < 0.2) x = length = 1, y = 0; // seen along the line
            const double width =
                mHalfWidth / length * std::lerp(1.0, widening, static_cast<double>(i) / (mHeights.size() - 1.0));
            for (const double side : {-width, width})
                frame.vertices.insert(frame.vertices.end(),
                                      {tidy((here.x + x * side) * GROWN), tidy((here.y + y * side) * GROWN)});
        }
        mJoint.frames.push_back(std::move(frame));
    }

private:
    static double tidy(double value) { return std::round(value * 16) / 16; } // packs well

    Joint& mJoint;
    std::vector<double> mHeights;
    double mHalfWidth;
};

// --- what lies before what; there is room between for boots over trousers

enum Order {
    // Larger numbers lie in front. The gaps leave room for the offsets added below, such as 3 for
    // a thigh, 5 for the left arm and -1 for the tool.
    BEHIND_ALL = 0,
    ARM_BEHIND = 20,
    FAR_LEG = 40,
    NEAR_LEG = 60,
    PELVIS = 80,
    SKIRT = 90,
    TORSO_ORDER = 100,
    BEHIND_HEAD = 110,
    ARM = 120,
    HEAD = 140,
    HAIR = 150,
    OVER_HAIR = 160,
    RAISED_ARM = 180
};

class Figure {
public:
    Figure(const Motion& motion, const std::string& direction)
        : mMotion(motion),
          mView(direction),
          mColumn(placeIn(DIRECTIONS, direction)),
          mFootColumns{mColumn + feetTurned("right"), mColumn - feetTurned("left")}
    {
    }

    void add(const Pose& pose, int frame)
    {
        // Has to be set before addHead, which uses it as the row of the head's picture.
        mFace = placeIn(FACES, mMotion.wordAt("face", frame, "neutral"));
        addTorso(pose);
        addHead(pose);
        // Index 0 is the right side, as in nameOf. When both feet are equally near, the left leg
        // lies in front.
        const bool rightIsNear = mView.see(pose.legs[0].end).near > mView.see(pose.legs[1].end).near;
        addLeg(0, pose, rightIsNear ? NEAR_LEG : FAR_LEG);
        addLeg(1, pose, rightIsNear ? FAR_LEG : NEAR_LEG);
        addArm(0, pose);
        addArm(1, pose);
    }
    Joints takeJoints() { return std::move(joints); }

private:
    // Outwards, in eighths of a circle: a foot is then seen from the next direction.
    int feetTurned(const std::string& side) const
    {
        // Read from the track's first value, so it holds for the whole motion. Parts of an eighth
        // are cut off: 50 gives 1, 30 gives 0.
        return static_cast<int>(mMotion.track(side + "Foot.turn").front() / 45);
    }
    static std::string nameOf(int side, const char* part)
    {
        return std::string(side == 0 ? "Bip01 R " : "Bip01 L ") + part;
    }

    void put(const std::string& name, int order, const Seen& place, double rotation, int row = 0)
    {
        // Moves from the given point to the picture's middle, along the picture's own turned axis,
        // so that it turns about that point. A positive rotation leans to the left.
        const double over = middleOver(name), x = place.x - over * std::sin(radians(rotation)),
                     y = place.y - over * std::cos(radians(rotation));
        joints[name].frames.push_back({order, mColumn, row, rotation, x * GROWN, y * GROWN});
    }
    void hang(const std::string& name, int order, double top, double bottom, double halfWidth, int parts,
              const Hanging& line, double widening = 1)
    {
        // The band is made at a joint's first frame; the measures passed for later frames are
        // ignored, so they must not vary.
        auto band = mBands.find(name);
        if (band == mBands.end()) band = mBands.emplace(name, Band(joints[name], top, bottom, halfWidth, parts)).first;
        band->second.hang({order, mColumn}, line, widening);
    }

    void addTorso(const Pose& pose)
    {
        const Seen hip = mView.see(pose.hip), neck = mView.see(pose.neck);
        // Heights count from the hip, negative upwards. The picture goes on 14 above the neck and
        // 26 below the hip.
        const Hanging spine{{neck, hip}, {-TORSO, 0}};
        hang("Bip01 Spine", TORSO_ORDER, -TORSO - 14, 26, 34, 5, spine);
        put("Bip01 Pelvis", PELVIS, hip, 0);
        const Seen knees[] = {mView.see(pose.legs[0].middle), mView.see(pose.legs[1].middle)};
        // The skirt hangs towards the point midway between the knees and widens with their
        // distance on the screen: a stride of 7 gives 0.95, and from 35 on it stays at 1.35.
        const Seen hem{(knees[0].x + knees[1].x) / 2, (knees[0].y + knees[1].y) / 2};
        const double stride = std::hypot(knees[0].x - knees[1].x, knees[0].y - knees[1].y);
        hang("Bip01 Skirt", SKIRT, -16, 44, 36, 5, {{hip, hem}, {0, HIP - ANKLE - CALF}},
             std::clamp(0.85 + stride / 70, 0.9, 1.35));
    }

    void addHead(const Pose& pose)
    {
        // Ends up 38 below the root of the ponytail, straight above or below the neck, so the head
        // follows the ponytail's height.
        const Place throat = pose.neck + Place{0, 0, pose.ponytail[0].up - pose.neck.up - 38};
        Seen neck = mView.see(throat);
        // From the side a nod is a rotation; from the front it can't be, so the head sinks
        // instead. A nod of 20 lowers it by 2.4, and raises it as much when seen from behind.
        neck.y += pose.headNod * 0.12 * mView.fromTheFront();
        const double rotation = pose.headNod * mView.fromTheSide() + pose.headTilt * mView.fromTheFront();
        // Compared with 0.1 instead of 0 because the cosine of a right angle doesn't come out as
        // exactly 0.
        const bool fromBehind = mView.fromTheFront() < -0.1, fromTheSide = std::abs(mView.fromTheFront()) < 0.1;
        put("Bip01 Head", HEAD, neck, rotation, mFace);
        put("Bip01 Hair", HAIR, neck, rotation);
        put("Bip01 HairBack", fromBehind ? OVER_HAIR : BEHIND_ALL, neck, rotation);
        const Hanging tail{{mView.see(pose.ponytail[0]), mView.see(pose.ponytail[1]), mView.see(pose.ponytail[2])},
                           {0, 13, 30}};
        hang("Bip01 Ponytail",
             fromBehind    ? OVER_HAIR + 5
             : fromTheSide ? BEHIND_HEAD
                           : BEHIND_ALL + 5,
             -6, 46, 16, 6, tail);
    }

    // The middle of a limb as it can be drawn: one that folds back on itself only gets shorter.
    static Seen unfolded(const Seen& top, const Seen& middle, const Seen& end)
    {
        const double x1 = middle.x - top.x, y1 = middle.y - top.y, x2 = end.x - middle.x, y2 = end.y - middle.y;
        // The negative cosine of the bend: -1 for a straight limb, 0 for a right angle, 1 when
        // folded flat. Up to 0.4 the joint stays; at 0.6 it has moved halfway to the middle
        // between the ends, from 0.8 all the way.
        const double back = -(x1 * x2 + y1 * y2) / std::max(std::hypot(x1, y1) * std::hypot(x2, y2), 1.0);
        const double share = std::clamp((back - 0.4) / 0.4, 0.0, 1.0);
        return {std::lerp(middle.x, (top.x + end.x) / 2, share), std::lerp(middle.y, (top.y + end.y) / 2, share),
                middle.near};
    }

    void addLeg(int side, const Pose& pose, int order)
    {
        const Limb& leg = pose.legs[side];
        const Seen hip = mView.see(leg.top), ankle = mView.see(leg.end);
        const Seen knee = unfolded(hip, mView.see(leg.middle), ankle);
        // This band covers the whole leg down to the ankle and lies over the calf, which lies over
        // the foot.
        hang(nameOf(side, "Thigh"), order + 3, -8, THIGH + CALF + 8, 15, 8,
             {{hip, knee, ankle}, {0, THIGH, THIGH + CALF}});
        hang(nameOf(side, "Calf"), order + 1, -6, CALF + 6, 15, 4, {{knee, ankle}, {0, CALF}});
        const std::string foot = nameOf(side, "Foot");
        put(foot, order, ankle, pose.footPitch[side] * mView.fromTheSide());
        // Replaces the column in the frame that put() has just added. Columns don't wrap round: in
        // the first direction a left foot turned by 45 would get -1 and takes 0.
        joints[foot].frames.back().column = std::clamp(mFootColumns[side], 0, int(DIRECTIONS.size()) - 1);
    }

    void addArm(int side, const Pose& pose)
    {
        const Limb& arm = pose.arms[side];
        Seen shoulder = mView.see(arm.top), elbow = mView.see(arm.middle);
        const Seen wrist = mView.see(arm.end);
        const double near = (elbow.near + wrist.near) / 2 - mView.see(pose.neck).near;
        // The chest is drawn flat, so the far shoulder isn't higher.
        const double drop = std::max(0.0, mView.see(pose.neck).near - shoulder.near) / 2;
        shoulder.y += drop;
        elbow.y += drop / 2;
        elbow = unfolded(shoulder, elbow, wrist);
        const bool isRaised = arm.end.up > pose.neck.up;
        // An arm behind the body stays there even when raised. The 5 keeps the left arm over the
        // right one.
        const int order = near < -1.5 ? ARM_BEHIND + side * 5 : (isRaised ? RAISED_ARM : ARM) + side * 5;
        hang(nameOf(side, "UpperArm"), order, -11, UPPER_ARM + FOREARM + HAND + 4, 10, 8,
             {{shoulder, elbow, wrist}, {0, UPPER_ARM, UPPER_ARM + FOREARM}});
        // One below the arm's order, so the hand covers the tool.
        if (side == 0) addTool(pose, order - 1, wrist, elbow);
    }

    // Lies in the right hand; drawn pointing up.
    void addTool(const Pose& pose, int order, const Seen& wrist, const Seen& elbow)
    {
        const double pitch = radians(pose.toolPitch), turn = radians(pose.toolTurn);
        // A step of length 1 along the tool is projected to find its direction on the screen; just
        // the angle is used, so the picture isn't shortened.
        const Seen origin = mView.see({}),
                   tip =
                       mView.see({std::cos(pitch) * std::cos(turn), std::cos(pitch) * std::sin(turn), std::sin(pitch)});
        // The palm lies 5 beyond the wrist along the forearm. When that is seen almost end on, the
        // minimum of 4 shrinks the offset instead of letting its direction jump.
        const double x = wrist.x - elbow.x, y = wrist.y - elbow.y, length = std::max(std::hypot(x, y), 4.0);
        const Seen palm{wrist.x + x / length * HAND / 2, wrist.y + y / length * HAND / 2};
        put("Bip01 Prop", order, palm, degrees(std::atan2(origin.x - tip.x, origin.y - tip.y)));
    }

    // The order of these members matters: mFootColumns is computed from mMotion and mColumn, which
    // must be initialised before it.
    const Motion& mMotion;
    const View mView;
    const int mColumn;
    const int mFootColumns[2];
    int mFace = 0;
    Joints joints;
    std::map<std::string, Band> mBands;
};

} // namespace

Joints animate(const Motion& motion, const Build& build, const std::string& direction)
{
    const std::vector<Pose> poses = moveBody(motion, build);
    Figure figure(motion, direction);
    // The game enters at frame 1 and comes back to it, so frame 0 is the last one once more.
    figure.add(poses.back(), motion.length() - 1);
    for (int i = 0; i < motion.length(); ++i) figure.add(poses[static_cast<std::size_t>(i)], i);
    return figure.takeJoints();
}

} // namespace worldpack
