/*
 * Builds a foldable text panel and reaches it through one plain static pointer, which create()
 * sets and the destructor clears. trace(), clear() and toggleCollapse() work on that panel and do
 * nothing without one. The panel starts hidden and folded; a traced line shows it, and unfolds it
 * if autoExpand is set. layOut() places the parts for a stage size, and toggleCollapse() then
 * moves the title bar by the text height to match.
 */
#include "game/Profiler/Output.h"

#include "runtime/data/Text.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/Stage.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr double TITLE_HEIGHT = 18;
constexpr std::size_t MOST_CHARACTERS = 10'000;

std::shared_ptr<rt::TextField> label(const char* text)
{
    auto field = std::make_shared<rt::TextField>();
    field->setAutoSize("left");
    field->setText(text);
    return field;
}

} // namespace

std::shared_ptr<Output> Output::create(rt::Stage& stage, double textHeight)
{
    if (mInstance) mInstance->removeFromParent();
    const std::shared_ptr<Output> panel(new Output(textHeight));
    // This pointer does not own the panel; the stage and the caller do.
    mInstance = panel.get();
    stage.addChild(panel);
    const auto follow = [panel = panel.get(), &stage](rt::Event&) {
        panel->layOut(stage.stageWidth(), stage.stageHeight());
    };
    stage.listen("resize", panel.get(), follow);
    panel->layOut(stage.stageWidth(), stage.stageHeight());
    return panel;
}

Output::Output(double textHeight)
    : mTextHeight(textHeight),
      mTitleBar(std::make_shared<rt::Sprite>()),
      mBackground(std::make_shared<rt::Shape>()),
      mClearButton(label("Clear")),
      mText(std::make_shared<rt::TextField>())
{
    for (const rt::Sprite::Child& child :
         {rt::Sprite::Child(mBackground), rt::Sprite::Child(label("Output")), rt::Sprite::Child(mClearButton)})
        mTitleBar->addChild(child);
    addChild(mTitleBar);
    addChild(mText);
    mText->setInput(true);
    mText->setMultiline(true);
    mText->setBackground(true);
    mText->setBorder(true);
    mText->setVisible(false);
    setVisible(false);
    mTitleBar->listen(rt::MouseEvent::CLICK, this, [](rt::Event&) { toggleCollapse(); });
    mClearButton->listen(rt::MouseEvent::CLICK, this, [](rt::Event& event) {
        // The button sits in the title bar, so without this the click would go on to the bar and
        // fold the panel too.
        event.stopPropagation();
        clear();
    });
}

Output::~Output()
{
    // A replaced panel that someone still holds dies after its successor was set, and must not
    // clear that one's pointer.
    if (mInstance == this) mInstance = nullptr;
}

void Output::layOut(double stageWidth, double stageHeight)
{
    mBackground->clear();
    // One line per row makes a gradient, from 0xe0e0e0 at the top to 0x9c9c9c in row 17.
    for (int row = 0; row < TITLE_HEIGHT; ++row)
        mBackground->drawRect({0, static_cast<double>(row), stageWidth, 1}, 0xe0e0e0u - 0x040404u * row);
    mClearButton->setX(stageWidth - mClearButton->width());
    mText->setWidth(stageWidth);
    mText->setHeight(mTextHeight);
    mText->setY(stageHeight - mTextHeight);
    // With a stage 600 high and 155 for the text, the bar is at 427 unfolded and 582 folded.
    mTitleBar->setY(stageHeight - TITLE_HEIGHT - (mText->visible() ? mTextHeight : 0));
}

void Output::trace(std::initializer_list<std::string_view> values)
{
    if (!mInstance || !enabled) return;
    std::string line;
    for (const std::string_view value : values) (line += line.empty() ? "" : ",") += value;
    std::u16string text = rt::utf8ToUtf16(mInstance->mText->text() + line + "\n");
    // The cut is made in UTF-16 units and from the front: at 10,030 the oldest 30 go.
    if (text.size() > MOST_CHARACTERS) text.erase(0, text.size() - MOST_CHARACTERS);
    mInstance->mText->setText(rt::utf16ToUtf8(text));
    const int end = static_cast<int>(text.size());
    mInstance->mText->setSelection(end, end); // scrolls there
    mInstance->setVisible(true);
    if (autoExpand && !mInstance->mText->visible()) toggleCollapse();
}

void Output::clear()
{
    if (mInstance) mInstance->mText->setText("");
}

void Output::toggleCollapse()
{
    if (!mInstance) return;
    mInstance->mText->setVisible(!mInstance->mText->visible());
    const double move = mInstance->mText->visible() ? -mInstance->mTextHeight : mInstance->mTextHeight;
    mInstance->mTitleBar->setY(mInstance->mTitleBar->y() + move);
}

} // namespace game
