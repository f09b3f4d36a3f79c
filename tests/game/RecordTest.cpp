/*
 * Checks the conversions that turn loosely typed content into numbers, flags, texts, dates and
 * page parameters. A table runs one JSON value after another through the four getters of a record;
 * the other tests compare single results. Input that can't be read gives NaN, 0 or an empty
 * result, not an exception.
 */
#include "game/utils/BaseJsonContainer.h"
#include "game/utils/DateText.h"
#include "game/utils/Duration.h"
#include "game/utils/URLManager.h"

#include <gtest/gtest.h>

#include <cmath>

using game::BaseJsonContainer;
using rt::Json;

TEST(RecordTest, ConvertsWhatContentFilesHold)
{
    const double nan = NAN;
    // One value and what the four getters make of it. Integers drop the fraction and wrap to 32
    // bits: 4294967297 is 2^32 + 1 and gives 1, and 2147483648 gives -2147483648. A text is true
    // unless it is empty, so even "false" is.
    const struct {
        Json value;
        double number;
        int integer;
        bool boolean;
        const char* text;
    } cases[] = {
        {nullptr, 0, 0, false, ""},
        {"90", 90, 90, true, "90"},
        {" 7 ", 7, 7, true, " 7 "},
        {"", 0, 0, false, ""},
        {"abc", nan, 0, true, "abc"},
        {"false", nan, 0, true, "false"},
        {89.9, 89.9, 89, true, ""},
        {-1.5, -1.5, -1, true, ""},
        {4294967297.0, 4294967297.0, 1, true, ""},
        {2147483648.0, 2147483648.0, -2147483648, true, ""},
        {true, 1, 1, true, ""},
        {false, 0, 0, false, ""},
        {Json::array({"5"}), 5, 5, true, ""},
        {Json::array({1, 2}), nan, 0, true, ""},
        {Json::object(), nan, 0, true, ""},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.value.dump());
        const BaseJsonContainer record(Json::object({{"key", c.value}}));
        // NaN equals nothing, itself included, so it needs a check of its own.
        if (std::isnan(c.number))
            EXPECT_TRUE(std::isnan(record.getDataNumber("key")));
        else
            EXPECT_EQ(record.getDataNumber("key"), c.number);
        EXPECT_EQ(record.getDataInt("key"), c.integer);
        EXPECT_EQ(record.getDataBoolean("key"), c.boolean);
        EXPECT_EQ(record.getDataString("key"), c.text);
    }
    EXPECT_EQ(BaseJsonContainer().jsonString(), "null");
    EXPECT_EQ(game::Duration(Json::object({{"seconds", "90"}})).seconds(), 90u);
}

TEST(RecordTest, ReadsDates)
{
    // One day and one second, 86,400 s + 1 s, in milliseconds.
    EXPECT_EQ(game::parseDate("1970-01-02T00:00:01Z"), 86'401'000);
    EXPECT_EQ(game::parseDate("1970/01/02 00:00Z"), 86'400'000);
    EXPECT_EQ(game::parseDate("1970-01-02Z"), 86'400'000);
    for (const char* noDate : {"", "soon", "2024-13-01", "2024-01-01 later"})
        EXPECT_FALSE(game::parseDate(noDate)) << noDate;
}

TEST(RecordTest, ReadsTheParametersOfAnAddress)
{
    const game::URLManager page("http://host/game?user=anna%20b&empty=&room=a=b");
    EXPECT_EQ(page.url(), "http://host/game");
    EXPECT_EQ(page.getValue("user"), "anna b");
    // The value ends at the second equals sign.
    EXPECT_EQ(page.getValue("room"), "a");
    EXPECT_TRUE(page.containsParameter("empty"));
    EXPECT_FALSE(page.containsParameter("other"));
}
