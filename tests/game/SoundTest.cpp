/*
 * Tests the sound controller against a fake device and canned downloads. Effects are asked for by
 * name and music by address; the fake server answers a music address with its file name as the
 * bytes, and the device turns those bytes back into the name of a channel, so heard() can list
 * what is audible by readable names. The controller is used through static calls, so the fixture
 * resets it when a test ends. Music needs run() after the request, because it arrives as a
 * download.
 */
#include "runtime/sound/Sound.h"

#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Components/OptionsComp/SoundComponent.h"
#include "game/Controllers/SoundController.h"
#include "game/utils/GlobalEvents.h"
#include "link/ServerFixture.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/MovieClip.h"
#include <pugixml.hpp>

using game::SoundController;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Playing : rt::SoundChannel {
    explicit Playing(std::string what_, double volume_) : what(std::move(what_)), loudness(volume_) {}
    double position() const override { return 0; }
    double volume() const override { return loudness; }
    void setVolume(double value) override { loudness = value; }
    void stop() override { isPlaying = false; }
    bool playing() const override { return isPlaying; }
    std::string what;
    double loudness;
    bool isPlaying = true;
};

// Remembers what plays; every name but "missing" is a sound.
struct FakeDevice : rt::SoundDevice {
    struct FakeSound : rt::Sound {
        FakeSound(FakeDevice& device_, std::string name_) : device(device_), name(std::move(name_)) {}
        std::shared_ptr<rt::SoundChannel> play(double, int, double volume) override
        {
            // Channels stay in the list after they stop and heard() sorts them out, so names come
            // in the order of starting.
            return device.channels.emplace_back(std::make_shared<Playing>(name, volume));
        }
        double length() const override { return 1000; }
        FakeDevice& device;
        std::string name;
    };
    std::shared_ptr<rt::Sound> effect(const std::string& name) override
    {
        return name == "missing" ? nullptr : std::make_shared<FakeSound>(*this, name);
    }
    std::shared_ptr<rt::Sound> music(rt::SharedBytes bytes) override
    {
        return std::make_shared<FakeSound>(*this, std::string(rt::asText(*bytes)));
    }
    void stopAll() override
    {
        for (const auto& channel : channels) channel->stop();
    }
    double masterVolume() const override { return 1; }
    void setMasterVolume(double) override {}

    // Audible means neither stopped nor at volume 0, so a test can't tell from this whether silent
    // music was stopped or turned down.
    std::vector<std::string> heard() const
    {
        std::vector<std::string> names;
        for (const auto& channel : channels)
            if (channel->isPlaying && channel->loudness > 0) names.push_back(channel->what);
        return names;
    }
    std::vector<std::shared_ptr<Playing>> channels;
};

} // namespace

class SoundTest : public ServerTest {
protected:
    SoundTest()
    {
        runtime.sound = device;
        http->answer = [this](const rt::HttpRequest& request) -> std::optional<std::string> {
            // Cuts off the 11 characters of the scheme and the host with its slash, which leaves
            // "1.mp3" or "Sound/intro.mp3" as the body.
            return request.url.ends_with(".mp3") ? request.url.substr(11) : serve(request);
        };
        start();
    }
    ~SoundTest() override { SoundController::reset(); }

    void playMusic(const char* file)
    {
        SoundController::setMusicURL(std::string("http://cdn/") + file);
        run(50);
    }
    std::shared_ptr<FakeDevice> device = std::make_shared<FakeDevice>();
};

TEST_F(SoundTest, SwitchingEffectsOffLetsThePlayingOneEnd)
{
    SoundController::playSoundEffect("a");
    SoundController::playSoundEffect("a"); // in the same frame: once is enough
    SoundController::playSoundEffect("missing");
    SoundController::playSoundEffect("silent", 0);
    // From here on new effects are refused, but the channel of "a" goes on.
    SoundController::setSoundEffectsOn(false);
    SoundController::playSoundEffect("b");
    EXPECT_THAT(device->heard(), ElementsAre("a"));
}

TEST_F(SoundTest, ANewTrackReplacesAllThatSoundsAndStaysSilentWhenMusicIsOff)
{
    playMusic("1.mp3");
    SoundController::playSoundEffect("a");
    // The new track stops the effect as well as the old track.
    playMusic("2.mp3");
    EXPECT_THAT(device->heard(), ElementsAre("2.mp3"));
    EXPECT_EQ(SoundController::musicUrl(), "http://cdn/2.mp3");

    SoundController::setMusicOn(false);
    // The track is chosen while music is off, and switching music on makes it audible without
    // another request by the caller.
    playMusic("3.mp3");
    EXPECT_THAT(device->heard(), IsEmpty());
    SoundController::setMusicOn(true);
    EXPECT_THAT(device->heard(), ElementsAre("3.mp3"));
}

TEST_F(SoundTest, TheTrackAskedForLastPlaysWhicheverArrivesFirst)
{
    http->holding = true;
    SoundController::setMusicURL("http://cdn/slow.mp3");
    SoundController::setMusicURL("http://cdn/quick.mp3");
    run(50);
    // The replies are let go in the reverse order of the requests; "slow.mp3", arriving last, must
    // not replace the track chosen after it.
    for (const char* file : {"quick.mp3", "slow.mp3"}) {
        http->release(file);
        run(50);
    }
    EXPECT_THAT(device->heard(), ElementsAre("quick.mp3"));
}

TEST_F(SoundTest, TheBackgroundIsSilentAndForgetsNoChoice)
{
    SoundController::saveState(SoundController::BACKGROUND_SOUND_TYPE, false);
    SoundController::suspendAudio();
    // Suspending twice for the same reason counts once: the single resume below ends it.
    SoundController::suspendAudio();
    playMusic("1.mp3");
    SoundController::playSoundEffect("a");
    EXPECT_THAT(device->heard(), IsEmpty());
    SoundController::resumeAudio();
    // The music is still switched off by choice, and the effect asked for during the suspension
    // isn't made up for.
    EXPECT_THAT(device->heard(), IsEmpty());
    EXPECT_EQ(SoundController::getState(SoundController::BACKGROUND_SOUND_TYPE), "false");
    SoundController::playSoundEffect("b");
    EXPECT_THAT(device->heard(), ElementsAre("b"));

    // An advertisement stays silent when the game comes back from the background.
    SoundController::suspendAudio(SoundController::Silence::advertisement);
    SoundController::suspendAudio();
    SoundController::resumeAudio();
    SoundController::playSoundEffect("c");
    // The advertisement still holds, so "c" is not played; "b" began before the suspension, and
    // its channel is left as it was.
    EXPECT_THAT(device->heard(), ElementsAre("b"));
    SoundController::resumeAudio(SoundController::Silence::advertisement);
    SoundController::playSoundEffect("d");
    EXPECT_THAT(device->heard(), ElementsAre("b", "d"));
}

TEST_F(SoundTest, EachDistrictHasItsMusicAndThePlayersOwnRoomKeepsIt)
{
    const auto clip = [] { return std::make_shared<rt::MovieClip>(); };
    const auto musicOn = clip(), musicOff = clip();
    const game::SoundComponent component(clip(), clip(), musicOn, musicOff);
    downloads().setCdnLocation("http://cdn/");
    // The order matters, since the room named Private keeps the district visited before it. The
    // part before the underscore names the district: Slnt_Pier plays Slnt, and so does the Private
    // after it. The tutorial leaves no district behind, so the first Private gets Vesk.
    const struct {
        const char* room;
        const char* music;
    } visits[] = {{"TutorialMarrowby", "intro"}, {"Private", "Vesk"},     {"Slnt_Pier", "Slnt"},
                  {"Private", "Slnt"},           {"Vesk_Bakery", "Vesk"}, {"Vesk_Mill", "Vesk"}};
    for (const auto& visit : visits) {
        pugi::xml_document file;
        file.append_child("room").append_attribute("name") = visit.room;
        game::RoomData room(file.first_child());
        // The event is given a pointer to the local room, which ends with this round of the loop.
        game::GlobalEvents::dispatchEvent(game::RoomEvent(game::RoomEvent::ROOM_BACKGROUND_LOADED, &room));
        run(50);
        EXPECT_EQ(SoundController::musicUrl(), std::string("http://cdn/Sound/") + visit.music + ".mp3") << visit.room;
    }
    // The clip called musicOn is hidden while music is on; clicking the other one switches the
    // music off and shows it.
    EXPECT_FALSE(musicOn->visible());
    musicOff->dispatchEvent(rt::MouseEvent(rt::MouseEvent::CLICK, {}, false));
    EXPECT_TRUE(musicOn->visible());
    EXPECT_THAT(device->heard(), IsEmpty());
}
