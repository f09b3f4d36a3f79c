/*
 * Gives list tests entries they can watch. A test hands the list ids from numbered() and a
 * function that makes TestEntry objects, and these write what happens to them into one shared
 * EntryLog. The test also acts through the log: onClick runs inside an entry's click, and
 * imageArrived lets a picture come late. The log must outlive the entries, which hold a reference
 * to it.
 */
#pragma once

#include "game/UIUtilities/IItemsContainerItem.h"
#include "game/UIUtilities/KVNButton.h"
#include "runtime/clips/ClipLibrary.h"
#include "runtime/data/Bytes.h"
#include "runtime/display/MovieClip.h"

// The attributes go on the root element, so frames and labels given there belong to the returned
// clip itself.
inline std::shared_ptr<rt::MovieClip> clipOf(const std::string& content, const std::string& attributes = "")
{
    const std::string svg =
        "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 9 9' " + attributes + ">" + content + "</svg>";
    return std::make_shared<rt::MovieClip>(rt::ClipLibrary("").parse(rt::asBytes(svg), "test.svg"));
}

// What happened to the entries of a list, in words.
struct EntryLog {
    std::vector<std::string> clicks;
    int made = 0, deactivated = 0;
    std::map<std::string, std::function<void()>> imageArrived; // by item id
    std::function<void()> onClick;
};

// An entry that is one button, 20 x 10; without a slot to fill it draws itself.
class TestEntry : public game::IItemsContainerItem {
public:
    explicit TestEntry(EntryLog& log) : mLog(log) { ++mLog.made; }

    void activate(const game::ItemObject& item, std::shared_ptr<rt::MovieClip> slot, LoadedHandler onLoaded) override
    {
        mItem = item;
        mClip = slot ? slot : clipOf("<rect width='20' height='10' fill='#ff0000'/>", "data-stop='all'");
        auto button = std::make_shared<game::KVNButton>(mClip);
        // Reads the item again after onClick, which may have closed the list, so the entry has to
        // stay alive until its click is over.
        button->setClickHandler([this](rt::MouseEvent&) {
            mLog.clicks.push_back(mItem.itemId());
            if (mLog.onClick) mLog.onClick();
            mItem.itemId(); // still there, whatever the window did
        });
        mButtons.push_back(std::move(button));
        // The picture comes when the test calls the stored function. That function holds this
        // entry by pointer, so call it while the entry exists; a second entry with the same id
        // replaces it.
        if (onLoaded)
            mLog.imageArrived[item.itemId()] = [this, onLoaded] {
                mClip->addChild(clipOf("<rect width='20' height='10' fill='#00ff00'/>"));
                onLoaded(*this);
            };
    }
    void deactivate() override
    {
        mButtons.clear();
        ++mLog.deactivated;
    }
    std::shared_ptr<rt::MovieClip> mc() const override { return mClip; }
    const game::ItemObject& itemData() const override { return mItem; }
    const Buttons& buttons() const override { return mButtons; }

private:
    EntryLog& mLog;
    game::ItemObject mItem = std::string();
    std::shared_ptr<rt::MovieClip> mClip;
    Buttons mButtons;
};

inline std::vector<game::ItemObject> numbered(int count)
{
    std::vector<game::ItemObject> items;
    for (int i = 0; i < count; ++i) items.emplace_back(std::to_string(i));
    return items;
}
