#pragma once

#include "Synth.h"

namespace worldpack {

// All effects are heard equally loud beside one another, and so is all music.
enum class Loudness { effect, music };

void level(Samples& samples, Loudness loudness);

} // namespace worldpack
