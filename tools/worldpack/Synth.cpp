#include "Synth.h"

#include "Loudness.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <complex>
#include <numbers>

namespace worldpack {
namespace {

constexpr double TAU = 2 * std::numbers::pi;
constexpr double SILENCE = 6.9; // time constants until a sound has faded to a thousandth

// The same for every run, so that the same score gives the same bytes.
class Noise {
public:
    float next()
    {
        mState = mState * 1664525 + 1013904223;
        return static_cast<float>(static_cast<std::int32_t>(mState)) / 2147483648.0F;
    }

private:
    std::uint32_t mState = 1;
};

double envelope(const Instrument& instrument, double time, double length)
{
    const double held = std::min(time, length);
    double level = held < instrument.attack
                       ? held / instrument.attack
                       : instrument.sustain + (1 - instrument.sustain) *
                                                  std::exp(-(held - instrument.attack) * SILENCE / instrument.decay);
    if (time > length) level *= std::exp(-(time - length) * SILENCE / instrument.release);
    return level;
}

// How long a note is heard after its start.
double soundingTime(const Note& note)
{
    const Instrument& instrument = note.instrument;
    const double free = instrument.attack + instrument.decay;
    return instrument.sustain > 0 ? note.length + instrument.release : std::min(free, note.length + instrument.release);
}

// Half tones off the written tone.
double bend(const Instrument& instrument, double time)
{
    double result = instrument.slide * std::exp(-time * SILENCE / instrument.slideTime);
    if (instrument.vibrato > 0) result += instrument.vibrato * std::sin(TAU * 5 * time) * std::min(time * 2, 1.0);
    return result;
}

// A string that a finger has drawn aside near one end.
std::vector<double> partialsOfString(double bright)
{
    constexpr double FINGER = 0.18; // share of the string
    std::vector<double> result;
    for (double k = 1; k <= 30; ++k) {
        const double shape = std::sin(TAU / 2 * k * FINGER) / std::sin(TAU / 2 * FINGER) / k;
        result.push_back(shape * std::pow(std::clamp(bright, 0.02, 1.0), (k - 1) / 3));
    }
    return result;
}

std::vector<float> partials(const Note& note, std::size_t count)
{
    constexpr std::size_t STEP = 64; // samples between changes of pitch and strength
    const Instrument& instrument = note.instrument;
    const bool isString = instrument.source == Instrument::Source::pluck;
    const std::vector<double> strengths = isString ? partialsOfString(instrument.bright) : instrument.partials;
    const double damping = (isString ? 3 : 1) / instrument.decay;
    std::vector<float> result(count);
    for (std::size_t k = 0; k < strengths.size(); ++k) {
        const double frequency = note.frequency * std::pow(static_cast<double>(k + 1), instrument.stretch);
        if (strengths[k] == 0 || frequency > SAMPLE_RATE * 0.45) continue;
        std::complex<double> swing = 1;
        for (std::size_t first = 0; first < count; first += STEP) {
            const double time = static_cast<double>(first) / SAMPLE_RATE;
            const auto turn = std::polar(1.0, TAU * frequency * std::exp2(bend(instrument, time) / 12) / SAMPLE_RATE);
            // High partials die first.
            const double strength = strengths[k] * std::exp(-time * static_cast<double>(k) * damping);
            for (std::size_t i = first; i < std::min(first + STEP, count); ++i) {
                result[i] += static_cast<float>(strength * swing.imag());
                swing *= turn;
            }
        }
    }
    return result;
}

std::vector<float> bandOfNoise(const Note& note, std::size_t count)
{
    std::vector<float> result(count);
    Noise noise;
    double low = 0;
    double band = 0;
    for (std::size_t i = 0; i < count; ++i) {
        const double place = static_cast<double>(i) / static_cast<double>(count);
        const double frequency = note.instrument.from * std::pow(note.instrument.to / note.instrument.from, place);
        const double step = 2 * std::sin(TAU / 2 * std::min(frequency / SAMPLE_RATE, 0.15));
        low += step * band;
        band += step * (noise.next() - low - 0.6 * band);
        result[i] = static_cast<float>(band);
    }
    return result;
}

// A small room: echoes of several lengths that feed one another, a little different left and right.
class Room {
public:
    std::array<float, 2> next(float left, float right)
    {
        constexpr std::array<std::size_t, 4> LENGTHS{1557, 1999, 2473, 3109};
        std::array<float, 4> out;
        float sum = 0;
        for (std::size_t i = 0; i < 4; ++i) {
            if (mLines[i].empty()) mLines[i].resize(LENGTHS[i]);
            out[i] = mLines[i][mTime % LENGTHS[i]];
            mSoft[i] += 0.55F * (out[i] - mSoft[i]);
            sum += mSoft[i];
        }
        for (std::size_t i = 0; i < 4; ++i) {
            mLines[i][mTime % LENGTHS[i]] = (i % 2 == 0 ? left : right) + 0.74F * (mSoft[i] - 0.5F * sum);
        }
        ++mTime;
        return {out[0] + out[2] * 0.7F, out[1] + out[3] * 0.7F};
    }

private:
    std::array<std::vector<float>, 4> mLines;
    std::array<float, 4> mSoft{};
    std::size_t mTime = 0;
};

void addRoom(Samples& dry, const Samples& send)
{
    Room room;
    for (std::size_t i = 0; i < dry.size(); i += 2) {
        const auto [left, right] = room.next(send[i], send[i + 1]);
        dry[i] += left;
        dry[i + 1] += right;
    }
}

} // namespace

Samples perform(const Score& score)
{
    const std::size_t length = static_cast<std::size_t>(score.length * SAMPLE_RATE);
    constexpr double ECHO = 1.5; // seconds
    double end = score.length;
    for (const Note& note : score.notes) end = std::max(end, note.start + soundingTime(note));
    Samples dry(2 * static_cast<std::size_t>((end + ECHO) * SAMPLE_RATE));
    Samples send(dry.size());

    for (const Note& note : score.notes) {
        const std::size_t count = static_cast<std::size_t>(soundingTime(note) * SAMPLE_RATE);
        const bool isNoise = note.instrument.source == Instrument::Source::noise;
        const std::vector<float> voice = isNoise ? bandOfNoise(note, count) : partials(note, count);
        const std::size_t first = static_cast<std::size_t>(note.start * SAMPLE_RATE);
        const double angle = (note.instrument.pan + 1) * TAU / 8;
        const std::array sides{static_cast<float>(std::cos(angle)), static_cast<float>(std::sin(angle))};
        const float room = static_cast<float>(note.instrument.room);
        for (std::size_t i = 0; i < count; ++i) {
            const double level = note.loudness * note.instrument.gain *
                                 envelope(note.instrument, static_cast<double>(i) / SAMPLE_RATE, note.length);
            for (std::size_t side = 0; side < 2; ++side) {
                const float value = voice[i] * static_cast<float>(level) * sides[side];
                dry[2 * (first + i) + side] += value;
                send[2 * (first + i) + side] += value * room;
            }
        }
    }
    addRoom(dry, send);

    if (score.loop) {
        for (std::size_t i = 2 * length; i < dry.size(); ++i) dry[i % (2 * length)] += dry[i];
        dry.resize(2 * length);
    }
    level(dry, score.loop ? Loudness::music : Loudness::effect);
    // An effect ends where it can't be heard any more.
    const auto isHeard = [](float value) { return std::abs(value) > 0.002F; };
    if (!score.loop) {
        const auto last = std::find_if(dry.rbegin(), dry.rend(), isHeard);
        dry.resize(static_cast<std::size_t>(dry.rend() - last + 1) / 2 * 2);
    }
    return dry;
}

} // namespace worldpack
