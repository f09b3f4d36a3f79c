/*
 * Lends a test a new directory that its constructor creates and its destructor deletes, with a
 * helper for putting files there.
 */
#pragma once

#include "runtime/files/Files.h"

#include <gtest/gtest.h>

#include <cstdlib>

// A test with an empty folder of its own, gone afterwards.
class FolderTest : public testing::Test {
protected:
    FolderTest()
    {
        // mkdtemp writes the final name over the six X, so it needs a string it may change.
        std::string name = (std::filesystem::temp_directory_path() / "test-XXXXXX").string();
        folder = mkdtemp(name.data());
    }
    ~FolderTest() override
    {
        std::error_code ignored;
        std::filesystem::remove_all(folder, ignored);
    }
    void write(const std::string& name, const std::string& text) const
    {
        ASSERT_TRUE(rt::replaceFile(folder / name, rt::asBytes(text)));
    }
    rt::Path folder;
};
