/*
 * Checks what the local and the encrypted store keep on disk and give back, also after damage or a
 * kill. The settings file lies in the test's own storage folder. Most steps make a new
 * LocalStoreWrapper, so that a value read has come through the file and not from the memory of the
 * object that wrote it.
 */
#include "LinkFixture.h"

#include "game/Backend/Storage/StorageManager.h"

#include <csignal>
#include <sys/wait.h>
#include <unistd.h>

using namespace game;

namespace {

using StoreTest = LinkTest;

TEST_F(StoreTest, TheSettingsFileKeepsItsFormat)
{
    const rt::Path file = folder / "storage/settings";
    runtime.settings.set("settingsKey", ""); // as if left out
    LocalStoreWrapper().write("a", "1");
    // Each unit shifted by the key's: last, first, second...; in UTF-8, then Base64.
    const std::string key = "k3v9qd71mzt5xw08hcbn4ray62pf", json = R"({"a":"1"})";
    std::u16string shifted;
    // Index 0 takes the key's last unit, index 1 its first. Adding the size before taking off 1
    // keeps the unsigned index from wrapping. A sum can pass 127 and then takes two bytes in
    // UTF-8.
    for (std::size_t i = 0; i < json.size(); ++i)
        shifted += static_cast<char16_t>(json[i] + key[(i + key.size() - 1) % key.size()]);
    const std::string text = rt::base64Encode(rt::asBytes(rt::utf16ToUtf8(shifted)));
    // The file begins with the text's length in two bytes, high one first. Nine units give at most
    // 18 bytes and 24 Base64 characters, so the high byte is zero here.
    EXPECT_EQ(rt::readTextFile(file), std::string("\0", 1) + static_cast<char>(text.size()) + text);
    EXPECT_EQ(std::filesystem::status(file).permissions(),
              std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
}

TEST_F(StoreTest, BothStoresRememberAndForget)
{
    // Characters of two, three and four bytes; the last one is a surrogate pair in UTF-16.
    const std::string value = "\xC3\xA4 \xE2\x82\xAC \xF0\x9F\x98\x80";
    {
        LocalStoreWrapper store;
        store.write("QW::APP::UUID", value);
        store.write("other", "x");
        store.remove("other");
    }
    EXPECT_EQ(LocalStoreWrapper().read("QW::APP::UUID"), value);
    EXPECT_EQ(LocalStoreWrapper().read("other"), std::nullopt);

    EncryptedLocalStoreWrapper encrypted;
    encrypted.write("a", value);
    EXPECT_EQ(encrypted.read("a"), value);
    encrypted.remove("a");
    EXPECT_EQ(encrypted.read("a"), std::nullopt);
}

TEST_F(StoreTest, ADamagedOrTooLongSettingsFile)
{
    LocalStoreWrapper().write("a", "1");
    // Base64 turns 60,000 characters into 80,000 or more, and the two length bytes reach only
    // 65,535.
    LocalStoreWrapper().write("b", std::string(60'000, 'x')); // can't be written: the old file stays
    EXPECT_EQ(LocalStoreWrapper().read("a"), "1");
    // An empty file, a length of 5 with three bytes after it, and a right length with text that
    // isn't Base64.
    for (const std::string& damaged : {std::string(), std::string("\0\5abc", 5), std::string("\0\4!!!!", 6)}) {
        write("storage/settings", damaged);
        EXPECT_EQ(LocalStoreWrapper().read("a"), std::nullopt);
    }
}

TEST_F(StoreTest, TheAccountSurvivesAKillAtAnyMomentOfSaving)
{
    LocalStoreWrapper().write("account", "p17");
    for (int round = 0; round < 50; ++round) {
        int progress[2];
        ASSERT_EQ(pipe(progress), 0);
        const pid_t child = fork();
        if (child == 0) {
            LocalStoreWrapper store;
            for (int i = 0;; ++i) {
                store.write("other", std::string(static_cast<std::size_t>(i % 100), 'x'));
                // One byte for each finished save tells the parent how far the child is. _exit()
                // skips the destructors of the copied test, which belong to the parent.
                if (::write(progress[1], "x", 1) != 1) _exit(1);
            }
        }
        char byte = 0;
        // Waits for one to seven saves, so that the kill falls at varying points of the endless
        // loop.
        for (int i = 0; i <= round % 7; ++i) ASSERT_EQ(::read(progress[0], &byte, 1), 1);
        kill(child, SIGKILL);
        // The child must be gone before the file is read.
        waitpid(child, nullptr, 0);
        close(progress[0]);
        close(progress[1]);
        ASSERT_EQ(LocalStoreWrapper().read("account"), "p17");
    }
}

TEST_F(StoreTest, PreferencesAreKeptForEachUser)
{
    StorageManager().setCookieValue("soundEffects", "false", "AppStorage", "u1");
    EXPECT_EQ(StorageManager().getCookieObject("AppStorage", "u1")["soundEffects"].asText(), "false");
    EXPECT_EQ(StorageManager().getCookieObject("AppStorage", "u2").size(), 0);
}

} // namespace
