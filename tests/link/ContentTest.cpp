/*
 * Checks how content and packs get from the server to the disk and are used again at the next
 * start. A test sets what the server offers, starts the application, changes the server or the
 * local files, and starts again over the same folder. The requests counted after a restart tell
 * whether the local copy was good enough. Packs follow the same path, with their sizes added up to
 * show what is still to be fetched.
 */
#include "ServerFixture.h"

#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/PackageManager/Events/PackageManagerProgressEvent.h"
#include "game/Backend/PackageManager/PackageManager.h"
#include "game/Storage/CacheManager2.h"
#include "game/utils/EnableFeatures.h"

#include <fstream>

using namespace game;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Doesn't start the application by itself: a test first fills shared and the other server settings
// and then calls start or restart.
class ContentTest : public ServerTest {
protected:
    // Ends the application and starts it again over the same files.
    void restart()
    {
        stop();
        // Requests, reports and errors are emptied between the end and the new beginning, so a
        // test counts only what the new start caused.
        http->requests.clear();
        http->reports.clear();
        errors.clear();
        begin();
        start();
    }
    std::ptrdiff_t requestsFor(const std::string& end) const
    {
        // Compares the end of the address, so the server and folder don't matter, but a query
        // after the name would keep it from counting.
        return std::ranges::count_if(http->urls(), [&](const std::string& url) { return url.ends_with(end); });
    }
    // The path must name a file that the content has, since the result is used without a check.
    static std::string text(const std::string& path) { return *Core::contentLoader()->getFileContent(path); }
};

TEST_F(ContentTest, TheArchiveIsFetchedAgainOnlyWhenItsDigestChanges)
{
    shared["quests.xml"] = "<one/>";
    start();
    EXPECT_EQ(text("quests.xml"), "<one/>");

    // The server's file changes but its digest doesn't, so the old text must stay and nothing be
    // fetched.
    shared["quests.xml"] = "<two/>";
    restart();
    EXPECT_EQ(text("quests.xml"), "<one/>");
    EXPECT_EQ(requestsFor("shared.zip"), 0);

    digest = "d1\n";
    restart();
    EXPECT_EQ(text("quests.xml"), "<two/>");
    EXPECT_EQ(requestsFor("shared.zip"), 1);
    // A further start without a fetch shows that the new digest was stored along with the new
    // files.
    restart();
    EXPECT_EQ(requestsFor("shared.zip"), 0);
}

TEST_F(ContentTest, LargeContentNeverHoldsUpTheLoop)
{
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "sanitizers take several times as long";
#endif
    // Each item takes over 200 bytes, so 60,000 of them pass 12 million.
    rt::Json items = rt::Json::object();
    for (int i = 0; i < 60'000; ++i)
        items.set("item" + std::to_string(i),
                  rt::Json::object({{"name", "An item with a name of some length"},
                                    {"price", i},
                                    {"category", "Food"},
                                    {"description", std::string(100, static_cast<char>('a' + i % 26))}}));
    shared["Items/equipment.json"] = items.dump();
    // A small file would pass the time limit whatever thread it was read on.
    ASSERT_GT(shared["Items/equipment.json"].size(), 12'000'000);
    // Packed ahead, so the work of zipping doesn't fall into the turns that are measured.
    http->bodies["shared.zip"] = std::make_shared<const rt::Bytes>(rt::toBytes(zipOf(shared)));
    for (int i = 0; i < 2; ++i) { // from the network, then from the disk
        // The longest turn is kept as a maximum, so it has to be reset for each round. The first
        // restart is also the first start of this test.
        longestTurnMs = 0;
        restart();
        EXPECT_EQ(Core::contentLoader()->getJsonFileContent("Items/equipment.json").size(), 60'000);
        EXPECT_LT(longestTurnMs, 8);
    }
}

TEST_F(ContentTest, ADamagedLocalCopyIsReplaced)
{
    start();
    const auto file = folder / "storage/Shared/npcs.json";
    // Two kinds of damage: a file that is missing, and one that breaks off in the middle of its
    // JSON. The second round begins with the copy that the first one repaired.
    for (const auto& damage : {std::function([&] { std::filesystem::remove(file); }),
                               std::function([&] { std::ofstream(file) << R"({"npcs":)"; })}) {
        damage();
        restart();
        EXPECT_EQ(requestsFor("shared.zip"), 1);
        EXPECT_THAT(http->reports, Contains(testing::HasSubstr("report=exception&msg=Load%20Shared%20From%20Local")));
        // Nothing is fetched this time, so the replacement was whole and not just used from
        // memory.
        restart();
        EXPECT_EQ(requestsFor("shared.zip"), 0);
    }
}

TEST_F(ContentTest, NoFileOfTheArchiveLeavesItsFolder)
{
    // From storage/Shared this name leads one folder up, to storage/escaped.
    shared["../escaped"] = "x";
    start();
    EXPECT_FALSE(std::filesystem::exists(folder / "storage/escaped"));
    // The bad name costs only its own file; the others can be used.
    EXPECT_EQ(text("quests.xml"), "<root/>");
    restart();
    EXPECT_EQ(requestsFor("shared.zip"), 1) << "the copy isn't complete, so it doesn't count";
}

TEST_F(ContentTest, WithoutTheArchiveTheConnectionErrorShows)
{
    // The old handler is kept, since the new one passes on all but the archive. An answer of
    // nullopt means that no reply came.
    const auto serving = http->answer;
    http->answer = [&](const rt::HttpRequest& request) {
        return request.url.ends_with("shared.zip") ? std::nullopt : serving(request);
    };
    start();
    EXPECT_THAT(errors, ElementsAre("ERROR_CONNECT"));
    EXPECT_FALSE(Core::contentLoader()->isReady());
}

TEST_F(ContentTest, AFileThatIsNoJsonIsAnErrorUnlessSuppressed)
{
    shared["news.json"] = "";
    start();
    // Both calls give null; the true only keeps the error from being shown.
    EXPECT_TRUE(Core::contentLoader()->getJsonFileContent("news.json", true).isNull());
    EXPECT_THAT(errors, IsEmpty());
    EXPECT_TRUE(Core::contentLoader()->getJsonFileContent("news.json").isNull());
    EXPECT_THAT(errors, ElementsAre("GENERIC_ERROR"));
    EXPECT_THAT(log, Contains("Error : Content Loader, Failed to parse json :news.json Content :"));
}

// Adds packs to the server: addresses found in packs are answered from there, the rest by the
// handler that was in place.
class PackTest : public ContentTest {
protected:
    PackTest()
    {
        // The sizes are 10 and 5 MB in bytes, 15 MB together. The SD_etc group isn't part of the
        // sums below, so only HD_etc counts here.
        shared["packages.json"] = R"({"HD_etc":{"one":10485760,"two":5242880},"SD_etc":{"other":1}})";
        const auto serving = http->answer;
        // The handler outlives this constructor, so it needs its own copy of serving.
        http->answer = [this, serving](const rt::HttpRequest& request) {
            const auto pack = packs.find(request.url);
            return pack == packs.end() ? serving(request) : pack->second;
        };
        // Only pack one exists at first. The address must match to the letter, double slash
        // included.
        packs["http://cdn/assets//Packs/one.HD_etc.zip"] = zipOf({{"Rooms/a.atf", "pixels"}});
    }
    // Downloads what is missing; the megabytes shown, and "complete".
    std::vector<std::string> download()
    {
        std::vector<std::string> seen;
        PackageManager& manager = *Core::packageManager();
        const auto show = [](double megabytes) { return rt::numberToText(std::round(megabytes)); };
        // The listeners write into a local list, so the run below has to last until the download
        // is over.
        manager.listen(PackageManagerEvents::PROGRESS, &owner, [&](rt::Event& event) {
            const auto& progress = dynamic_cast<PackageManagerProgressEvent&>(event);
            seen.push_back(show(progress.current) + " of " + show(progress.total));
        });
        manager.listen(PackageManagerEvents::COMPLETE, &owner, [&](rt::Event&) { seen.emplace_back("complete"); });
        manager.startDownload();
        run(100);
        return seen;
    }
    std::map<std::string, std::string> packs;
};

TEST_F(PackTest, OnlyMissingPacksAreDownloaded)
{
    start();
    EXPECT_EQ(Core::packageManager()->totalBytesToDownload(), 15 * 1024 * 1024);
    // A pack that can't be had doesn't keep the download from completing. It just stays missing,
    // and the next start asks for its 5 MB again.
    EXPECT_THAT(download(), ElementsAre("0 of 15", "5 of 15", "complete")) << "the second one can't be had now";

    packs["http://cdn/assets//Packs/two.HD_etc.zip"] = zipOf({{"Rooms/b.atf", "pixels"}});
    restart();
    EXPECT_EQ(Core::packageManager()->totalBytesToDownload(), 5 * 1024 * 1024);
    EXPECT_THAT(download(), ElementsAre("0 of 5", "complete"));
    restart();
    EXPECT_FALSE(Core::packageManager()->havePackagesToDownload());

    // A clearing date that lies ahead empties the cache at the start, so both packs are missing
    // again.
    serverConfiguration.set("clear_cache_date", "2050-01-01");
    restart();
    EXPECT_EQ(Core::packageManager()->totalBytesToDownload(), 15 * 1024 * 1024);
    EXPECT_FALSE(std::filesystem::exists(folder / "cache/Resources/Rooms/a.atf"));
}

TEST_F(PackTest, AmongTheApplicationsOwnFilesOnlyAssetsAreCleaned)
{
    write("storage/Rooms/Old/a.atf", "x");
    write("storage/encrypted/items", "x");
    // The flag is needed only while the manager is made, which settles its folder. It is shared by
    // all tests, so it is put back at once.
    EnableFeatures::UseNewCacheFolder = false;
    CacheManager2 cache;
    EnableFeatures::UseNewCacheFolder = true;
    EXPECT_FALSE(cache.deleteResource("/encrypted/items"));
    // Begins with a folder that may be cleaned but leads out of it, so a look at the start of the
    // path alone wouldn't do.
    EXPECT_FALSE(cache.deleteResource("/Rooms/../encrypted/items"));
    EXPECT_TRUE(cache.deleteResource("/Rooms/Old/a.atf"));
    EXPECT_TRUE(std::filesystem::exists(folder / "storage/encrypted/items"));
}

TEST_F(PackTest, StaleFilesAreCleanedOnceADevice)
{
    write("storage/Rooms/legacy.atf", "x");
    write("storage/Other/kept", "x");
    write("cache/Resources/Rooms/Old/a.atf", "x");
    // Only the first entry may be carried out. The second leads out of the cache, and the third
    // would be the whole of it.
    shared["cleanCacheFiles.json"] = R"({"7":"/Rooms/Old","8":"../../storage/Other","9":"/"})";
    start();
    // The start has moved this file from the old folder to the new one, and cleaning Rooms/Old
    // left it there.
    EXPECT_TRUE(std::filesystem::exists(folder / "cache/Resources/Rooms/legacy.atf"));
    EXPECT_FALSE(std::filesystem::exists(folder / "cache/Resources/Rooms/Old"));
    EXPECT_TRUE(std::filesystem::exists(folder / "storage/Other/kept"));
    EXPECT_THAT(http->reports, Contains(testing::EndsWith("report=cache_delete=%2FRooms%2FOld")));
    restart();
    // No report of cleaning means that the entries were remembered as done.
    EXPECT_THAT(http->reports, testing::Not(Contains(testing::HasSubstr("cache_"))));
}

} // namespace
