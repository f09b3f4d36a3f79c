/*
 * Checks the downloader: where it looks for a file, how many transfers run at once, how often it
 * tries, and what it does when content is damaged or the line is gone. A test sets the answers of
 * a fake network, asks for files with a callback and an owner, and lets the loop run. What the
 * callbacks got and how many requests were made then tell whether the package, the disk or the
 * network served the file. Holding the answers back keeps transfers open while more requests come
 * in.
 */
#include "LinkFixture.h"

#include "game/utils/Download/ICacheManager.h"
#include "runtime/data/Zip.h"
#include "runtime/display/Image.h"
#include "runtime/display/MovieClip.h"

#include <fstream>

using namespace game;
using testing::ElementsAre;

namespace {

// Names go into the archive just as given, so a test can also pack one that leads out of its
// folder.
std::string zip(const std::vector<std::pair<std::string, std::string>>& files)
{
    std::vector<rt::ZipEntry> entries;
    for (const auto& [name, text] : files)
        entries.push_back({name, std::make_shared<const rt::Bytes>(rt::toBytes(text))});
    return std::string(rt::asText(rt::writeZip(entries)));
}

class DownloadTest : public LinkTest {
protected:
    // Asks for an asset and remembers what came: "-" for nothing.
    void load(const std::string& path, int priority = 0)
    {
        // Results are added in the order in which the callbacks run, which needn't be the order of
        // the requests.
        downloads().loadCdnFile(
            path, &owner,
            [this](const Content& content) { got.push_back(content ? std::string(content.text()) : "-"); }, priority);
    }
    std::vector<std::string> got;
};

TEST_F(DownloadTest, OneTransferServesEveryCallerOfAnAddress)
{
    http->answer = [](const auto&) { return "bytes"; };
    // Keeps the first transfer open while the second caller arrives. Answered at once, the second
    // could be served from the disk and prove nothing about sharing.
    http->holding = true;
    load("a.mp3");
    load("a.mp3");
    run();
    http->release();
    run();
    EXPECT_THAT(http->urls(), ElementsAre("http://cdn/assets/a.mp3"));
    EXPECT_THAT(got, ElementsAre("bytes", "bytes"));

    load("a.mp3"); // now from the disk
    run();
    EXPECT_EQ(http->requests.size(), 1);
    EXPECT_EQ(got.size(), 3);
}

TEST_F(DownloadTest, NothingIsCalledOnceItsOwnerIsGone)
{
    auto gone = std::make_unique<Listener>();
    // The owner goes before the loop runs, so the request is under way when nobody is left to
    // call. The callback fails the test if it runs at all.
    downloads().loadCdnFile("a.mp3", gone.get(), [](const Content&) { FAIL(); });
    gone.reset();
    run();
}

TEST_F(DownloadTest, ThirtyRunAndTheMostUrgentOfTheRestComesNext)
{
    http->holding = true;
    // Takes up all thirty places, so whatever is asked for next has to wait.
    for (int i = 0; i < 30; ++i) load("running" + std::to_string(i));
    run();
    // Asked for first but started last: an ordinary text comes after the assets.
    downloads().loadText("http://server/command", &owner, [](const Content&) {});
    load("ordinary1");
    load("ordinary2");
    // A smaller number is more urgent, so -3 goes ahead of the two with 0, which keep their own
    // order.
    load("ahead", -3);
    run();
    EXPECT_EQ(http->requests.size(), 30);
    http->answer = [](const auto&) { return "x"; };
    for (int i = 0; i < 4; ++i) {
        // Frees one place at a time, so that the waiting requests start singly and their order can
        // be read from the list.
        http->release(1);
        run();
    }
    std::vector<std::string> next = http->urls();
    next.erase(next.begin(), next.begin() + 30);
    EXPECT_THAT(next, ElementsAre("http://cdn/assets/ahead", "http://cdn/assets/ordinary1",
                                  "http://cdn/assets/ordinary2", "http://server/command"));
}

TEST_F(DownloadTest, ACompressibleAssetIsLookedForAsAnArchiveFirst)
{
    // The endings decide what the server has: an archive, only the plain file, or an archive that
    // can't be read beside a good plain file. The return type is spelled out because the branches
    // return different types.
    http->answer = [](const rt::HttpRequest& request) -> std::optional<std::string> {
        if (request.url.ends_with("/zipped.atf.zip")) return zip({{"zipped.atf", "pixels"}});
        if (request.url.ends_with("/plain.atf")) return "plain pixels";
        if (request.url.ends_with("/broken.amf.zip")) return "no archive";
        if (request.url.ends_with("/broken.amf")) return "data";
        return std::nullopt;
    };
    load("Rooms/zipped.atf");
    run();
    EXPECT_EQ(http->requests.size(), 1);
    load("Rooms/zipped.atf");
    run();
    EXPECT_EQ(http->requests.size(), 1) << "the archive was kept";

    load("Rooms/plain.atf");
    run();
    // The 1 is the request for the zipped file above; six for plain.atf.zip and one for plain.atf
    // make 8.
    EXPECT_EQ(http->requests.size(), 1 + 6 + 1) << "six attempts at the archive, one at the file";

    // Here the archive does arrive but can't be unpacked, and that too must lead on to the plain
    // file.
    load("Rooms/broken.amf");
    run();
    EXPECT_THAT(got, ElementsAre("pixels", "pixels", "plain pixels", "data"));
}

TEST_F(DownloadTest, APackagedAssetNeedsNoNetwork)
{
    // Gives reports an address to go to, so that their absence at the end means something.
    Reporter::instance().setCodeLocation("http://reports");
    write("package/assets/Resources/Icons/a.txt", "packaged");
    load("Icons/a.txt");
    run();
    EXPECT_THAT(got, ElementsAre("packaged"));
    EXPECT_TRUE(http->requests.empty());
    EXPECT_TRUE(http->reports.empty()) << "nothing was requested, so nothing was received";
}

TEST_F(DownloadTest, AnUnreadableCachedPictureGivesWayToTheNetwork)
{
    // The file is there but is no picture, so finding it isn't enough; it has to be decoded before
    // it counts.
    write("cache/Resources/Icons/a.png", "no picture");
    rt::Image image(2, 1);
    http->answer = [png = rt::encodePng(image)](const auto&) { return std::string(rt::asText(png)); };
    int width = 0;
    downloads().loadCdnFile("Icons/a.png", &owner, [&](const Content& content) { width = content.image()->width; });
    run();
    // The served picture is 2 wide, so the width tells that the caller got that one.
    EXPECT_EQ(width, 2);
    EXPECT_EQ(http->requests.size(), 1);
}

TEST_F(DownloadTest, EveryCallerOfAClipGetsOneOfItsOwn)
{
    http->answer = [](const auto&) {
        return R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><rect id="mainSymbol" width="9" height="9"/></svg>)";
    };
    std::vector<std::shared_ptr<rt::MovieClip>> clips;
    for (int i = 0; i < 2; ++i)
        downloads().loadCdnFile("Items/a.svg", &owner,
                                [&](const Content& content) { clips.push_back(content.clip()); });
    run();
    ASSERT_EQ(clips.size(), 2);
    ASSERT_TRUE(clips[0] && clips[1]);
    EXPECT_TRUE(clips[0]->getChildByName("mainSymbol"));
    // Equal pointers would mean that both callers share one clip and its state.
    EXPECT_NE(clips[0], clips[1]);
}

// No answer is set, so every attempt fails and the requests add up over the test: 6 for an asset,
// 11 for a text, 11 for a zip and 3 for a pack, 31 in all. Each caller is still called once, with
// nothing.
TEST_F(DownloadTest, AttemptsDependOnTheKindOfRequest)
{
    const auto done = [this](const Content& content) { got.push_back(content ? "?" : "-"); };
    load("a.mp3");
    run();
    EXPECT_EQ(http->requests.size(), 6);
    downloads().loadText("http://server/a", &owner, done);
    run();
    EXPECT_EQ(http->requests.size(), 6 + 11);
    downloads().loadZip("http://server/a.zip", &owner, done);
    run();
    EXPECT_EQ(http->requests.size(), 6 + 11 + 11);
    downloads().loadZipPack("http://server/pack.zip", &owner, done);
    run();
    EXPECT_EQ(http->requests.size(), 6 + 11 + 11 + 3);
    EXPECT_THAT(got, ElementsAre("-", "-", "-", "-"));
}

TEST_F(DownloadTest, ARunningGameWaitsForItsLine)
{
    http->answer = [](const auto&) { return "x"; };
    // Until waitForLine is called a missing line counts as a failure, so the first request ends
    // empty-handed.
    http->isLineGone = true;
    load("at the start.mp3");
    run();
    EXPECT_THAT(got, ElementsAre("-"));

    downloads().waitForLine();
    load("a.mp3");
    // After a minute without a line the request is still open, and it is served once the line is
    // back.
    run(60'000);
    EXPECT_EQ(got.size(), 1);
    http->isLineGone = false;
    run(10'000);
    EXPECT_THAT(got, ElementsAre("-", "x"));

    http->isLineGone = true;
    load("b.mp3");
    // Gives up within 80 seconds, after 60 weren't enough above, so the limit lies between the
    // two.
    run(80'000);
    EXPECT_THAT(got, ElementsAre("-", "x", "-")) << "not for ever";

    // While the game is inactive the wait isn't counted: 200 seconds pass without the request
    // being given up, and it is served after the return.
    runtime.dispatchEvent(rt::Event("deactivate"));
    load("c.mp3");
    run(200'000);
    EXPECT_EQ(got.size(), 3) << "nobody sees the game";
    http->isLineGone = false;
    runtime.dispatchEvent(rt::Event("activate"));
    run();
    EXPECT_EQ(got.size(), 4);
}

TEST_F(DownloadTest, ACallbackThatThrowsStopsNoOther)
{
    http->answer = [](const auto&) { return "x"; };
    http->holding = true;
    // Both requests share the held transfer, so the second callback runs after one that has thrown
    // and must still get its bytes.
    downloads().loadCdnFile("a.mp3", &owner, [](const Content&) { throw std::runtime_error("oops"); });
    load("a.mp3");
    run();
    http->release();
    run();
    EXPECT_THAT(got, ElementsAre("x"));
}

// What a file is good for shows only where it is used.
TEST_F(DownloadTest, WhatItsCallerRejectsIsFetchedAnewAtOnce)
{
    // Once the server has a good file, once the same damaged one, to show that fetching anew
    // happens one time and doesn't go round for ever.
    for (const bool isMended : {true, false}) {
        http->requests.clear();
        got.clear();
        write("cache/Resources/a.mp3", "damaged");
        http->answer = [isMended](const auto&) { return isMended ? "music" : "damaged"; };
        downloads().loadCdnFile("a.mp3", &owner, [this](const Content& content) {
            got.emplace_back(content ? content.text() : "-");
            // A callback rejects its content by throwing. It is then called again with the file
            // from the network.
            if (content.text() == "damaged") throw std::runtime_error("no sound");
        });
        run(60);
        EXPECT_EQ(http->requests.size(), 1);
        // Good server: the damaged copy from the disk, then the music. Bad server: damaged twice,
        // then nothing. One request is made either way.
        EXPECT_EQ(got, isMended ? std::vector<std::string>({"damaged", "music"})
                                : std::vector<std::string>({"damaged", "damaged", "-"}));
        // A file that was rejected to the end must not stay in the cache, or the next start would
        // meet it again.
        EXPECT_EQ(std::filesystem::exists(folder / "cache/Resources/a.mp3"), isMended);
    }
}

// No reader of plain bytes would see it.
TEST_F(DownloadTest, AFileThatHasChangedOnTheDiskIsFetchedAnew)
{
    http->answer = [](const auto&) { return "music"; };
    load("a.mp3");
    run();
    // Opened for reading as well, so the file isn't cut off: music becomes Music with the same
    // length, and a check of the size alone would miss it.
    std::fstream(folder / "cache/Resources/a.mp3", std::ios::in | std::ios::out) << 'M';
    load("a.mp3");
    run();
    EXPECT_THAT(got, ElementsAre("music", "music"));
}

TEST_F(DownloadTest, ARequestFromWithinACallbackIsANewOne)
{
    int calls = 0;
    // Kept in a named function so that it can pass itself on. It is captured by reference and has
    // to live until the loop has run.
    std::function<void(const Content&)> again = [&](const Content&) {
        if (++calls < 3) downloads().loadCdnFile("a.mp3", &owner, again);
    };
    downloads().loadCdnFile("a.mp3", &owner, again);
    run(60);
    EXPECT_EQ(calls, 3);
    // Three requests with six attempts each. Joining the transfer that is just ending would give
    // fewer.
    EXPECT_EQ(http->requests.size(), 18);
}

TEST_F(DownloadTest, TwoPostsWithTheSameNumberAreStillTwo)
{
    for (const char* value : {"1", "2"}) {
        // The same seed gives both addresses the same random number, so they are equal and only
        // the bodies differ. Merged by address, one post would be lost.
        runtime.random.seed(1);
        downloads().loadText(
            "http://server/x.php", &owner, [](const Content&) {}, {{"a", value}}, "POST");
    }
    run();
    // At least two, as there is no answer and attempts may be repeated.
    ASSERT_GE(http->requests.size(), 2);
    EXPECT_EQ(http->requests[0].url, http->requests[1].url);
    EXPECT_EQ(http->requests[0].body, "a=1");
    EXPECT_EQ(http->requests[1].body, "a=2");
}

TEST_F(DownloadTest, ATextTravelsAsAFormWhenPostedOrTooLong)
{
    // The ü is C3 BC in UTF-8. In an address it becomes the Latin-1 byte %FC, in a posted form it
    // stays %C3%BC. The plus must be escaped in both, as forms read a bare one as a blank.
    const FormFields fields = {{"name", "M\xC3\xBCller & Co"}, {"receipt", "a+/b=="}};
    downloads().loadText(
        "http://server/x.php", &owner, [](const Content&) {}, fields);
    downloads().loadText(
        "http://server/x.php", &owner, [](const Content&) {}, fields, "POST");
    run();
    EXPECT_EQ(FakeHttp::withoutNumber(http->requests[0].url),
              "http://server/x.php?name=M%FCller%20%26%20Co&receipt=a%2B%2Fb%3D%3D");
    EXPECT_EQ(FakeHttp::withoutNumber(http->requests[1].url), "http://server/x.php");
    EXPECT_EQ(http->requests[1].body, "name=M%C3%BCller%20%26%20Co&receipt=a%2B%2Fb%3D%3D");

    const std::string start = "http://server/x.php?a=";
    // The limit is 1024 characters without the random number. The start has 22, so 1002 times x
    // still fits an address and 1003 makes it a post.
    for (const std::size_t length : {1024, 1025}) {
        http->requests.clear();
        const std::string value(length - start.size(), 'x');
        downloads().loadText("http://server/x.php", &owner, [](const Content&) {}, {{"a", value}});
        run();
        EXPECT_EQ(http->requests[0].post, length > 1024) << length;
    }
}

TEST_F(DownloadTest, PackFilesGoIntoTheCacheButNeverOutsideIt)
{
    http->answer = [](const auto&) { return zip({{"Rooms/a.atf", "pixels"}}); };
    downloads().loadZipPack("http://cdn/pack.zip", &owner,
                            [&](const Content& content) { got.push_back(content ? "pack" : "-"); });
    run();
    load("Rooms/a.atf");
    run();
    // Two folders up from cache/Resources is the test's own folder, where the last line looks. One
    // such name makes the whole pack fail.
    http->answer = [](const auto&) { return zip({{"../../escaped", "x"}}); };
    downloads().loadZipPack("http://cdn/evil.zip", &owner,
                            [&](const Content& content) { got.push_back(content ? "pack" : "-"); });
    run();
    EXPECT_THAT(got, ElementsAre("pack", "pixels", "-"));
    EXPECT_FALSE(std::filesystem::exists(folder / "escaped"));
}

TEST_F(DownloadTest, FilesFromElsewhereHaveCacheNamesOfTheirOwn)
{
    EXPECT_EQ(downloads().getUrlWithoutCDN("http://cdn/assets/Rooms/a.atf"), "/Rooms/a.atf");
    // The same path on two other servers must give two names, or one file would be served in place
    // of the other.
    EXPECT_NE(downloads().getUrlWithoutCDN("http://other/assets/Rooms/a.atf"),
              downloads().getUrlWithoutCDN("http://third/assets/Rooms/a.atf"));
}

} // namespace
