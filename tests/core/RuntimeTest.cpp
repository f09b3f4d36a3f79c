/*
 * Checks that opening a web address starts the desktop's opener and doesn't wait for it, with a
 * script in the test's folder standing in for xdg-open.
 */
#include "runtime/Runtime.h"

#include "FolderFixture.h"

#include <sys/wait.h>

#include <cerrno>

namespace rt {

class RuntimeTest : public FolderTest {
protected:
    // The folder comes first in PATH, so the script is found before an installed xdg-open.
    RuntimeTest() { setenv("PATH", (folder.string() + ":" + mPath).c_str(), 1); }
    ~RuntimeTest() override { setenv("PATH", mPath.c_str(), 1); }
    Runtime runtime{Settings(), std::make_unique<RealClock>()};

private:
    const std::string mPath = std::getenv("PATH");
};

// It may stay open for hours.
TEST_F(RuntimeTest, NobodyWaitsForTheBrowser)
{
    // The script sleeps for 3 seconds after writing its argument, so waiting for it would break
    // the 2500 ms limit below.
    write("xdg-open", "#!/bin/sh\necho \"$1\" > '" + folder.string() + "/opened'\nexec sleep 3\n");
    std::filesystem::permissions(folder / "xdg-open", std::filesystem::perms::owner_all);
    const double before = runtime.clock->now();
    EXPECT_TRUE(runtime.openUrl("https://example.com/?a='b'&c"));
    EXPECT_LT(runtime.clock->now() - before, 2500);
    // The script still sleeps here, so -1 means that it isn't a child of this process, running or
    // ended.
    EXPECT_EQ(waitpid(-1, nullptr, WNOHANG), -1) << "a child is left";
    while (!readTextFile(folder / "opened").value_or("").ends_with("\n")) usleep(1000);
    EXPECT_EQ(readTextFile(folder / "opened"), "https://example.com/?a='b'&c\n");
}

} // namespace rt
