/*
 * Pins down the helpers for texts, times, input checks, text fields, labelled animations and
 * delayed actions. Most tests are tables of inputs and results whose values sit at the edges of a
 * rule, so that a shift by one shows. Those on fields and clips call a helper and then read the
 * text, colour, width or frame it leaves behind, some of them twice to show that repeating the
 * call does no harm.
 */
#include "ToolkitFixture.h"

#include "game/Application/StringsTranslator.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/data/Json.h"

using namespace game;

class UtilitiesTest : public ToolkitTest {
protected:
    UtilitiesTest()
    {
        // The short time names come from here; the expected texts with std, min and sek depend on
        // them.
        StringsTranslator::init("<root><strings><string key='HOURS_SHORT'>std</string>"
                                "<string key='MINUTES_SHORT'>min</string>"
                                "<string key='SECONDS_SHORT'>sek</string></strings></root>");
    }
    // The clip around the field is only a temporary; the returned pointer keeps the field itself
    // alive, without a parent.
    std::shared_ptr<rt::TextField> field(const std::string& attributes = "", const std::string& box = "80 20") const
    {
        return clip("<text id='field' x='10' y='50' data-field='" + box + "' " + attributes + ">Text</text>")
            ->find<rt::TextField>("field");
    }
};

TEST_F(UtilitiesTest, numbersAndTimes)
{
    using U = Utilities;
    // The clock shows hours only when there are some. The minutes display drops them: 3700 s is 61
    // min 40 s and gives 01:40. The time display leaves out parts that are zero and puts a space
    // after each one, so 0 gives an empty text. Minutes or hours are rounded down: 7199 s is still
    // 1 std. Months in dates count from 0, so the last millisecond of 29 February 2024 reads
    // 29/1/2024.
    const std::pair<std::string, std::string> cases[] = {
        {U::formatNumber(0), "0"},
        {U::formatNumber(999), "999"},
        {U::formatNumber(1000), "1,000"},
        {U::formatNumber(2'500'000), "2,500,000"},
        {U::formatNumber(1'000'000'000), "1,000,000,000"},
        {U::formatNumber(-5000), "-5,000"},
        {U::formatNumber(-500), "-500"},
        {U::convertSeondosToClockDisplay(0), "00:00"},
        {U::convertSeondosToClockDisplay(59), "00:59"},
        {U::convertSeondosToClockDisplay(3661), "01:01:01"},
        {U::convertSeondosToClockDisplay(36000), "10:00:00"},
        {U::convertSecondsToMinutesDisplay(3700), "01:40"},
        {U::convertSecondsToTimeDisplay(0), ""},
        {U::convertSecondsToTimeDisplay(60), "1 min "},
        {U::convertSecondsToTimeDisplay(3661), "1 std 1 min 1 sek "},
        {U::convertSecondsMinOrHoursDisplay(3599), "59 min"},
        {U::convertSecondsMinOrHoursDisplay(7199), "1 std"},
        {U::dateToString(0), "1/0/1970"},
        {U::dateToString(1'709'251'199'999), "29/1/2024"},
    };
    for (const auto& [made, expected] : cases) EXPECT_EQ(made, expected);
}

TEST_F(UtilitiesTest, namesAndPasswords)
{
    // Names have 3 to 12 characters, only ASCII letters and digits, and start with a letter. The
    // longest good one has 12, the long bad one 13.
    for (const char* good : {"abc", "Abc123def456"}) EXPECT_TRUE(Utilities::accountValidation(good)) << good;
    for (const char* bad : {"", "ab", "abcdefghijklm", "1abc", "a_bc", "a bc", "f\u00fcnf"})
        EXPECT_FALSE(Utilities::accountValidation(bad)) << bad;
    // Passwords have 4 to 10 letters or digits and may start with a digit.
    for (const char* good : {"1234", "abcDEF7890"}) EXPECT_TRUE(Utilities::passwordValidation(good)) << good;
    for (const char* bad : {"", "123", "abcDEF78901", "ab-cd"}) EXPECT_FALSE(Utilities::passwordValidation(bad)) << bad;

    EXPECT_TRUE(Utilities::isStringAscii("a~ B"));
    // A tab belongs to ASCII but is refused here: control characters do not count as text.
    EXPECT_FALSE(Utilities::isStringAscii("a\tb"));
    EXPECT_FALSE(Utilities::isStringAscii("\u00e4"));
    // The rest of the word is put in lower case too, and both steps work on letters outside ASCII.
    EXPECT_EQ(Utilities::capitalizeFirstLetter("\u00e4RGER"), "\u00c4rger");
    EXPECT_EQ(Utilities::capitalizeFirstLetter("x"), "x");
}

TEST_F(UtilitiesTest, mailAddresses)
{
    const std::string longLabel(63, 'x');
    // The ending has 2 to 6 letters. The label just before it may have 63 characters at most; a
    // label of 64 passes only when another one follows it, as in the last address.
    for (const std::string& good :
         {std::string("a@b.de"), std::string("Ada.Lovelace@Mail.Example.ORG"), std::string("a..b--c@d.com"),
          std::string("a+b_c-d@x_y.museum"), std::string("a@b-c--d.e.net"), "a@" + longLabel + ".de",
          "a@x" + longLabel + ".b.de"})
        EXPECT_TRUE(Utilities::emailValidation(good)) << good;
    // These break one rule at a time: a missing part, an ending of one or seven letters or with a
    // digit, a dot at the edge of a part, a hyphen at the edge of a label, a second @, a space, or
    // a line break at the end.
    for (const std::string& bad :
         {std::string(), std::string("a"), std::string("@b.de"), std::string("a@"), std::string("a@b"),
          std::string("a@b.d"), std::string("a@b.museums"), std::string("a@b.c0m"), std::string("a._b@c.de"),
          std::string(".a@b.de"), std::string("a.@b.de"), std::string("a@b..de"), std::string("a@-b.de"),
          std::string("a@b-.de"), std::string("a@.de"), std::string("a@b@c.de"), std::string("a b@c.de"),
          std::string("a@b.de\n"), "a@x" + longLabel + ".de"})
        EXPECT_FALSE(Utilities::emailValidation(bad)) << bad;

    // Answered at once, however long.
    EXPECT_FALSE(Utilities::emailValidation(std::string(1'000'000, 'a') + "!"));
    // Makes 400,000 characters of short repeated groups with a dot right before the @. A matcher
    // that tried every way to split them would take far too long to say no.
    std::string many;
    for (int i = 0; i < 200'000; ++i) many += "a.";
    EXPECT_FALSE(Utilities::emailValidation(many + "@b.de"));
}

TEST_F(UtilitiesTest, textFieldsGetTheGamesFontOnce)
{
    const auto text = field("font-family='Toonish' font-size='20' fill='#ff0000'");
    // Toonish gets a letter spacing of 1.5 and the given colour in place of its red, while its
    // size stays 20.
    Utilities::setDefaultTextFieldStyle(text.get(), {.color = 0x0000ff});
    EXPECT_EQ(text->textFormat().letterSpacing, 1.5);
    EXPECT_EQ(text->textFormat().size, 20);
    // Text set later must keep the colour, so the style has to hold for new text and not just for
    // the letters present at the call.
    text->setText("later");
    EXPECT_EQ(text->textColor(), 0x0000ffU);
    Utilities::setDefaultTextFieldStyle(nullptr);

    // A field already in KVNToonish counts as styled and is left alone: its colour stays 0
    // although blue was asked for.
    const auto styled = field("font-family='KVNToonish'");
    Utilities::setDefaultTextFieldStyle(styled.get(), {.color = 0x0000ff});
    EXPECT_EQ(styled->textColor(), 0U);
}

TEST_F(UtilitiesTest, markupInNamesShowsAsItIs)
{
    const auto text = field();
    text->setText("Tom & <Jerry>: 1 &lt; 2<br/>next");
    // The second call gets the text that the first one left. It still must not read &lt; or
    // <Jerry> as markup; only the <br/> became a line break.
    for (int again = 0; again < 2; ++again) {
        Utilities::setHTMLTextStyle(*text, "#00ff00");
        EXPECT_EQ(text->text(), "Tom & <Jerry>: 1 &lt; 2\nnext");
        EXPECT_EQ(text->textColor(), 0x00ff00U);
    }
}

TEST_F(UtilitiesTest, textsAreShortenedUntilTheyFit)
{
    const auto text = field("font-size='12'");
    Utilities::fitTextToField(*text, "short");
    EXPECT_EQ(text->text(), "short");
    // These are 18 letters of two bytes each, so a cut in the middle of a letter would leave
    // broken text.
    Utilities::fitTextToField(
        *text,
        "\u00e4\u00f6\u00fc\u00e4\u00f6\u00fc\u00e4\u00f6\u00fc\u00e4\u00f6\u00fc\u00e4\u00f6\u00fc\u00e4\u00f6\u00fc");
    EXPECT_TRUE(text->text().ends_with("...")) << text->text();
    EXPECT_LE(text->textWidth(), text->width());
    // Counts bytes: more than 10 with 3 for the dots means that at least four letters were kept.
    const std::size_t kept = text->text().size();
    EXPECT_GT(kept, 10U);
    text->setText(text->text().substr(0, kept - 3) + "\u00e4\u00f6..."); // with the two characters that went last
    // With two more letters the text is too wide, so the shortening stopped at most one letter
    // early.
    EXPECT_GT(text->textWidth(), text->width());

    // Not even the dots fit into a width of 1, but they are kept, and the shortening must come to
    // an end there.
    text->setWidth(1);
    Utilities::fitTextToField(*text, "much too long");
    EXPECT_EQ(text->text(), "...");
    const auto lines = field("font-size='12'", "80 40 wrap multiline");
    // In a field that wraps, the height is the limit, not the width of a single line.
    Utilities::fitTextToField(*lines, std::string(200, 'a') + " " + std::string(200, 'b'));
    EXPECT_LE(lines->textHeight(), lines->height());
}

TEST_F(UtilitiesTest, whatIsShownWholeFitsWithTheSpaceBetweenItsLetters)
{
    const auto text = field("font-size='12' font-family='Toonish'");
    Utilities::showWhole(*text, "thirty letters, a long title ...");
    EXPECT_LE(text->textWidth(), text->width());
    // The text has to come back uncut, dots included, so the fit may not come from shortening it.
    EXPECT_EQ(text->text(), "thirty letters, a long title ...");
}

TEST_F(UtilitiesTest, aLabelledPartPlaysToItsEnd)
{
    // A part runs from its label to the frame before the next one: show is 1 to 5, hide is 6 to
    // 10.
    const auto popUp = show("<rect width='9' height='9'/>", "data-frames='10' data-labels='1 show, 6 hide'");
    Utilities::initPlayableMC(*popUp);
    frames(3);
    EXPECT_FALSE(popUp->visible());
    EXPECT_EQ(popUp->currentFrame(), 1);

    // With true the clip stays visible on the last frame of the part; without it, as for hide
    // below, it is hidden at the end and goes back to frame 1.
    Utilities::playLabelTillEnd(*popUp, "show", true);
    frames(20);
    EXPECT_TRUE(popUp->visible());
    EXPECT_EQ(popUp->currentFrame(), 5);
    Utilities::playLabelTillEnd(*popUp, "hide");
    EXPECT_TRUE(popUp->visible());
    frames(20);
    EXPECT_FALSE(popUp->visible());
    EXPECT_EQ(popUp->currentFrame(), 1);

    Utilities::playLabelTillEnd(*popUp, "hide");
    frames(2);
    // The new part replaces the one still playing, whose hiding at the end must not happen any
    // more. The unknown label after it leaves show running.
    Utilities::playLabelTillEnd(*popUp, "show", true); // before it was hidden
    Utilities::playLabelTillEnd(*popUp, "nothing");
    frames(20);
    EXPECT_TRUE(popUp->visible());
    EXPECT_EQ(popUp->currentFrame(), 5);
}

TEST_F(UtilitiesTest, aLabelledPartOfOneFrameStandsStill)
{
    // Here show is frame 3 alone, since hide starts at 4. The first frame is also the last, so the
    // clip has to stop without moving on.
    const auto popUp = show("<rect width='9' height='9'/>", "data-frames='10' data-labels='1 hidden, 3 show, 4 hide'");
    Utilities::playLabelTillEnd(*popUp, "show", true);
    frames(20);
    EXPECT_TRUE(popUp->visible());
    EXPECT_EQ(popUp->currentFrame(), 3);
}

TEST_F(UtilitiesTest, anActionWaitsUntilItsNodeIsOnTheStage)
{
    const auto node = clip(box("part"));
    int ran = 0;
    const auto act = [&] { ++ran; };
    // Without a number the action runs as soon as the node is added; with 0 it runs 100 ms later,
    // not after 99.
    Utilities::actionOnAddedToStage(*node, this, act);
    Utilities::actionOnAddedToStage(*node, this, act, 0);
    {
        // This owner is destroyed before the node reaches the stage, so its action must never run;
        // otherwise the count would pass 2.
        const rt::Sprite gone;
        Utilities::actionOnAddedToStage(*node, &gone, act, 0);
    }
    stage->addChild(node);
    EXPECT_EQ(ran, 1);
    wait(99);
    EXPECT_EQ(ran, 1);
    wait(1);
    EXPECT_EQ(ran, 2);
    // Each action runs once: removing the node and adding it again does not repeat it.
    stage->removeChild(node);
    stage->addChild(node);
    wait(200);
    EXPECT_EQ(ran, 2);
    // The node is on the stage already, so the action runs within the call.
    Utilities::actionOnAddedToStage(*node, this, act);
    EXPECT_EQ(ran, 3);
}

TEST_F(UtilitiesTest, recordsMerge)
{
    rt::Json target = rt::Json::parse(R"({"a":1,"b":2})");
    // For a key in both records the second one wins, and keys found only there are added.
    EXPECT_EQ(Utilities::merge(target, rt::Json::parse(R"({"b":3,"c":4})")).dump(), R"({"a":1,"b":3,"c":4})");
    EXPECT_FALSE(Utilities::isObjectEmpty(target));
    EXPECT_TRUE(Utilities::isObjectEmpty(rt::Json::object()));
}
