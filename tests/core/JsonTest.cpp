/*
 * Checks reading and writing JSON: texts go through the parser and are compared as dumped text, as
 * values or as error messages. Objects keep their keys in order and must find them while they grow
 * and change. Reading a wrong type or a missing part is no error, whereas bad text is refused with
 * its line and column.
 */
#include "runtime/data/Json.h"

#include <gmock/gmock.h>

using namespace rt;

namespace {

// Returns the message, or "accepted" if nothing was thrown. The parser is a parameter so that the
// strict one can be tried too.
std::string errorOf(const std::string& text, Json (*parse)(std::string_view, std::string_view) = Json::parse)
{
    try {
        parse(text, "items.json");
    } catch (const std::runtime_error& error) {
        return error.what();
    }
    return "accepted";
}

TEST(JsonTest, WritesWhatItReadKeepingTheOrderOfKeys)
{
    const std::string text = R"({"z":[1,-2.5,1e+21,0.1,true,null],"a":{"":"b c / \" \\ \n\u0001 ß"},"m":{},"n":[]})";
    // A byte order mark and outer blanks are accepted but not written again.
    EXPECT_EQ(Json::parse("\xEF\xBB\xBF " + text + "\n").dump(), text);
    EXPECT_EQ(Json::parse(R"("ß😀")").dump(true), R"("\u00df\ud83d\ude00")");
    EXPECT_EQ(Json::parse(R"("\u00df\ud83d\ude00")").asText(), "ß😀");
}

TEST(JsonTest, ReadsEveryNumberExactly)
{
    // 9007199254740993 is 2^53 + 1, halfway between two doubles, and rounds to the even one.
    // 1e-400 is too small for a double and becomes 0.
    const Json list = Json::parse("[0e50, -0.0, 1e-400, 9007199254740993, 0.1, 123456789012345678901234567890]");
    EXPECT_EQ(list.dump(), "[0,0,0,9007199254740992,0.1,1.2345678901234568e+29]");
}

TEST(JsonTest, OfEqualKeysTheLastValueCountsInTheFirstPlace)
{
    EXPECT_EQ(Json::parse(R"({"a":1,"b":2,"a":3})").dump(), R"({"a":3,"b":2})");
    EXPECT_EQ(errorOf("{\"a\": {\"b\": 1},\n \"b\": 2,\n \"a\": 3}", Json::parseStrictly),
              "items.json, line 3, column 5: \"a\" is there twice");
}

TEST(JsonTest, KeysAreFoundWhileABigObjectChanges)
{
    Json catalogue;
    for (int i = 0; i < 5000; ++i) {
        catalogue.set("item" + std::to_string(i), i);
        // Looking up between the additions makes sure that keys are found at every size, not just
        // in the finished object.
        ASSERT_EQ(catalogue["item" + std::to_string(i / 2)].asNumber(-1), i / 2);
    }
    catalogue.remove("item7");
    catalogue.set("item8", "changed");
    EXPECT_FALSE(catalogue.has("item7"));
    EXPECT_EQ(catalogue["item8"].asText(), "changed");
    EXPECT_EQ(catalogue["item4999"].asNumber(), 4999);
    // Renames a key behind the object's back, so a lookup must not rely on what it remembered of
    // the old names.
    catalogue.members()[0].first = "renamed";
    EXPECT_TRUE(catalogue.has("renamed"));
    EXPECT_FALSE(catalogue.has("item0"));
    const Json copy = catalogue;
    EXPECT_EQ(copy["item4999"].asNumber(), 4999);
    EXPECT_EQ(copy, catalogue);
    EXPECT_EQ(copy.size(), 4999u);
}

TEST(JsonTest, WrongTypesAndMissingPartsReadAsNothing)
{
    Json value = Json::parse(R"({"list":[1],"text":"x"})");
    EXPECT_TRUE(value["none"]["deeper"].at(3).isNull());
    EXPECT_EQ(value["text"].asNumber(7), 7);
    EXPECT_TRUE(value["list"].members().empty());
    // What is pushed into the items of an object is lost, as the next call shows.
    value.items().push_back(1);
    EXPECT_TRUE(value.items().empty());
}

TEST(JsonTest, BadTextIsRefusedWithItsPlace)
{
    EXPECT_THAT(errorOf("{\"a\": 1,\n \"b\" 2}"), testing::StartsWith("items.json, line 2, column 6: "));
    EXPECT_THAT(errorOf(std::string(100'000, '[')), testing::HasSubstr("nested too deeply"));
    for (const char* text : {"", "{", "[1,]", "{\"a\":1} x", "\"\\ud800\"", "1e999", "nul", "'a'", "\"a"})
        EXPECT_NE(errorOf(text), "accepted") << text;
}

} // namespace
