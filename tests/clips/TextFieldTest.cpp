/*
 * Checks how a text field measures, formats and edits its text. The measuring and markup tests
 * call the field directly, while the editing tests put it on a stage, give it the focus and send
 * typing and keys to the stage. Widths serve as evidence where the font or mask in use can't be
 * read directly. The fonts are embedded once for the suite, and each test gets a stage and a field
 * of its own.
 */
#include "runtime/display/TextField.h"
#include "runtime/clips/CpuPainter.h"
#include "runtime/display/Stage.h"

#include <gmock/gmock.h>

using namespace rt;

namespace {

class TextFieldTest : public testing::Test, public Owner {
protected:
    static void SetUpTestSuite()
    {
        for (const auto& font : findInstalledFonts("world/fonts.txt")) embedFont(font.family, font.file);
    }
    void type(std::string_view text) { stage->typeText(text); }
    void key(int code, bool shift = false, bool control = false) { stage->keyDown(code, shift, control); }
    // Needed before type() and key(), which talk to the stage and reach the field through its
    // focus.
    void startTyping()
    {
        field->setInput(true);
        stage->addChild(field);
        stage->setFocus(field);
    }
    std::shared_ptr<Stage> stage = std::make_shared<Stage>(400, 300);
    std::shared_ptr<TextField> field = std::make_shared<TextField>();
};

// Measures in a new field at a fixed size, so that two widths differ by font or text alone.
double widthIn(const std::string& font, const std::string& text)
{
    TextField field;
    field.setDefaultTextFormat({.font = font, .size = 20});
    field.setText(text);
    return field.textWidth();
}

} // namespace

TEST_F(TextFieldTest, embeddedFontsAnswerToAllTheirSpellings)
{
    EXPECT_THAT(embeddedFonts(), testing::ElementsAre("KVNToonish", "KVNDaxlinePro-Bold"));
    const double toonish = widthIn("KVNToonish", "Größe"), daxline = widthIn("KVNDaxlinePro-Bold", "Größe");
    EXPECT_NE(toonish, daxline);
    EXPECT_EQ(widthIn("Toonish", "Größe"), toonish);
    EXPECT_EQ(widthIn("KVNDaxlinePro_Bold", "Größe"), daxline);
    EXPECT_EQ(widthIn("DaxlinePro-Bold", "Größe"), daxline);
    EXPECT_NE(widthIn("sans", "Größe"), daxline);
}

TEST_F(TextFieldTest, sizesAreValidAtOnce)
{
    field->setDefaultTextFormat({.font = "Toonish", .size = 20});
    EXPECT_EQ(field->textWidth(), 0);
    field->setText("Hallo");
    const double word = field->textWidth(), line = field->textHeight();
    EXPECT_GT(word, 30);
    field->setText("Hallo Hallo Hallo");
    EXPECT_EQ(field->numLines(), 1);
    EXPECT_EQ(field->width(), 100) << "the box stays";

    // The box holds one word and a half: two words don't fit side by side, so three words take
    // three lines.
    field->setWidth(word * 1.5);
    field->setWordWrap(true);
    EXPECT_EQ(field->numLines(), 3);
    EXPECT_NEAR(field->textHeight(), 3 * line, 1);

    field->setWordWrap(false);
    // The box spans 100 to 300, so its middle is 200. Centred sizing shrinks it about that middle:
    // a word 50 wide would give a width of 54 and an x of 173. Left sizing then keeps that x while
    // the text gets shorter.
    field->setX(100);
    field->setWidth(200);
    field->setText("Hallo");
    field->setAutoSize("center");
    EXPECT_NEAR(field->width(), word + 4, 0.01);
    EXPECT_NEAR(field->x() + field->width() / 2, 200, 0.01);
    field->setAutoSize("left");
    field->setText("H");
    EXPECT_NEAR(field->x(), 200 - (word + 4) / 2, 0.01);
}

TEST_F(TextFieldTest, markupGivesTextAndFormats)
{
    // A paragraph's end breaks the line only if another follows. Entities are decoded once, signs
    // that open no whole tag stay as text, unknown tags go but their content stays, and broken
    // UTF-8 gives replacement characters.
    const std::pair<const char*, const char*> cases[] = {
        {"eins<br/>zwei", "eins\nzwei"},
        {"<p>eins</p><p>zwei</p>", "eins\nzwei"},
        {"<p>eins</p>", "eins"},
        {"a &lt;b&gt; &amp;amp; &#228;&#xDF;", "a <b> &amp; \u00e4\u00df"},
        {"1 < 2 & 3 > 2, <b>fett", "1 < 2 & 3 > 2, fett"},
        {"<unknown x='1'>ja</unknown> </i>", "ja "},
        {"<font color='", "<font color='"},
        {"gut\xff\xc3", "gut\ufffd\ufffd"},
    };
    for (const auto& [html, text] : cases) {
        field->setHtmlText(html);
        EXPECT_EQ(field->text(), text);
    }
    field->setHtmlText("<font color='#ff8000' size='30'>x</font>");
    EXPECT_EQ(field->textColor(), 0xff8000u);
    EXPECT_EQ(field->textFormat().size, 30);
    TextFormat bold = field->defaultTextFormat();
    bold.bold = true;
    field->setStyleSheet("p", bold);
    field->setHtmlText("<p>x</p>");
    EXPECT_TRUE(field->textFormat().bold);
}

TEST_F(TextFieldTest, changingOneFormatPropertyKeepsTheOthers)
{
    field->setHtmlText("a<font color='#00ff00'>b</font>");
    const double before = field->textWidth();
    // The change is made to each run's own format, so both letters double while b stays green. One
    // format laid over the whole text would lose the colour.
    field->changeTextFormat([](TextFormat& format) { format.size *= 2; });
    EXPECT_NEAR(field->textWidth(), 2 * before, 0.1);
    Image image(100, 40);
    CpuPainter painter(image);
    field->paint(painter, {}, {});
    bool green = false;
    for (std::size_t i = 0; i < image.pixels.size(); i += 4)
        green |= image.pixels[i + 1] == 255 && image.pixels[i + 3] > 200;
    EXPECT_TRUE(green);
}

TEST_F(TextFieldTest, typingEditsWholeCharacters)
{
    startTyping();
    type("Grüße");
    // Caret and selection count characters, not bytes: the caret goes from 5 to 4, and Backspace
    // takes the two-byte ß before it, leaving 3. Shift and Left then select the ü, which the ö
    // replaces.
    key(KeyCode::LEFT);
    key(KeyCode::BACKSPACE);
    EXPECT_EQ(field->text(), "Grüe");
    EXPECT_EQ(field->caretIndex(), 3);
    key(KeyCode::LEFT, true);
    type("ö");
    EXPECT_EQ(field->text(), "Gröe");
    key(KeyCode::HOME);
    key(KeyCode::DELETE);
    key(KeyCode::A, false, true);
    type("neu\n");
    EXPECT_EQ(field->text(), "neu") << "one line only";
    field->maxChars = 5;
    // Three of the five places are taken, so two of the four letters get in.
    type("äöüß");
    EXPECT_EQ(field->text(), "neuäö");
    field->setSelection(0, 4);
    key(KeyCode::BACKSPACE);
    EXPECT_EQ(field->text(), "ö");
}

TEST_F(TextFieldTest, aListenerMayRefuseAnEdit)
{
    startTyping();
    field->setText("gut");
    field->setSelection(3, 3);
    int changes = 0;
    // If setText() sent a change event too, this listener would call itself without end.
    field->listen("change", this, [&](Event&) {
        ++changes;
        field->setText("gut");
    });
    type("!");
    EXPECT_EQ(field->text(), "gut");
    EXPECT_EQ(field->caretIndex(), 3);
    EXPECT_EQ(changes, 1) << "setting the text is no edit";
}

TEST_F(TextFieldTest, compositionIsShownButNotYetTheText)
{
    startTyping();
    type("ab");
    key(KeyCode::LEFT);
    const double before = field->caretRect().x;
    field->editingText("にほ");
    EXPECT_EQ(field->text(), "ab");
    EXPECT_GT(field->caretRect().x, before + 5);
    key(KeyCode::BACKSPACE); // belongs to the input method
    EXPECT_EQ(field->text(), "ab");
    type("日本");
    EXPECT_EQ(field->text(), "a日本b");
    EXPECT_EQ(field->caretIndex(), 3);
}

TEST_F(TextFieldTest, passwordsAreMaskedButKept)
{
    startTyping();
    field->setDisplayAsPassword(true);
    type("iiii");
    const double narrow = field->textWidth();
    key(KeyCode::A, false, true);
    type("WÄWW");
    EXPECT_EQ(field->textWidth(), narrow);
    EXPECT_EQ(field->text(), "WÄWW");
    // The caret stands after the fourth mask, so half the width back is the gap between the second
    // and the third.
    field->pointAt({field->caretRect().x - narrow / 2, 10}, false);
    EXPECT_EQ(field->caretIndex(), 2);
}

TEST_F(TextFieldTest, aLongLineScrollsWithItsCaret)
{
    startTyping();
    type("eine ziemlich lange Zeile, die nicht in das Feld passt");
    EXPECT_LE(field->caretRect().x, field->width());
    EXPECT_GT(field->caretRect().x, field->width() - 10);
    key(KeyCode::HOME);
    EXPECT_NEAR(field->caretRect().x, 2, 0.5);
    field->pointAt({0, 10}, false);
    EXPECT_EQ(field->caretIndex(), 0);
}
