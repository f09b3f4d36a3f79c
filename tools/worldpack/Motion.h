#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace worldpack {

// A movement as it is written down: values that run through time, 30 frames a second, over and
// over. See world/characters/README.md.
class Motion {
public:
    explicit Motion(std::string_view text); // throws naming the line

    int length() const { return mLength; } // frames
    const std::vector<std::string>& directions() const { return mDirections; }

    // At every frame. Between its keys a value swings; what isn't written down keeps the fallback.
    std::vector<double> track(const std::string& name, double fallback = 0) const;
    // Names change at their frames.
    std::string wordAt(const std::string& name, int frame, const std::string& fallback) const;

private:
    struct Key {
        double frame;
        double value;
        std::string word;
    };
    using Keys = std::vector<Key>;

    void readLine(std::string_view line);
    void copyShifted(const std::string& to, const std::string& from, double frames);

    int mLength = 0;
    std::vector<std::string> mDirections;
    std::map<std::string, Keys> mTracks;
};

// What hangs on a spring while its holder moves so: it comes late and swings on.
std::vector<double> follow(const std::vector<double>& holder, double swingsASecond, double damping);

} // namespace worldpack
