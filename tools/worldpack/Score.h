#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace worldpack {

// How an instrument sounds; see world/sounds/README.md for what each word of a score means.
struct Instrument {
    enum class Source { partials, pluck, noise };

    Source source = Source::partials;
    std::vector<double> partials{1};                              // strength of the tone, its octave, ...
    double stretch = 1;                                           // above 1 the partials lie apart like a bell's
    double bright = 0.5;                                          // how much of its high partials a plucked string has
    double from = 1000, to = 1000;                                // Hz: the band that noise is cut to
    double attack = 0.005, decay = 1, sustain = 0, release = 0.1; // seconds; sustain is a level
    double slide = 0, slideTime = 0.1;                            // starts so many half tones off
    double vibrato = 0;                                           // half tones
    double gain = 0.5, pan = 0, room = 0.2;
};

struct Note {
    double start = 0; // seconds
    double length = 0;
    double frequency = 0; // Hz
    double loudness = 1;
    Instrument instrument;
};

// A piece of music or an effect, as its text says.
struct Score {
    std::vector<Note> notes;
    double length = 0; // seconds
    bool loop = false; // what sounds on after the end is heard at the beginning
};

Score parseScore(std::string_view text); // throws naming the line

} // namespace worldpack
