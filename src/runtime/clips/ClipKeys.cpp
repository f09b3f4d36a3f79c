/*
 * Turns the text of an element's keys into keyframes. parseKeys cuts the text at semicolons, and
 * parseKey reads a frame, changes and a glide from each part. The stretch between two keys is
 * worked out frame by frame with eased and KeyPose::towards, then KeyPose::at lays each pose that
 * differs from the one before over the resting keyframe.
 */
#include "runtime/clips/ClipKeys.h"

#include "runtime/clips/SvgValues.h"
#include "runtime/data/Text.h"

#include <numbers>
#include <sstream>
#include <stdexcept>

namespace rt {

namespace {

// Changes relative to the resting state; the defaults leave it as it is. The angle is in degrees.
struct KeyPose {
    double x = 0, y = 0, scaleX = 1, scaleY = 1, rotate = 0, alpha = 1;
    bool operator==(const KeyPose&) const = default;

    // Later words win: "scale=2 scaleY=1" leaves scaleX at 2 and scaleY at 1.
    void set(const std::string& name, double value)
    {
        if (name == "x")
            x = value;
        else if (name == "y")
            y = value;
        else if (name == "scale")
            scaleX = scaleY = value;
        else if (name == "scaleX")
            scaleX = value;
        else if (name == "scaleY")
            scaleY = value;
        else if (name == "rotate")
            rotate = value;
        else if (name == "alpha")
            alpha = value;
        else
            throw std::runtime_error("'" + name + "' is nothing that a key can change");
    }
    KeyPose towards(const KeyPose& to, double part) const
    {
        const auto mix = [part](double a, double b) { return a + (b - a) * part; };
        return {mix(x, to.x),           mix(y, to.y),           mix(scaleX, to.scaleX),
                mix(scaleY, to.scaleY), mix(rotate, to.rotate), mix(alpha, to.alpha)};
    }
    ClipKeyframe at(int frame, const ClipKeyframe& resting) const
    {
        const double angle = rotate * std::numbers::pi / 180, c = std::cos(angle), s = std::sin(angle);
        ClipKeyframe key = resting;
        key.frame = frame;
        // Scales and turns about the element's own origin, then applies the resting matrix. x and
        // y are added afterwards, so x=10 moves by 10 even when the resting matrix scales by 2.
        key.matrix = Matrix2D{scaleX * c, scaleX * s, -scaleY * s, scaleY * c, 0, 0}.then(resting.matrix);
        key.matrix.tx += x;
        key.matrix.ty += y;
        key.alpha = resting.alpha * alpha;
        return key;
    }
};

struct Key {
    int frame = 1;
    KeyPose pose;
    // Shapes the way from this key to the next, so on the last key it has no effect.
    std::string glide;
};

Key parseKey(const std::string& text)
{
    // Nothing carries over from the key before. In "1 x=10; 5 alpha=0" x is back at 0 on frame 5,
    // and on frame 3 it is 5 with an alpha of 0.5.
    Key key;
    std::istringstream words(text);
    std::string word;
    words >> word;
    key.frame = parseFrame(word);
    while (words >> word) {
        const std::size_t equals = word.find('=');
        if (equals != std::string::npos) {
            key.pose.set(word.substr(0, equals), parseNumber(word.substr(equals + 1)));
        } else if (word == "in" || word == "out" || word == "inout" || word == "hold") {
            key.glide = word;
        } else {
            throw std::runtime_error("'" + word + "' says nothing in a key");
        }
    }
    return key;
}

// Halfway, at t = 0.5, "in" gives 0.25, "out" 0.75 and "inout" 0.5. "hold" stays at the old pose
// until the next key; without a glide the way is even.
double eased(const std::string& glide, double t)
{
    if (glide == "hold") return 0;
    if (glide == "in") return t * t;
    if (glide == "out") return 1 - (1 - t) * (1 - t);
    if (glide == "inout") return t * t * (3 - 2 * t);
    return t;
}

} // namespace

std::vector<ClipKeyframe> parseKeys(std::string_view text, const ClipKeyframe& resting)
{
    std::vector<Key> keys;
    for (const std::string& part : split(text, ";")) {
        if (trim(part).empty()) continue;
        keys.push_back(parseKey(part));
        if (keys.back().frame > MAX_FRAMES) throw std::runtime_error("'" + part + "': there aren't that many frames");
        // Strictly rising frames also keep the length that is divided by below from being 0.
        if (keys.size() > 1 && keys.back().frame <= keys[keys.size() - 2].frame) {
            throw std::runtime_error("'" + part + "': keys stand in the order of their frames");
        }
    }
    if (keys.empty()) return {resting};

    std::vector<ClipKeyframe> frames;
    KeyPose last;
    const auto put = [&](int frame, const KeyPose& pose) {
        // A pose that repeats the last one adds no keyframe. The first is written regardless,
        // since `last` starts as the resting pose and would swallow an equal one.
        if (!frames.empty() && pose == last) return;
        frames.push_back(pose.at(frames.empty() ? 1 : frame, resting)); // before its first key: as there
        last = pose;
    };
    for (std::size_t i = 0; i + 1 < keys.size(); ++i) {
        const Key &from = keys[i], &to = keys[i + 1];
        const double length = to.frame - from.frame;
        // Stops short of the next key, which begins the following stretch. "3 x=0; 5 x=2" yields
        // x=0 from frame 1, x=1 on 4 and x=2 on 5.
        for (int frame = from.frame; frame < to.frame; ++frame) {
            put(frame, from.pose.towards(to.pose, eased(from.glide, (frame - from.frame) / length)));
        }
    }
    // The loop never reaches the last key, and with a single key it doesn't run at all.
    put(keys.back().frame, keys.back().pose);
    return frames;
}

} // namespace rt
