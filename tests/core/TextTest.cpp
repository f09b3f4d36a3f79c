/*
 * Checks the text helpers: numbers, script escapes, address encoding, Base64, Unicode conversion
 * and splitting. Most tests are tables of pairs, and where a conversion has an inverse both
 * directions are run on the same pair. The rest is about bad input, for which the helpers differ:
 * decoding of escapes leaves it as it is, Base64 throws, and the Unicode conversion puts in a
 * replacement character.
 */
#include "runtime/data/Text.h"

#include <gmock/gmock.h>

#include <cmath>
#include <cstring>
#include <random>

using namespace rt;
using testing::ElementsAre;

namespace {

TEST(TextTest, NumbersAreWrittenShortAndReadBack)
{
    // Zero loses its sign, and the digits are just enough to read the same value back. Exponents
    // begin at 1e21 on the large side and below 0.000001 on the small side.
    const std::pair<double, const char*> cases[] = {{0, "0"},
                                                    {-0.0, "0"},
                                                    {5, "5"},
                                                    {0.5, "0.5"},
                                                    {25.199999999999942, "25.199999999999942"},
                                                    {-1.25, "-1.25"},
                                                    {1e20, "100000000000000000000"},
                                                    {1e21, "1e+21"},
                                                    {0.000001, "0.000001"},
                                                    {1.5e-7, "1.5e-7"},
                                                    {123456789012345680000.0, "123456789012345680000"},
                                                    {1700000000000.25, "1700000000000.25"},
                                                    {-INFINITY, "-Infinity"}};
    for (const auto& [value, text] : cases) EXPECT_EQ(numberToText(value), text);
    // The fixed seed makes a failure repeat. Random bits reach tiny and huge exponents alike;
    // infinities and NaN are left out, since NaN doesn't even equal itself.
    std::mt19937_64 random(1);
    for (int i = 0; i < 20'000; ++i) {
        const std::uint64_t bits = random();
        double value;
        std::memcpy(&value, &bits, sizeof value);
        if (std::isfinite(value)) {
            ASSERT_EQ(textToNumber(numberToText(value)), value);
        }
    }
}

TEST(TextTest, ReadsANumberAsScriptsDo)
{
    // Blank text is 0, not NaN, and a number too large for a double becomes infinite instead of
    // failing.
    const std::pair<const char*, double> cases[] = {
        {"", 0},    {" \n", 0},   {" 12 ", 12},        {"-.5", -0.5},
        {"+5.", 5}, {"0x1F", 31}, {"1e400", INFINITY}, {"-Infinity", -INFINITY}};
    for (const auto& [text, value] : cases) EXPECT_EQ(textToNumber(text), value) << text;
    // The whole text has to be a number: "12px" isn't read as 12, and "inf" isn't taken for
    // "Infinity".
    for (const char* text : {"abc", "12px", "1 2", "--1", "-", ".", "nan", "inf", "1,5", "0x", "0xg", "1e"})
        EXPECT_TRUE(std::isnan(textToNumber(text))) << text;
}

TEST(TextTest, EscapesByTheOldScriptRule)
{
    // The rule works on UTF-16 units: up to 0xFF they become %XX, above that %uXXXX. The emoji
    // therefore turns into its two surrogates, D83D and DE00.
    const std::pair<const char*, const char*> cases[] = {{R"({"a":"b c"})", "%7B%22a%22%3A%22b%20c%22%7D"},
                                                         {"Az09@*_+-./", "Az09@*_+-./"},
                                                         {"ü€😀~", "%FC%u20AC%uD83D%uDE00%7E"}};
    for (const auto& [plain, escaped] : cases) {
        EXPECT_EQ(escape(plain), escaped);
        EXPECT_EQ(unescape(escaped), plain);
    }
    // A percent sign without valid digits after it stays as it is.
    EXPECT_EQ(unescape("100% %zz %u12 %"), "100% %zz %u12 %");
}

TEST(TextTest, EncodesAddressComponents)
{
    // Here the UTF-8 bytes are encoded, so ü gives %C3%BC where escape gives %FC. The second
    // argument of the next call names characters to leave alone.
    EXPECT_EQ(percentEncode("a b&ü/~"), "a%20b%26%C3%BC%2F~");
    EXPECT_EQ(percentEncode("a/b", "/"), "a/b");
    // A plus isn't turned into a space, and the cut-off %2 is kept.
    EXPECT_EQ(percentDecode("a%20b%26%C3%BC+%2"), "a b&ü+%2");
}

TEST(TextTest, Base64AndDigest)
{
    for (const auto& [plain, encoded] : std::initializer_list<std::pair<const char*, const char*>>{
             {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"foob\xFF", "Zm9vYv8="}}) {
        EXPECT_EQ(base64Encode(asBytes(plain)), encoded);
        EXPECT_EQ(asText(base64Decode(encoded)), plain);
    }
    // Line breaks and spaces are skipped, but missing or misplaced padding and foreign characters
    // are errors.
    EXPECT_EQ(asText(base64Decode("Zm\n9v ")), "foo");
    for (const char* bad : {"Zg", "Z===", "Zg=a", "Zm9v!", "===="}) EXPECT_THROW(base64Decode(bad), std::runtime_error);
    EXPECT_EQ(md5Hex(asBytes("abc")), "900150983cd24fb0d6963f7d28e17f72");
}

TEST(TextTest, BrokenUnicodeIsReplacedNeverPassedOn)
{
    // In order: a stray byte, two sequences cut short, an encoded surrogate, an overlong zero and
    // a value past U+10FFFF. How many replacements each one gives is left open.
    for (const char* broken : {"\xFF", "\xC3", "\xE2\x82", "\xED\xA0\x80", "\xC0\x80", "\xF4\x90\x80\x80"})
        EXPECT_THAT(utf8ToUtf16(broken), testing::Each(char16_t{0xFFFD}));
    EXPECT_EQ(utf16ToUtf8(utf8ToUtf16("aß€😀")), "aß€😀");
    EXPECT_EQ(utf16ToUtf8(u"\xD83D!"), "\uFFFD!");
}

TEST(TextTest, CountsAndChangesCharactersNotBytes)
{
    // The same text takes 11 bytes in UTF-8 and 7 units in UTF-16.
    EXPECT_EQ(characterCount("Grüße😀"), 6u);
    EXPECT_EQ(firstCharacters("Grüße", 3), "Grü");
    // Upper case can lengthen a text: ß becomes SS, so 5 characters give 6.
    EXPECT_EQ(upperCase("Größe"), "GRÖSSE");
    EXPECT_EQ(lowerCase("ÄPFEL"), "äpfel");
}

TEST(TextTest, SplitsReplacesAndFills)
{
    EXPECT_THAT(split("a,,b,", ","), ElementsAre("a", "", "b", ""));
    EXPECT_THAT(split("", ","), ElementsAre(""));
    // What was put in isn't searched again, or this would never end.
    EXPECT_EQ(replaceAll("aaa", "a", "aa"), "aaaaaa");
    // The value "{1}" put in for {0} isn't filled in turn, and {2} stays because there is no value
    // for it.
    EXPECT_EQ(fillTemplate("{1}-{0}{2} {x} {", {"{1}", "b"}), "b-{1}{2} {x} {");
}

} // namespace
