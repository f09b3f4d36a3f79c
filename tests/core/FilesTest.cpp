/*
 * Checks the file helpers, the saved records, the folder lock and the encrypted store on real
 * files in the fixture's folder. Most tests bring about a state that a crash or a damaged disk
 * could leave, then check both the answer and what lies in the folder afterwards. Where data must
 * persist, the first object is destroyed before a second one reads it back. Log lines are gathered
 * in the fixture, as some damage is reported only there.
 */
#include "FolderFixture.h"

#include "runtime/files/EncryptedStore.h"
#include "runtime/files/FolderLock.h"
#include "runtime/files/SharedObject.h"
#include "runtime/loop/Log.h"
#include "runtime/loop/Loop.h"

#include <gmock/gmock.h>

#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <thread>

using namespace rt;
using testing::ElementsAre;

namespace {

class FilesTest : public FolderTest, public Owner {
protected:
    FilesTest()
    {
        setLogSink([this](std::string_view line) { logged += line; });
    }
    // The sink holds a pointer to this fixture, so it has to go before the fixture does.
    ~FilesTest() override { setLogSink(nullptr); }
    std::string logged;
};

TEST_F(FilesTest, NamesFromOutsideStayInTheirFolder)
{
    const Path root = "/data";
    EXPECT_EQ(inside(root, "a/../b//c.txt"), Path("/data/b/c.txt"));
    // In a/../../x the first step up cancels a and the second leaves the root. The last three
    // names mean the root itself, which is allowed only when the third argument says so.
    for (const char* name : {"/etc/passwd", "..", "../x", "a/../../x", "", ".", "a/.."})
        EXPECT_FALSE(inside(root, name)) << name;
    // The length is given because a plain literal would end at the zero byte, as it would for the
    // system's file calls.
    EXPECT_FALSE(inside(root, std::string_view("a\0b", 3)));
    EXPECT_EQ(inside(root, ".", true), root);
}

TEST_F(FilesTest, ReplacesAFileWholeOrLeavesIt)
{
    write("deep/er/file", "old");
    write("deep/er/file", "new");
    EXPECT_EQ(readTextFile(folder / "deep/er/file"), "new");
    EXPECT_FALSE(replaceFile(folder / "deep/er", asBytes("x"))); // a folder
    EXPECT_FALSE(replaceFile(folder / "deep/er/file/below", asBytes("x")));
    // The failed tries must leave no temporary file behind either.
    EXPECT_THAT(listFiles(folder, true), ElementsAre("deep/er/file"));
    EXPECT_FALSE(readFile(folder / "deep"));
    EXPECT_FALSE(readFile(folder / "none"));
}

TEST_F(FilesTest, WhatAnEndedRunLeftNeitherStaysNorStopsASave)
{
    const std::string ours = "saved/.new-" + std::to_string(getpid()) + "-";
    std::filesystem::create_directory(folder / "saved");
    std::ofstream(folder / "saved/.new-0-1") << "by a run that ended early";
    // Process numbers come round again, so names with our own number may be taken already. Saving
    // has to get past all of them instead of giving up at the first.
    for (int i = 0; i < 500; ++i) std::ofstream(folder / (ours + std::to_string(i))) << "by one with our number";
    EXPECT_TRUE(replaceFile(folder / "saved/file", asBytes("new")));
    EXPECT_EQ(readTextFile(folder / "saved/file"), "new");
    EXPECT_FALSE(std::filesystem::exists(folder / "saved/.new-0-1"));
}

TEST_F(FilesTest, MovesAFolderOverAnotherOrNotAtAll)
{
    write("new/a", "1");
    write("old/b", "2");
    EXPECT_FALSE(moveFolder(folder / "none", folder / "old"));
    EXPECT_FALSE(moveFolder(folder / "old", folder / "old/within"));
    EXPECT_THAT(listFiles(folder, true), ElementsAre("new/a", "old/b"));
    EXPECT_TRUE(moveFolder(folder / "new/", folder / "old/"));
    // The target is replaced and not merged: old/b is gone.
    EXPECT_THAT(listFiles(folder, true), ElementsAre("old/a"));
}

TEST_F(FilesTest, AFolderIsAwayAtOnceAndLeftoversGoWithIt)
{
    SteppedClock clock;
    Loop loop(clock, 1);
    write("cache/a/b", "1");
    write(".removed-0-1/left", "by a run that ended early");
    bool done = false;
    removeFolderInBackground(loop, folder / "cache", this, [&](bool success) { done = success; });
    // Checked before the loop has had a turn: the folder must be out of the way at once, while the
    // deleting itself may take longer.
    EXPECT_FALSE(std::filesystem::exists(folder / "cache"));
    while (loop.pendingWork() > 0) {
        loop.waitForPost(100);
        loop.runDue();
    }
    EXPECT_TRUE(done);
    EXPECT_TRUE(std::filesystem::is_empty(folder));
}

TEST_F(FilesTest, SharedObjectsPersistAndADamagedOneStartsAnew)
{
    const std::string name = "AppStorage_../ü";
    {
        SharedObject record(folder, name);
        EXPECT_TRUE(record.data.isObject());
        record.data.set("soundEffects", "false");
        EXPECT_TRUE(record.flush());
    }
    EXPECT_EQ(SharedObject(folder, name).data["soundEffects"].asText(), "false");
    const auto files = listFiles(folder, true);
    ASSERT_EQ(files.size(), 1u);
    // Cuts the record off in the middle of its JSON. The next one opened starts empty, and the log
    // tells where the old file was kept.
    write(files[0], "{\"a\":");
    EXPECT_EQ(SharedObject(folder, name).data.size(), 0u);
    EXPECT_THAT(logged, testing::HasSubstr("kept as"));
}

TEST_F(FilesTest, AFolderIsLockedAsLongAsItsOwnerLives)
{
    int ready[2];
    ASSERT_EQ(pipe(ready), 0);
    const pid_t other = fork();
    if (other == 0) {
        const FolderLock lock(folder / "storage");
        const char answer = lock.isTaken() ? 'n' : 'y';
        // The answer tells the parent that the lock has been tried, so the two can't race. The
        // child then sleeps until it is killed, which runs no destructor: the lock has to end with
        // the process.
        if (::write(ready[1], &answer, 1) == 1) pause();
        // Leaves without running the exit handlers and buffers copied from the parent.
        _exit(0);
    }
    char answer = 0;
    ASSERT_EQ(read(ready[0], &answer, 1), 1);
    EXPECT_EQ(answer, 'y');
    EXPECT_TRUE(FolderLock(folder / "storage").isTaken());
    kill(other, SIGKILL);
    // Waits until the child has really ended, and its lock with it.
    waitpid(other, nullptr, 0);
    const FolderLock ours(folder / "storage");
    EXPECT_FALSE(ours.isTaken());
    // The lock belongs to the object, so a second one is refused even within the same process.
    EXPECT_TRUE(FolderLock(folder / "storage").isTaken());

    auto leaving = std::make_unique<FolderLock>(folder / "elsewhere");
    leaving->announceLeaving();
    // Since the owner has announced that it is leaving, the next lock waits for it instead of
    // failing at once. The thread is declared after the pointer it uses and joins before that is
    // destroyed.
    const std::jthread end([&leaving] {
        std::this_thread::sleep_for(std::chrono::milliseconds(120));
        leaving.reset();
    });
    EXPECT_FALSE(FolderLock(folder / "elsewhere").isTaken());
    close(ready[0]);
    close(ready[1]);
}

TEST_F(FilesTest, TheEncryptedStoreKeepsItsItemsSecret)
{
    const Bytes binary{0, 255, 0, 7};
    {
        EncryptedStore store(folder);
        EXPECT_TRUE(store.setItem("password", asBytes("hunter2-ü")));
        EXPECT_TRUE(store.setItem("empty", {}));
        EXPECT_TRUE(store.setItem("binary", binary));
        EXPECT_TRUE(store.setItem("gone", binary));
        EXPECT_TRUE(store.removeItem("gone"));
    }
    const EncryptedStore store(folder);
    EXPECT_EQ(asText(store.getItem("password").value()), "hunter2-ü");
    // An empty item is there and differs from a removed one, which gives no value.
    EXPECT_EQ(store.getItem("empty"), Bytes());
    EXPECT_EQ(store.getItem("binary"), binary);
    EXPECT_FALSE(store.getItem("gone"));
    for (const auto& name : listFiles(folder)) {
        struct stat info {};
        stat((folder / name).c_str(), &info);
        EXPECT_EQ(info.st_mode & 0777, 0600u) << name;
        // "password" is the item's name, so names have to be hidden as well as contents.
        EXPECT_THAT(readTextFile(folder / name).value(), testing::Not(testing::HasSubstr("password")));
    }
}

TEST_F(FilesTest, ADamagedEncryptedStoreIsSetAsideAndWorksOn)
{
    EncryptedStore(folder).setItem("a", asBytes("1"));
    const Bytes good = readFile(folder / "items").value();
    // Flips one bit near the start, further in or in the last byte; the index past the end stands
    // for a file cut short by one byte. Each round starts from the good bytes, not from what the
    // round before saved.
    for (const std::size_t i : {std::size_t{0}, std::size_t{10}, std::size_t{20}, good.size() - 1, good.size()}) {
        Bytes bad = good;
        if (i == good.size())
            bad.pop_back();
        else
            bad[i] ^= 1;
        logged.clear();
        ASSERT_TRUE(replaceFile(folder / "items", bad));
        EncryptedStore store(folder);
        ASSERT_FALSE(store.getItem("a"));
        ASSERT_THAT(logged, testing::HasSubstr("items.damaged"));
        ASSERT_TRUE(store.setItem("a", asBytes("2")));
    }
    EXPECT_TRUE(EncryptedStore(folder).getItem("a"));
}

} // namespace
