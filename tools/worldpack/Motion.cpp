/*
 * Reads movements from text and works out a value or a word for a frame of an endless loop. The
 * constructor feeds the lines to readLine(), which fills the tracks; track() and wordAt() then
 * read them and treat the end of the loop as joined to its start. Lines build on earlier ones: the
 * length must stand before keys at frame 1 or later, and a track before its copy. follow() keeps
 * no state and takes values such as track() gives.
 */
#include "Motion.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <numbers>
#include <sstream>
#include <stdexcept>

namespace worldpack {
namespace {

constexpr double FRAMES_A_SECOND = 30;

double toNumber(const std::string& text)
{
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size())
        throw std::runtime_error("\"" + text + "\" is no number");
    return number;
}

// Looks at the characters only: "1-2" passes, and toNumber then throws instead of letting it count
// as a word.
bool isNumber(const std::string& text)
{
    return !text.empty() && text.find_first_not_of("-.0123456789") == std::string::npos;
}

} // namespace

Motion::Motion(std::string_view text)
{
    std::istringstream lines{std::string(text)};
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        try {
            readLine(std::string_view(line).substr(0, line.find('#')));
        } catch (const std::exception& error) {
            throw std::runtime_error("line " + std::to_string(number) + ": " + error.what());
        }
    }
    if (mLength < 1) throw std::runtime_error("there is no \"length\"");
    if (mDirections.empty()) throw std::runtime_error("there are no \"directions\"");
}

void Motion::readLine(std::string_view line)
{
    std::istringstream words{std::string(line)};
    std::string name, word;
    if (!(words >> name)) return;
    if (name == "length") {
        words >> word;
        mLength = static_cast<int>(toNumber(word));
    } else if (name == "directions") {
        while (words >> word) mDirections.push_back(word);
    } else {
        Keys& keys = mTracks[name];
        while (words >> word) {
            if (word == "=") { // left = right 12
                std::string from, shift = "0";
                words >> from >> shift;
                // The lookup above has made this track if it wasn't there. It must go, as merge()
                // would keep it instead of the copy. From here on keys refers to nothing, hence
                // the return.
                mTracks.erase(name);
                return copyShifted(name, from, toNumber(shift));
            }
            const std::size_t colon = word.find(':');
            const std::string frame = colon == std::string::npos ? "0" : word.substr(0, colon);
            const std::string value = word.substr(colon == std::string::npos ? 0 : colon + 1);
            // "12:3.5" is 3.5 at frame 12, "3.5" alone stands at frame 0, and "6:open" keeps its
            // word with 0 as the value.
            keys.push_back({toNumber(frame), isNumber(value) ? toNumber(value) : 0, value});
        }
        if (keys.empty()) throw std::runtime_error("\"" + name + "\" has no value");
        if (!std::ranges::is_sorted(keys, {}, &Key::frame) || keys.back().frame >= std::max(1, mLength))
            throw std::runtime_error("frames must rise, and stay below the length");
    }
}

// "leftFoot = rightFoot 12": everything of that name, so many frames later.
void Motion::copyShifted(const std::string& to, const std::string& from, double frames)
{
    std::map<std::string, Keys> copies;
    for (const auto& [name, keys] : mTracks) {
        if (!name.starts_with(from)) continue;
        Keys shifted = keys;
        // Wraps round the end: of 30 frames, a key at 20 moved by 12 lands on 2. It may then stand
        // behind later ones, hence the sorting.
        for (Key& key : shifted) key.frame = std::fmod(key.frame + frames, mLength);
        std::ranges::sort(shifted, {}, &Key::frame);
        copies[to + name.substr(from.size())] = std::move(shifted);
    }
    if (copies.empty()) throw std::runtime_error("\"" + from + "\" isn't there yet");
    mTracks.merge(copies);
}

// Between keys a cubic that never goes beyond them: movements rest at their ends and flow through
// what lies on the way.
std::vector<double> Motion::track(const std::string& name, double fallback) const
{
    std::vector<double> values(static_cast<std::size_t>(mLength), fallback);
    const auto found = mTracks.find(name);
    if (found == mTracks.end()) return values;
    const Keys& keys = found->second;
    const int count = static_cast<int>(keys.size());
    // Numbers go on beyond both ends: with keys at 0, 10 and 20 of 30 frames, key(-1) is at -10
    // and key(3) at 30. It reaches back one round and no further.
    const auto key = [&](int i) { // through all rounds
        const int round = i < 0 ? -1 : i / count;
        const Key& one = keys[static_cast<std::size_t>(i - round * count)];
        return std::pair(one.frame + round * mLength, one.value);
    };
    const auto slope = [&](int i) { return (key(i + 1).second - key(i).second) / (key(i + 1).first - key(i).first); };
    // The harmonic mean of the slopes on both sides, 1.5 for 1 and 3, stays near the flatter one
    // and so keeps the curve from overshooting. Where the direction turns or one side is flat, it
    // is 0.
    const auto tangent = [&](int i) {
        const double before = slope(i - 1), after = slope(i);
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    };
    // Must come before the loop: tangent(-1) needs key(-2), which is out of reach with a single
    // key.
    if (count == 1) return std::vector<double>(values.size(), keys.front().value);
    // Frame 0 may lie before the first key, and then runs from the last key of the round before.
    int i = -1;
    for (int frame = 0; frame < mLength; ++frame) {
        while (key(i + 1).first <= frame) ++i;
        const auto [start, from] = key(i);
        const auto [end, to] = key(i + 1);
        const double span = end - start, t = (frame - start) / span, u = 1 - t;
        values[static_cast<std::size_t>(frame)] = from * (1 + 2 * t) * u * u + to * t * t * (3 - 2 * t) +
                                                  span * (tangent(i) * t * u * u - tangent(i + 1) * t * t * u);
    }
    return values;
}

std::string Motion::wordAt(const std::string& name, int frame, const std::string& fallback) const
{
    const auto found = mTracks.find(name);
    if (found == mTracks.end()) return fallback;
    // The key before the first later one holds. Ahead of the first key, the last word of the round
    // before goes on: with 6:open 20:shut, frame 3 gives shut and frame 19 open.
    const auto next = std::ranges::upper_bound(found->second, static_cast<double>(frame), {}, &Key::frame);
    return next == found->second.begin() ? found->second.back().word : (next - 1)->word;
}

std::vector<double> follow(const std::vector<double>& holder, double swingsASecond, double damping)
{
    constexpr int STEPS = 8; // a frame
    const double angular = 2 * std::numbers::pi * swingsASecond, step = 1 / FRAMES_A_SECOND / STEPS;
    // Short loops get more rounds to settle: 30 frames take 5, 8 frames take 10. The holder must
    // not be empty.
    const int rounds = 3 + static_cast<int>(60 / holder.size()); // until every round is the same
    std::vector<double> result(holder.size());
    double value = holder.front(), speed = 0;
    for (int round = 0; round < rounds; ++round) {
        for (std::size_t frame = 0; frame < holder.size(); ++frame) {
            for (int i = 0; i < STEPS; ++i) {
                // The value moves by the speed just changed; stepping both from the old state
                // would feed energy into the swing.
                speed += (angular * angular * (holder[frame] - value) - 2 * damping * angular * speed) * step;
                value += speed * step;
            }
            result[frame] = value;
        }
    }
    return result;
}

} // namespace worldpack
