#pragma once

#include "Score.h"

#include "runtime/data/Bytes.h"

namespace worldpack {

constexpr int SAMPLE_RATE = 44100;

// Left and right in turn, -1..1.
using Samples = std::vector<float>;

Samples perform(const Score& score);
rt::Bytes writeWav(const Samples& samples);
rt::Bytes writeMp3(const Samples& samples);

} // namespace worldpack
