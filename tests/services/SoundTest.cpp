/*
 * Checks MixerDevice without sound output, on a clock that moves only when a test says so, which
 * makes positions exact to the millisecond. Effects are loaded by name from the test folder and
 * music from bytes; both give channels that report where they are and whether they still play. The
 * sound is built in code and lasts exactly 1000 ms, the number the expected positions are worked
 * out from.
 */
#include "FolderFixture.h"

#include "runtime/loop/Clock.h"
#include "runtime/sound/MixerDevice.h"

#include <limits>

using namespace rt;

namespace {

// A second of quiet.
std::string oneSecond()
{
    // Strings that hold zero bytes are given their length, as they would otherwise be cut at the
    // first zero.
    const std::string size("\x10\xB1\x02\x00", 4); // 176,400 bytes
    return "RIFF" + std::string("\x34\xB1\x02\x00", 4) + "WAVEfmt " +
           std::string("\x10\0\0\0\1\0\2\0\x44\xAC\0\0\x10\xB1\2\0\4\0\x10\0", 20) + "data" + size +
           std::string(176'400, '\0');
}

class SoundTest : public FolderTest {
protected:
    SoundTest() { write("beep.wav", oneSecond()); }
    SteppedClock clock;
    MixerDevice device{clock, folder, MixerDevice::Output::none};
};

TEST_F(SoundTest, AnEffectFollowsTheClock)
{
    const auto beep = device.effect("beep");
    ASSERT_TRUE(beep);
    EXPECT_EQ(beep->length(), 1000);
    // The second number counts repeats after the first pass. From 400 a pass lasts 600 ms, so
    // three of them end after 1800 ms.
    const auto once = beep->play(), thrice = beep->play(400, 2),
               endless = beep->play(0, std::numeric_limits<int>::max());
    clock.advance(700);
    EXPECT_EQ(once->position(), 700);
    // 600 of the 700 ms finish the first pass, and the other 100 count from 400 again.
    EXPECT_EQ(thrice->position(), 500); // repeats from where it started
    clock.advance(300);
    EXPECT_FALSE(once->playing());
    EXPECT_EQ(once->position(), 1000);
    EXPECT_TRUE(thrice->playing());
    // The clock now stands at 700 + 300 + 800 = 1800, the end of the third pass.
    clock.advance(800);
    EXPECT_FALSE(thrice->playing());
    clock.advance(1e9);
    EXPECT_TRUE(endless->playing());
    device.stopAll();
    EXPECT_FALSE(endless->playing());
}

TEST_F(SoundTest, MusicGoesOnWhereItWasStopped)
{
    const auto music = device.music(std::make_shared<const Bytes>(toBytes(oneSecond())));
    ASSERT_TRUE(music);
    const auto first = music->play(0, 5, 0.15);
    EXPECT_EQ(first->volume(), 0.15);
    clock.advance(1300);
    first->stop();
    clock.advance(1000);
    // 1300 ms are one whole pass and 300 of the next. The second that went by after the stop
    // doesn't count.
    EXPECT_EQ(first->position(), 300);
    const auto second = music->play(first->position(), 5);
    clock.advance(800);
    // 300 + 800 = 1100 is 100 past the end. An effect would have gone back to its start at 300 and
    // stand at 400.
    EXPECT_EQ(second->position(), 100); // repeats from the beginning
    const auto third = music->play();
    // Starting music ends the music that was playing, whereas effects sound together.
    EXPECT_FALSE(second->playing());
    EXPECT_TRUE(third->playing());
}

TEST_F(SoundTest, WhatIsMissingOrBrokenIsNoSound)
{
    write("broken.ogg", "OggS nonsense");
    // Each of these gives an empty result, not an exception, so a caller has to test it before
    // playing.
    for (const char* name : {"none", "broken", "", "../beep"}) EXPECT_FALSE(device.effect(name)) << name;
    EXPECT_FALSE(device.music(std::make_shared<const Bytes>(toBytes("nonsense"))));
    EXPECT_FALSE(device.music(nullptr));
}

TEST_F(SoundTest, ChannelsAreLimitedAndFreedAndOutliveTheDevice)
{
    auto other = std::make_unique<MixerDevice>(clock, folder, MixerDevice::Output::none);
    const auto beep = other->effect("beep");
    std::shared_ptr<SoundChannel> channel;
    // The assignment inside the check is meant: it keeps the last channel for use below. The
    // device gives out 32 at once, and a further play gives none until the sounds have ended.
    for (int i = 0; i < 32; ++i) ASSERT_TRUE(channel = beep->play());
    EXPECT_FALSE(beep->play());
    clock.advance(1000);
    EXPECT_TRUE(channel = beep->play());
    // Channels and effects may be held longer than their device. They then have to be quiet and
    // still accept calls.
    other.reset();
    EXPECT_FALSE(channel->playing());
    channel->setVolume(1);
    channel->stop();
    EXPECT_FALSE(beep->play());
}

} // namespace
