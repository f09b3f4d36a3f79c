#include "Synth.h"

#include <lame/lame.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>
#include <string_view>

namespace worldpack {

rt::Bytes writeWav(const Samples& samples)
{
    rt::Bytes out;
    const auto put = [&](std::uint32_t value, int bytes) {
        for (int i = 0; i < bytes; ++i) out.push_back(static_cast<std::uint8_t>(value >> (8 * i)));
    };
    const auto tag = [&](std::string_view text) {
        for (const char letter : text) out.push_back(static_cast<std::uint8_t>(letter));
    };
    const auto dataSize = static_cast<std::uint32_t>(samples.size() * 2);
    constexpr std::uint32_t CHANNELS = 2;
    tag("RIFF");
    put(36 + dataSize, 4);
    tag("WAVE");
    tag("fmt ");
    put(16, 4);
    put(1, 2); // plain samples
    put(CHANNELS, 2);
    put(SAMPLE_RATE, 4);
    put(SAMPLE_RATE * CHANNELS * 2, 4);
    put(CHANNELS * 2, 2);
    put(16, 2);
    tag("data");
    put(dataSize, 4);
    for (const float sample : samples) {
        put(static_cast<std::uint16_t>(std::lround(std::clamp(sample, -1.0F, 1.0F) * 32767)), 2);
    }
    return out;
}

rt::Bytes writeMp3(const Samples& samples)
{
    const std::unique_ptr<lame_global_flags, decltype(&lame_close)> lame(lame_init(), lame_close);
    lame_set_in_samplerate(lame.get(), SAMPLE_RATE);
    lame_set_num_channels(lame.get(), 2);
    lame_set_VBR(lame.get(), vbr_default);
    lame_set_VBR_quality(lame.get(), 4);
    if (lame_init_params(lame.get()) < 0) throw std::runtime_error("the encoder refuses its settings");

    const int frames = static_cast<int>(samples.size() / 2);
    rt::Bytes out(static_cast<std::size_t>(frames) * 5 / 4 + 2 * 7200);
    const int written = lame_encode_buffer_interleaved_ieee_float(lame.get(), samples.data(), frames, out.data(),
                                                                  static_cast<int>(out.size()));
    if (written < 0) throw std::runtime_error("the encoder failed");
    const int rest = lame_encode_flush(lame.get(), out.data() + written, static_cast<int>(out.size()) - written);
    out.resize(static_cast<std::size_t>(written + std::max(rest, 0)));
    // The first frame tells players how much silence the encoding has added at both ends.
    lame_get_lametag_frame(lame.get(), out.data(), out.size());
    return out;
}

} // namespace worldpack
