/*
 * Checks that a session refuses to start, with a telling message, without a package or when its
 * storage folder is locked.
 */
#include "game/GameSession.h"
#include "link/LinkFixture.h"
#include "runtime/files/FolderLock.h"

using testing::HasSubstr;

// Whoever can't play is told why.
TEST_F(LinkTest, ASessionNeedsItsFilesAndAStorageOfItsOwn)
{
    const auto refusal = [] {
        try {
            const game::GameSession session;
        } catch (const std::exception& error) {
            return std::string(error.what());
        }
        return std::string("none");
    };
    EXPECT_THAT(refusal(), HasSubstr("--package"));
    // The lock is checked first: there is still no package, yet the message is now about the
    // running game.
    const rt::FolderLock other(runtime.folders.storage);
    EXPECT_THAT(refusal(), HasSubstr("running already"));
}
