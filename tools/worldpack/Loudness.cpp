#include "Loudness.h"

#include <ebur128.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>

namespace worldpack {
namespace {

constexpr double EFFECT_LUFS = -19, MUSIC_LUFS = -12;
constexpr float CEILING = 0.9F;

struct Meter {
    Meter() : state(ebur128_init(2, SAMPLE_RATE, EBUR128_MODE_I)) {}
    ~Meter() { ebur128_destroy(&state); }
    void hear(const Samples& samples) { ebur128_add_frames_float(state, samples.data(), samples.size() / 2); }
    ebur128_state* state;
};

double loudnessOfAll(const Samples& samples)
{
    Meter meter;
    meter.hear(samples);
    double result = 0;
    ebur128_loudness_global(meter.state, &result);
    return result;
}

// Of the loudest moment: a short click needs more than a long tone to be heard as well.
double loudnessOfPeak(const Samples& samples)
{
    constexpr std::size_t MOMENT = SAMPLE_RATE / 20 * 2;
    Meter meter;
    double result = -HUGE_VAL;
    Samples heard(samples);
    heard.resize(samples.size() + 8 * MOMENT); // the meter looks back on eight moments
    for (std::size_t first = 0; first < heard.size(); first += MOMENT) {
        const auto begin = heard.begin() + static_cast<std::ptrdiff_t>(first);
        meter.hear({begin, begin + static_cast<std::ptrdiff_t>(std::min(MOMENT, heard.size() - first))});
        double now = 0;
        ebur128_loudness_momentary(meter.state, &now);
        result = std::max(result, now);
    }
    return result;
}

// Turns down for a moment what would be cut off.
void limit(Samples& samples)
{
    constexpr std::size_t BLOCK = 256; // samples: about 3 ms
    std::vector<float> gains(samples.size() / BLOCK + 2, 1.0F);
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const float gain = CEILING / std::max(std::abs(samples[i]), CEILING);
        // Both ends of the block, since the gain glides from one to the other.
        for (float* end = &gains[i / BLOCK]; end != &gains[i / BLOCK] + 2; ++end) *end = std::min(*end, gain);
    }
    constexpr float RECOVERY = 0.02F; // a block
    for (std::size_t i = 1; i < gains.size(); ++i) gains[i] = std::min(gains[i], gains[i - 1] + RECOVERY);
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const float place = static_cast<float>(i % BLOCK) / BLOCK;
        samples[i] *= gains[i / BLOCK] + place * (gains[i / BLOCK + 1] - gains[i / BLOCK]);
    }
}

} // namespace

void level(Samples& samples, Loudness loudness)
{
    const bool isMusic = loudness == Loudness::music;
    const double now = isMusic ? loudnessOfAll(samples) : loudnessOfPeak(samples);
    if (!std::isfinite(now)) return; // silence
    const auto gain = static_cast<float>(std::pow(10, ((isMusic ? MUSIC_LUFS : EFFECT_LUFS) - now) / 20));
    for (float& value : samples) value *= gain;
    limit(samples);
}

} // namespace worldpack
